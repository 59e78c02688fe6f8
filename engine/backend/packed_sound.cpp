/*
 * Decodes Ogg Vorbis from memory, a stretch at a time. Opening a sound copies the file's bytes,
 * checks its format with a short-lived decoder and notes its length and phrase. Each Reader then
 * runs a decoder of its own over the same bytes, so several can play one sound at different
 * places.
 */
#include "engine/backend/packed_sound.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>
#include <cstdlib>
#include <cstring>

#include "engine/audio/mixer.h"

namespace Engine {

// The decoder keeps a pointer to this object for its callbacks, so it must stay where it was
// built; Reader holds it by unique_ptr for that.
struct PackedSound::Reader::File {
    std::string_view bytes;
    size_t at = 0;
    OggVorbis_File vorbis{};
    bool isOpen = false;
    size_t nextFrame = 0;

    explicit File(std::string_view all) : bytes(all) {
        // Opening already calls Take and Seek, so bytes and at must be set by now. No close
        // callback is given, as the bytes belong to the sound.
        isOpen = ov_open_callbacks(this, &vorbis, nullptr, 0, {&Take, &Seek, nullptr, &Tell}) == 0;
    }
    ~File() {
        if (isOpen) ov_clear(&vorbis);
    }

    static size_t Take(void* into, size_t size, size_t count, void* source) {
        auto& file = *static_cast<File*>(source);
        // Seek keeps the position within 0 and the size, so the subtraction can't wrap. At the end
        // this returns 0, which the decoder takes as the end of the file.
        const size_t taken = std::min(size * count, file.bytes.size() - file.at);
        std::memcpy(into, file.bytes.data() + file.at, taken);
        file.at += taken;
        return taken / size;
    }
    static int Seek(void* source, ogg_int64_t offset, int whence) {
        auto& file = *static_cast<File*>(source);
        const auto size = static_cast<ogg_int64_t>(file.bytes.size());
        if (whence == SEEK_CUR) offset += static_cast<ogg_int64_t>(file.at);
        if (whence == SEEK_END) offset += size;
        if (offset < 0 || offset > size) return -1;
        file.at = static_cast<size_t>(offset);
        return 0;
    }
    static long Tell(void* source) { return static_cast<long>(static_cast<File*>(source)->at); }
};

std::shared_ptr<const PackedSound> PackedSound::Open(std::string_view file) {
    if (!file.starts_with("OggS")) return nullptr;
    const auto sound = std::make_shared<PackedSound>();
    sound->m_Bytes = file;
    // Reads the sound's own copy, so the caller's bytes needn't outlast this call.
    Reader::File opened(sound->m_Bytes);
    if (!opened.isOpen) return nullptr;
    const vorbis_info* info = ov_info(&opened.vorbis, -1);
    const ogg_int64_t count = ov_pcm_total(&opened.vorbis, -1);
    if (!info || info->channels != 2 || info->rate != Mixer::kRate || count <= 0) return nullptr;
    sound->m_FrameCount = static_cast<size_t>(count);
    if (const char* phrase = vorbis_comment_query(ov_comment(&opened.vorbis, -1), "PHRASE", 0))
        sound->m_Phrase = std::max(std::strtod(phrase, nullptr), 0.0);
    return sound;
}

PackedSound::Reader::Reader(const PackedSound& sound) : m_File(std::make_unique<File>(sound.m_Bytes)) {}
// Defined here, where File is complete, as the unique_ptr needs that to delete it.
PackedSound::Reader::~Reader() = default;

void PackedSound::Reader::Read(size_t frame, std::span<int16_t> samples) {
    File& file = *m_File;
    // Worked out before the span shrinks: 1024 samples from frame 1000 on are 512 frames and end
    // at 1512.
    const size_t end = frame + samples.size() / 2;
    if (file.isOpen && (frame == file.nextFrame || ov_pcm_seek(&file.vorbis, ogg_int64_t(frame)) == 0)) {
        while (!samples.empty()) {
            constexpr int kBytes = 2, kSigned = 1;
            int section = 0;
            // One call may yield less than was asked for, so the loop goes on with the unfilled
            // rest: 4096 bytes are 2048 samples.
            const long read =
                ov_read(&file.vorbis, reinterpret_cast<char*>(samples.data()), int(samples.size_bytes()),
                        std::endian::native == std::endian::big, kBytes, kSigned, &section);
            if (read == OV_HOLE) continue;
            if (read <= 0) break;
            samples = samples.subspan(static_cast<size_t>(read) / sizeof(int16_t));
        }
    }
    // By now the span holds just what wasn't decoded, which is all of it when the seek failed.
    std::ranges::fill(samples, int16_t{0});
    file.nextFrame = end;
}

} // namespace Engine
