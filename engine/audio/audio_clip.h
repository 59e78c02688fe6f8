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
    // Of a whole WAV or Ogg file. The latter stays packed, as music is long. Throws a std::runtime_error that
    // says what is wrong with it.
    static std::unique_ptr<AudioClip> Decode(std::string_view file);

    explicit AudioClip(Samples samples);
    explicit AudioClip(std::shared_ptr<const PackedSound> sound);
    ~AudioClip() override;

    // In seconds.
    float Length() const { return m_Length; }
    // The last moment before this one at which a tune can be taken up; for sounds without phrases, the same.
    double PhraseBefore(double seconds) const;

private:
    friend class AudioSource;
    int Play(const Mixer::Settings& settings, double from) const;

    std::shared_ptr<const Samples> m_Samples;
    std::shared_ptr<const PackedSound> m_Packed; // in place of samples
    float m_Length;
};

} // namespace Engine
