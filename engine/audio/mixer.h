#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

// Decoded sound: left and right in turn, at the mixer's rate.
using Samples = std::vector<int16_t>;

class PackedSound;

// Adds up everything that is heard. The game starts and changes voices on the main thread; the sound device
// takes the sum on a thread of its own. Without a device nobody does, and voices are just forgotten.
//
// What loops is music: it fades away when it is stopped, and the next tune waits for that.
class Mixer {
public:
    static constexpr int kRate = 44'100;

    struct Settings {
        float volume = 1;
        float pitch = 1; // 2 plays twice as fast and an octave higher
        bool isLooping = false;
    };
    // Begins `from` seconds into the sound. Returns the voice's id, never 0.
    static int Play(std::shared_ptr<const Samples> samples, const Settings& settings, double from = 0);
    static int Play(std::shared_ptr<const PackedSound> sound, const Settings& settings, double from = 0);
    // Nothing for a voice that has ended.
    static void Change(int voice, const Settings& settings);
    static void Stop(int voice);
    // By the address of the samples or the packed sound.
    static void StopAllOf(const void* sound);
    // Holds everything where it is.
    static void SetPaused(bool paused);
    // All goes on, but unheard.
    static void SetMuted(bool muted);
    // Whether someone listens; until then voices aren't kept.
    static void SetHeard(bool heard);

    // Fills the whole span with the next moment of sound.
    static void Mix(std::span<int16_t> output);
};

} // namespace Engine
