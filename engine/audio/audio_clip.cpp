/*
 * Makes clips from .wav and .ogg files and plays them through the Mixer. A clip holds either a
 * PackedSound, when the bytes open as one, or decoded samples, and its methods choose by whether
 * m_Packed is set.
 */
#include "engine/audio/audio_clip.h"

#include <cmath>

#include "engine/assets/assets.h"
#include "engine/backend/audio_device.h"
#include "engine/backend/packed_sound.h"

namespace Engine {

static std::unique_ptr<Object> ReadClip(const std::string&, const std::string& bytes) {
    return AudioClip::Decode(bytes);
}
static const AssetReader wavReader(".wav", ReadClip, Assets::Thread::Any);
static const AssetReader oggReader(".ogg", ReadClip, Assets::Thread::Any);

std::unique_ptr<AudioClip> AudioClip::Decode(std::string_view file) {
    if (auto packed = PackedSound::Open(file)) return std::make_unique<AudioClip>(std::move(packed));
    return std::make_unique<AudioClip>(AudioDevice::Decode(file));
}

static float LengthOf(size_t frames) { return static_cast<float>(frames) / Mixer::kRate; }

// Two samples make one frame. The length is taken from the member, as the parameter has been moved
// from by then.
AudioClip::AudioClip(Samples samples)
    : m_Samples(std::make_shared<Samples>(std::move(samples))), m_Length(LengthOf(m_Samples->size() / 2)) {}
AudioClip::AudioClip(std::shared_ptr<const PackedSound> sound)
    : m_Packed(std::move(sound)), m_Length(LengthOf(m_Packed->FrameCount())) {}
AudioClip::~AudioClip() {
    // The mixer is given the address of the same data that Play handed to it.
    Mixer::StopAllOf(m_Packed ? static_cast<const void*>(m_Packed.get()) : m_Samples.get());
}

double AudioClip::PhraseBefore(double seconds) const {
    const double phrase = m_Packed ? m_Packed->Phrase() : 0;
    // Rounds down to the start of a phrase: with phrases of 4 seconds, 10 gives 8. Without phrases
    // the time stays as it is.
    return phrase > 0 ? std::floor(seconds / phrase) * phrase : seconds;
}

int AudioClip::Play(const Mixer::Settings& settings, double from) const {
    return m_Packed ? Mixer::Play(m_Packed, settings, from) : Mixer::Play(m_Samples, settings, from);
}

} // namespace Engine
