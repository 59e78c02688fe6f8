#include "engine/audio/audio_clip.h"

#include "engine/assets/assets.h"
#include "engine/backend/audio_device.h"

namespace Engine {

static std::unique_ptr<Object> ReadClip(const std::string&, const std::string& bytes) {
    return AudioClip::Decode(bytes);
}
static const AssetReader wavReader(".wav", ReadClip, Assets::Thread::Any);
static const AssetReader oggReader(".ogg", ReadClip, Assets::Thread::Any);

std::unique_ptr<AudioClip> AudioClip::Decode(std::string_view file) {
    return std::make_unique<AudioClip>(AudioDevice::Decode(file));
}

AudioClip::AudioClip(Samples samples) : m_Samples(std::make_shared<Samples>(std::move(samples))) {}
AudioClip::~AudioClip() { Mixer::StopAllOf(*m_Samples); }

} // namespace Engine
