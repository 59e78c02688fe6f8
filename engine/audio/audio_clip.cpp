#include "engine/audio/audio_clip.h"

#include "engine/assets/assets.h"
#include "engine/backend/audio_device.h"

namespace Engine {

static const Assets::Reader read = [](const std::string&, const std::string& bytes) { return AudioClip::Decode(bytes); };
static const AssetReader wavReader(".wav", read), oggReader(".ogg", read);

std::unique_ptr<AudioClip> AudioClip::Decode(std::string_view file) {
    return std::make_unique<AudioClip>(AudioDevice::Decode(file));
}

AudioClip::AudioClip(Samples samples) : m_Samples(std::make_shared<Samples>(std::move(samples))) {}
AudioClip::~AudioClip() { Mixer::StopAllOf(*m_Samples); }

} // namespace Engine
