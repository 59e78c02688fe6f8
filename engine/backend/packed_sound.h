#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace Engine {

// An Ogg Vorbis file, unpacked bit by bit while it plays. For music, which would fill ten times the memory.
class PackedSound {
public:
    // Nothing for other files, and for those that aren't in stereo at the mixer's rate.
    static std::shared_ptr<const PackedSound> Open(std::string_view file);

    // One sample for each side.
    size_t FrameCount() const { return m_FrameCount; }
    // In seconds: music begins anew so often. 0 where the file doesn't say.
    double Phrase() const { return m_Phrase; }

    // Each voice has one of its own. The sound must outlive it.
    class Reader {
    public:
        explicit Reader(const PackedSound& sound);
        ~Reader();
        // Fills the span from this frame on; reading on where the last one ended is quick. What is damaged
        // or lies beyond the end is silent.
        void Read(size_t frame, std::span<int16_t> samples);

    private:
        friend class PackedSound;
        struct File;
        std::unique_ptr<File> m_File;
    };

private:
    friend class Reader;
    std::string m_Bytes;
    size_t m_FrameCount = 0;
    double m_Phrase = 0;
};

} // namespace Engine
