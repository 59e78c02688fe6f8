#include "engine/audio/mixer.h"

#include <algorithm>
#include <cmath>
#include <mutex>

#include "engine/backend/packed_sound.h"

namespace Engine {
namespace {

constexpr float StepOf(float seconds) { return 1 / (seconds * Mixer::kRate); }
// A jump in loudness is heard as a click, so it is spread over 5 ms.
constexpr float kSmooth = StepOf(0.005f);
// Music that stops within that time is heard as a fault.
constexpr float kFade = StepOf(0.4f);

// Samples, or a packed sound of which a piece at a time is unpacked.
class Source {
public:
    explicit Source(std::shared_ptr<const Samples> samples)
        : m_Sound(samples), m_Piece(samples->data()), m_Count(samples->size() / 2), m_End(m_Count) {}
    explicit Source(std::shared_ptr<const PackedSound> sound)
        : m_Sound(sound),
          m_Count(sound->FrameCount()),
          m_Reader(std::make_unique<PackedSound::Reader>(*sound)) {}

    const void* Sound() const { return m_Sound.get(); }
    size_t Count() const { return m_Count; }

    // A frame and the one after it, the last one itself.
    std::pair<const int16_t*, const int16_t*> At(size_t frame, bool isLooping) {
        const bool isLast = frame + 1 == m_Count;
        if (frame < m_First || frame + !isLast >= m_End) Unpack(frame);
        const int16_t* here = m_Piece + 2 * (frame - m_First);
        // The seam of a packed loop is too fine to unpack its beginning for.
        return {here, !isLast ? here + 2 : isLooping && !m_Reader ? m_Piece : here};
    }

private:
    void Unpack(size_t frame) {
        constexpr size_t kPiece = 2048;
        m_First = frame;
        m_End = std::min(frame + kPiece, m_Count);
        m_Unpacked.resize(2 * (m_End - m_First));
        m_Reader->Read(frame, m_Unpacked);
        m_Piece = m_Unpacked.data();
    }

    std::shared_ptr<const void> m_Sound;
    const int16_t* m_Piece = nullptr;
    size_t m_Count, m_First = 0, m_End = 0; // the piece reaches from the first frame to before the end
    std::unique_ptr<PackedSound::Reader> m_Reader;
    Samples m_Unpacked;
};

struct Voice {
    int id;
    Source source;
    Mixer::Settings settings;
    double at; // in frames, one being a left and a right sample
    float volume;
    bool hasBegun = false;
    bool isStopped = false;

    float Goal() const { return isStopped ? 0 : settings.volume; }
    // What goes round is music.
    bool IsFadingMusic() const { return isStopped && hasBegun && settings.isLooping; }
};

struct State {
    std::mutex lock;
    std::vector<Voice> voices;
    std::vector<float> sum;
    int lastId = 0;
    bool isHeard = false;
    bool isPaused = false;
    bool isMuted = false;
    float loudness = 1; // fades with these two
};

State& Shared() {
    // Never destroyed: the device's thread may outlive the program's statics.
    static auto* state = new State;
    return *state;
}

float Approach(float value, float goal, float down, float up) {
    return value + std::clamp(goal - value, -down, up);
}

// Adds the voice to the sum. False when it has ended.
bool Add(Voice& voice, std::span<float> sum) {
    const size_t count = voice.source.Count();
    const float down = voice.settings.isLooping ? kFade : kSmooth;
    voice.hasBegun = true;
    for (size_t i = 0; i < sum.size(); i += 2) {
        if (voice.at >= static_cast<double>(count)) {
            if (!voice.settings.isLooping) return false;
            voice.at = std::fmod(voice.at, static_cast<double>(count));
        }
        const auto index = static_cast<size_t>(voice.at);
        const auto [here, next] = voice.source.At(index, voice.settings.isLooping);
        const float part = static_cast<float>(voice.at - static_cast<double>(index));
        voice.volume = Approach(voice.volume, voice.Goal(), down, kSmooth);
        for (size_t side = 0; side < 2; ++side) {
            const float now = here[side], then = next[side];
            sum[i + side] += voice.volume * (now + (then - now) * part);
        }
        voice.at += voice.settings.pitch;
    }
    return !voice.isStopped || voice.volume > 0;
}

// Many sounds at once may add up to more than fits. Above two thirds the sum is bent gently, not cut. It
// stays 1.5 dB below what fits, as the curve that a loudspeaker draws through the samples rises above them.
int16_t Fit(float sum) {
    constexpr float kFull = 32767, kStraight = kFull * 2 / 3, kRest = kFull * 0.84f - kStraight;
    const float loudness = std::abs(sum);
    if (loudness > kStraight)
        sum = std::copysign(kStraight + kRest * std::tanh((loudness - kStraight) / kRest), sum);
    return static_cast<int16_t>(sum);
}

template <class Sound>
int Begin(std::shared_ptr<const Sound> sound, const Mixer::Settings& settings, double from) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    const int id = ++state.lastId;
    if (!state.isHeard) return id;
    Source source(std::move(sound));
    if (source.Count() == 0) return id;
    // A sound begins as it was made; one taken up in its middle fades in.
    const float volume = from == 0 ? settings.volume : 0;
    state.voices.push_back({id, std::move(source), settings, from * Mixer::kRate, volume});
    return id;
}

} // namespace

int Mixer::Play(std::shared_ptr<const Samples> samples, const Settings& settings, double from) {
    return Begin(std::move(samples), settings, from);
}
int Mixer::Play(std::shared_ptr<const PackedSound> sound, const Settings& settings, double from) {
    return Begin(std::move(sound), settings, from);
}

void Mixer::Change(int voice, const Settings& settings) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    for (Voice& one : state.voices)
        if (one.id == voice) one.settings = settings;
}

void Mixer::Stop(int voice) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    for (Voice& one : state.voices) one.isStopped |= one.id == voice;
}

void Mixer::StopAllOf(const void* sound) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    for (Voice& one : state.voices) one.isStopped |= one.source.Sound() == sound;
}

void Mixer::SetPaused(bool paused) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.isPaused = paused;
}

void Mixer::SetMuted(bool muted) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.isMuted = muted;
}

void Mixer::SetHeard(bool heard) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.isHeard = heard;
    if (!heard) state.voices.clear();
}

void Mixer::Mix(std::span<int16_t> output) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.sum.assign(output.size(), 0);
    if (!state.isPaused || state.loudness > 0) {
        // One tune after the other: two keys at once hurt.
        const bool isMusicFading = std::ranges::any_of(state.voices, &Voice::IsFadingMusic);
        std::erase_if(state.voices, [&](Voice& voice) {
            if (!voice.hasBegun && voice.isStopped) return true;
            const bool waits = !voice.hasBegun && voice.settings.isLooping && isMusicFading;
            return !waits && !Add(voice, state.sum);
        });
    }
    for (size_t i = 0; i < output.size(); i += 2) {
        state.loudness =
            Approach(state.loudness, state.isPaused || state.isMuted ? 0.0f : 1.0f, kFade, kFade);
        for (size_t side = 0; side < 2; ++side) output[i + side] = Fit(state.sum[i + side] * state.loudness);
    }
}

} // namespace Engine
