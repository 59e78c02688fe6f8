// Makes a sound file from recipes: make_sound OUTPUT.wav|OUTPUT.ogg RECIPE...
// Later recipes may use the instruments of earlier ones.

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "recipe.h"
#include "synth.h"

namespace {

double FromDecibels(double decibels) { return std::pow(10, decibels / 20); }

// As the ear takes it, which hardly minds the lowest tones and much the high ones: the mean of the loudest
// moment, or of the whole where that is longer than a moment and repeats.
double Loudness(const Sound& sound, bool isLoop) {
    const size_t moment = isLoop ? sound.size() : static_cast<size_t>(0.3 * kRate);
    std::vector<double> power;
    Frame low{}, middle{};
    for (const Frame& frame : sound) {
        double sum = 0;
        for (int side : {0, 1}) {
            low[side] += 0.02 * (frame[side] - low[side]);
            middle[side] += 0.25 * (frame[side] - middle[side]);
            const double heard = frame[side] - low[side] + 0.6 * (frame[side] - middle[side]);
            sum += heard * heard / 2;
        }
        power.push_back(sum);
    }
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < power.size(); ++i) {
        sum += power[i];
        if (i >= moment) sum -= power[i - moment];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / static_cast<double>(moment));
}

void CutSilence(Sound& sound) {
    const double audible = Peak(sound) * FromDecibels(-45);
    while (!sound.empty() && std::max(std::abs(sound.back()[0]), std::abs(sound.back()[1])) < audible)
        sound.pop_back();
    const size_t fade = std::min(sound.size(), static_cast<size_t>(0.05 * kRate));
    for (size_t i = 0; i < fade; ++i) {
        for (double& side : sound[sound.size() - 1 - i])
            side *= static_cast<double>(i) / static_cast<double>(fade);
    }
}

// All effects are equally loud, and music lies behind them. A short hard one is held back by its peak: what
// the ear takes for quiet would still be a blow. What is too loud together, the game's mixer bends.
void Level(Sound& sound, const Recipe& recipe) {
    const bool isLoop = recipe.loop > 0;
    const double wanted = FromDecibels((isLoop ? -27 : -19) + recipe.loudness);
    const double highest = FromDecibels(std::min(-5 + recipe.loudness, -1.0));
    const double gain = std::min(wanted / Loudness(sound, isLoop), highest / Peak(sound));
    for (Frame& frame : sound)
        for (double& side : frame) side *= gain;
}

std::string AsWave(const Sound& sound) {
    std::string bytes;
    const auto put = [&bytes](auto value) {
        for (size_t i = 0; i < sizeof value; ++i) bytes += static_cast<char>(value >> (8 * i));
    };
    const auto size = static_cast<uint32_t>(sound.size() * 4);
    bytes += "RIFF";
    put(size + 36);
    bytes += "WAVEfmt ";
    put(uint32_t{16});
    put(uint16_t{1}); // plain samples
    put(uint16_t{2});
    put(uint32_t{kRate});
    put(uint32_t{kRate * 4});
    put(uint16_t{4});
    put(uint16_t{16});
    bytes += "data";
    put(size);
    for (const Frame& frame : sound)
        for (double side : frame) put(static_cast<int16_t>(std::lround(side * 32767)));
    return bytes;
}

// Ogg Vorbis, at about a tenth of the size. It keeps the exact length, so that loops stay whole.
std::string AsVorbis(const Sound& sound, double phrase) {
    constexpr float kQuality = 0.5f;
    constexpr size_t kPiece = 4096;
    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 2, kRate, kQuality)) throw std::runtime_error("can't pack the sound");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    if (phrase > 0) vorbis_comment_add_tag(&comment, "PHRASE", std::to_string(phrase).c_str());
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);

    std::string bytes;
    const auto write = [&](int (*next)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; next(&stream, &page);) {
            bytes.append(reinterpret_cast<char*>(page.header), static_cast<size_t>(page.header_len));
            bytes.append(reinterpret_cast<char*>(page.body), static_cast<size_t>(page.body_len));
        }
    };
    ogg_packet headers[3];
    vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
    write(ogg_stream_flush);

    for (size_t at = 0;; at += kPiece) {
        const size_t count = at < sound.size() ? std::min(kPiece, sound.size() - at) : 0;
        float** sides = vorbis_analysis_buffer(&state, kPiece);
        for (size_t i = 0; i < count; ++i)
            for (size_t side : {0, 1}) sides[side][i] = static_cast<float>(sound[at + i][side]);
        vorbis_analysis_wrote(&state, static_cast<int>(count)); // nothing tells the end
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                ogg_stream_packetin(&stream, &packet);
                write(ogg_stream_pageout);
            }
        }
        if (count == 0) break;
    }
    write(ogg_stream_flush);

    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    return bytes;
}

void Write(const Sound& sound, double phrase, const std::string& file) {
    const std::string bytes = file.ends_with(".ogg") ? AsVorbis(sound, phrase) : AsWave(sound);
    std::ofstream stream(file, std::ios::binary);
    if (!stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush()) {
        throw std::runtime_error("can't write " + file);
    }
}

} // namespace

int main(int argc, char** argv) {
    try {
        if (argc < 3) throw std::runtime_error("usage: make_sound OUTPUT.wav|OUTPUT.ogg RECIPE...");
        Recipe recipe;
        for (int i = 2; i < argc; ++i) recipe.Read(argv[i]);
        if (recipe.notes.empty()) throw std::runtime_error(std::string(argv[argc - 1]) + ": plays nothing");
        Sound sound = Render(recipe);
        if (recipe.loop == 0) CutSilence(sound);
        Level(sound, recipe);
        Write(sound, recipe.phrase, argv[1]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
