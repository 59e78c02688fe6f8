#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/audio/mixer.h"
#include "engine/base/object.h"

namespace Engine {

// A sound that can be played. Assets makes one of each sound file.
class AudioClip : public Object {
public:
    // Of a whole WAV or Ogg file. Throws a std::runtime_error that says what is wrong with it.
    static std::unique_ptr<AudioClip> Decode(std::string_view file);

    explicit AudioClip(Samples samples);
    ~AudioClip() override;

    // In seconds.
    float Length() const { return static_cast<float>(m_Samples->size()) / (2.0f * Mixer::kRate); }

private:
    friend class AudioSource;
    std::shared_ptr<const Samples> m_Samples;
};

} // namespace Engine
