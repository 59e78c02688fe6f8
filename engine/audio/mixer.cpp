#include "engine/audio/mixer.h"

#include <algorithm>
#include <cmath>
#include <mutex>

namespace Engine {
namespace {

// A jump in loudness is heard as a click, so it is spread over 5 ms.
constexpr float kFadeStep = 1.0f / (0.005f * Mixer::kRate);

struct Voice {
    int id;
    std::shared_ptr<const Samples> samples;
    Mixer::Settings settings;
    double at; // in frames, one being a left and a right sample
    float volume;
    bool isStopped = false;

    float Goal() const { return isStopped ? 0 : settings.volume; }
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

float Approach(float value, float goal) { return value + std::clamp(goal - value, -kFadeStep, kFadeStep); }

// Adds the voice to the sum. False when it has ended.
bool Add(Voice& voice, std::span<float> sum) {
    const Samples& samples = *voice.samples;
    const size_t count = samples.size() / 2;
    for (size_t i = 0; i < sum.size(); i += 2) {
        if (voice.at >= static_cast<double>(count)) {
            if (!voice.settings.isLooping) return false;
            voice.at = std::fmod(voice.at, static_cast<double>(count));
        }
        const auto index = static_cast<size_t>(voice.at);
        const size_t next = index + 1 < count ? index + 1 : voice.settings.isLooping ? 0 : index;
        const float part = static_cast<float>(voice.at - static_cast<double>(index));
        voice.volume = Approach(voice.volume, voice.Goal());
        for (size_t side = 0; side < 2; ++side) {
            const float here = samples[2 * index + side], there = samples[2 * next + side];
            sum[i + side] += voice.volume * (here + (there - here) * part);
        }
        voice.at += voice.settings.pitch;
    }
    return !voice.isStopped || voice.volume > 0;
}

// Many sounds at once may add up to more than fits. Above two thirds the sum is bent gently, not cut.
int16_t Fit(float sum) {
    constexpr float kFull = 32767, kStraight = kFull * 2 / 3, kRest = kFull - kStraight;
    const float loudness = std::abs(sum);
    if (loudness > kStraight)
        sum = std::copysign(kStraight + kRest * std::tanh((loudness - kStraight) / kRest), sum);
    return static_cast<int16_t>(sum);
}

} // namespace

int Mixer::Play(std::shared_ptr<const Samples> samples, const Settings& settings, double from) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    const int id = ++state.lastId;
    if (!state.isHeard || samples->size() < 2) return id;
    // A sound begins as it was made; one taken up in its middle fades in.
    const float volume = from == 0 ? settings.volume : 0;
    state.voices.push_back({id, std::move(samples), settings, from * kRate, volume});
    return id;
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

void Mixer::StopAllOf(const Samples& samples) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    for (Voice& one : state.voices) one.isStopped |= one.samples.get() == &samples;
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
        std::erase_if(state.voices, [&](Voice& voice) { return !Add(voice, state.sum); });
    }
    for (size_t i = 0; i < output.size(); i += 2) {
        state.loudness = Approach(state.loudness, state.isPaused || state.isMuted ? 0.0f : 1.0f);
        for (size_t side = 0; side < 2; ++side) output[i + side] = Fit(state.sum[i + side] * state.loudness);
    }
}

} // namespace Engine
