/*
 * Lets an automatic player play the whole game without a window and writes what the mixer plays to
 * a WAV file. Each frame gives the player a turn, steps the game and then mixes just that frame's
 * share of sound, so game time and sound time stay level. The header goes out first, with its
 * sizes worked out from the planned number of frames.
 */
#include "playtest/recording.h"

#include <fstream>
#include <stdexcept>

#include "app/data_folder.h"
#include "engine/audio/mixer.h"
#include "game/data/game_data_mgr.h"
#include "playtest/new_player.h"
#include "playtest/whole_game.h"

using Engine::Mixer;

// The size after "RIFF" leaves out the first 8 of the 44 header bytes, hence 36 more than the
// sound data.
static std::string WaveHeader(uint32_t size) {
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        // WAV wants the low byte first: 300 in two bytes becomes 0x2C, 0x01.
        for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> (8 * i));
        return text;
    };
    return "RIFF" + number(size + 36, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(2, 2) +
           number(Mixer::kRate, 4) + number(Mixer::kRate * 4, 4) + number(4, 2) + number(16, 2) + "data" +
           number(size, 4);
}

void RecordPlay(int level, double seconds, uint64_t seed, const std::string& file) {
    constexpr int kFrameRate = 60;
    constexpr int kStartFrames = 3 * kFrameRate; // until the home screen is there
    const int frames = static_cast<int>(seconds * kFrameRate);
    Engine::Samples moment(2 * Mixer::kRate / kFrameRate);
    const size_t size = moment.size() * sizeof moment[0];

    const DataFolder data("");
    WholeGame game(data.Path(), seed);
    Mixer::SetHeard(true);
    std::ofstream stream(file, std::ios::binary);
    stream << WaveHeader(static_cast<uint32_t>(size * static_cast<size_t>(frames)));
    NewPlayer player;
    for (int frame = 0; frame < frames; ++frame) {
        // At frame 180 the level is set and saved; the player's first turn comes one frame later.
        // Those three seconds are in the recording too.
        if (frame == kStartFrames) {
            using Corvanta::Game::GameDataMgr;
            GameDataMgr::S->GetLevelInfoData().currentLevel = level;
            GameDataMgr::S->Save();
        }
        if (frame > kStartFrames) player.Play();
        game.Step();
        Mixer::Mix(moment);
        stream.write(reinterpret_cast<const char*>(moment.data()), static_cast<std::streamsize>(size));
    }
    Mixer::SetHeard(false);
    // A stream remembers an earlier failure, so this one check also covers opening the file and
    // all writes in the loop.
    if (!stream.flush()) throw std::runtime_error("can't write " + file);
}
