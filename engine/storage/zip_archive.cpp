/*
 * Reads zip archives through libzip, from a file or from bytes in memory. The constructor lists
 * the entry names once, so that later lookups need neither libzip nor the lock. Content comes
 * through Entry, which opens one entry and hands it out in chunks. ReadAt gathers these in a
 * string and logs failures, while ExtractTo writes them to disk and lets failures reach the
 * caller.
 */
#include "engine/storage/zip_archive.h"

#include <zip.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <stdexcept>

#include "engine/base/console.h"
#include "engine/base/utf8.h"
#include "engine/storage/files.h"

namespace Engine {
namespace {

[[noreturn]] void Throw(const std::string& file, zip_error_t& error) {
    // Copied before the error is released, as the text belongs to it.
    const std::string reason = zip_error_strerror(&error);
    zip_error_fini(&error);
    throw std::runtime_error(file + ": " + reason);
}

// The name as a path below the folder that an archive is extracted to. Some archives use backslashes.
std::string CheckedPath(const std::string& archive, std::string name) {
    std::replace(name.begin(), name.end(), '\\', '/');
    // The added slashes let one search find ".." as a whole step at any place: "a/.." becomes
    // "/a/../" and is refused, while "a..b/c" passes. Backslashes must have been turned before
    // this, or "..\x" would not be seen as two steps.
    const bool leadsOut = name.starts_with('/') || ("/" + name + "/").find("/../") != std::string::npos;
    if (leadsOut || name.find('\0') != std::string::npos) {
        throw std::runtime_error(archive + ": refused, an entry lies outside: " + name);
    }
    return name;
}

constexpr size_t kChunk = 65536;
constexpr size_t kMostReserved = 64 << 20;
// A few hundred bytes can unpack to more than any memory.
constexpr size_t kMostRead = 128 << 20;

} // namespace

// One entry being read.
class ZipArchive::Entry {
public:
    // An index out of range throws from at(), before libzip is asked. The name is held by
    // reference, so the archive must outlive the entry.
    Entry(const ZipArchive& archive, size_t index) : m_Archive(archive), m_Name(archive.m_Names.at(index)) {
        std::lock_guard guard(archive.m_Lock);
        m_File = zip_fopen_index(archive.m_Archive, index, 0);
        // The error text lies in the archive, which other threads use too, so it is read while the
        // lock is still held. As the constructor throws, the destructor doesn't run and never
        // closes a null file.
        if (!m_File) throw std::runtime_error(Describe() + zip_strerror(archive.m_Archive));
    }
    ~Entry() {
        std::lock_guard guard(m_Archive.m_Lock);
        zip_fclose(m_File);
    }

    // 0 at the end.
    size_t Read(char* into, size_t size) {
        std::lock_guard guard(m_Archive.m_Lock);
        const zip_int64_t count = zip_fread(m_File, into, size);
        if (count < 0) throw std::runtime_error(Describe() + zip_file_strerror(m_File));
        return static_cast<size_t>(count);
    }

private:
    std::string Describe() const { return m_Archive.m_File + ": " + m_Name + ": "; }

    const ZipArchive& m_Archive;
    const std::string& m_Name;
    zip_file_t* m_File;
};

std::shared_ptr<const ZipArchive> ZipArchive::Open(const std::string& file) {
    int code = 0;
    zip_t* archive = zip_open(file.c_str(), ZIP_RDONLY, &code);
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        Throw(file, error);
    }
    return std::shared_ptr<const ZipArchive>(new ZipArchive(archive, file));
}

std::shared_ptr<const ZipArchive> ZipArchive::FromBytes(std::string bytes, std::string name) {
    zip_error_t error;
    zip_error_init(&error);
    // libzip reads from the memory it is given, so the text must have come to rest first.
    auto kept = std::make_unique<std::string>(std::move(bytes));
    // The 0 tells libzip not to free the buffer, which stays with the string.
    zip_source_t* source = zip_source_buffer_create(kept->data(), kept->size(), 0, &error);
    zip_t* archive = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
    if (!archive) {
        // A source passes to the archive only when opening succeeds. After a failure it is still
        // ours to free.
        if (source) zip_source_free(source);
        Throw(name, error);
    }
    std::shared_ptr<ZipArchive> made(new ZipArchive(archive, std::move(name)));
    // Only the pointer moves, so the bytes stay at the address that libzip was given.
    made->m_Bytes = std::move(kept);
    return made;
}

ZipArchive::ZipArchive(zip* archive, std::string file) : m_File(std::move(file)), m_Archive(archive) {
    const zip_int64_t count = zip_get_num_entries(archive, 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        const char* name = zip_get_name(archive, static_cast<zip_uint64_t>(i), 0);
        // An entry without a readable name still takes a place, so that positions in m_Names
        // remain libzip's own indices.
        m_Names.emplace_back(name ? name : "");
        m_Indices.emplace(LowerCase(m_Names.back()), m_Names.size() - 1);
    }
}

// Runs before the members are destroyed, so the bytes in m_Bytes are still there while libzip lets
// go of them. Discarding closes the archive without writing anything.
ZipArchive::~ZipArchive() { zip_discard(m_Archive); }

std::optional<size_t> ZipArchive::Find(std::string_view name, Case letters) const {
    std::optional<size_t> found;
    const auto [begin, end] = m_Indices.equal_range(LowerCase(name));
    for (auto i = begin; i != end; ++i) {
        // An exact match wins at once. With "Icon.png" and "icon.png" both in the archive, each is
        // found by its own spelling; "ICON.PNG" gets one of the two, in no promised order.
        if (m_Names[i->second] == name) return i->second;
        if (letters == Case::Ignore) found = i->second;
    }
    return found;
}

size_t ZipArchive::SizeOf(size_t index) const {
    // The lock isn't recursive, so this must not be called by code that holds it already. Entry
    // gives it back after each call, which is why ReadAt can ask for the size with an entry open.
    std::lock_guard guard(m_Lock);
    zip_stat_t stat;
    return zip_stat_index(m_Archive, index, 0, &stat) == 0 ? stat.size : 0;
}

std::optional<std::string> ZipArchive::Read(std::string_view name) const {
    const auto index = Find(name, Case::Ignore);
    return index ? ReadAt(*index) : std::nullopt;
}

std::optional<std::string> ZipArchive::ReadAt(size_t index) const {
    try {
        Entry entry(*this, index);
        std::string bytes;
        // What the archive claims isn't to be trusted with all memory. Larger entries grow as they come.
        bytes.reserve(std::min(SizeOf(index), kMostReserved));
        std::array<char, kChunk> chunk;
        while (const size_t count = entry.Read(chunk.data(), chunk.size())) {
            // Counted on the bytes that really came, not on the claimed size, and before they are
            // added, so the string never holds more than kMostRead.
            if (bytes.size() + count > kMostRead)
                throw std::runtime_error(m_File + ": " + m_Names[index] + ": too large");
            bytes.append(chunk.data(), count);
        }
        return bytes;
    } catch (const std::exception& error) {
        Console::Error(error.what());
        return {};
    }
}

void ZipArchive::ExtractTo(const std::string& folder, const ExtractHooks& hooks) const {
    std::vector<std::string> targets;
    // All names are checked before the first folder is made, so a refused archive leaves nothing
    // on disk.
    for (const std::string& name : m_Names) targets.push_back(folder + "/" + CheckedPath(m_File, name));
    if (!Files::CreateFolder(folder)) throw std::runtime_error("Can't create folder " + folder);
    for (size_t i = 0; i < targets.size(); ++i) {
        const std::string& target = targets[i];
        // For "a/b.txt" this is the folder "a". For the folder entry "a/b/" it is "a/b" itself, so
        // that entry is finished once the folder has been made.
        const std::string into = target.substr(0, target.rfind('/'));
        if (!Files::CreateFolder(into)) throw std::runtime_error("Can't create folder " + into);
        if (target.ends_with('/')) continue;
        ExtractFile(i, target, hooks);
        if (hooks.fileCompleted) hooks.fileCompleted(m_Names[i]);
    }
}

void ZipArchive::ExtractFile(size_t index, const std::string& target, const ExtractHooks& hooks) const {
    const auto size = static_cast<int64_t>(SizeOf(index));
    // What is there stays until all of the new file has come.
    struct Unfinished {
        std::string path;
        // This object is declared before the stream and so destroyed after it, when the file is
        // closed. After a successful rename nothing is left under this name; after any failure it
        // removes the partial file.
        ~Unfinished() { Files::Delete(path); }
    } const unfinished{target + ".extracting"};
    Entry entry(*this, index);
    std::ofstream file(unfinished.path, std::ios::binary | std::ios::trunc);
    std::string chunk(kChunk, '\0');
    int64_t written = 0;
    while (const size_t count = entry.Read(chunk.data(), chunk.size())) {
        file.write(chunk.data(), static_cast<std::streamsize>(count));
        if (!file) break;
        written += static_cast<int64_t>(count);
        if (hooks.progress) hooks.progress(written, size);
    }
    // Closing flushes what is still buffered, so a full disk may show only now. The stream is
    // therefore tested after it, and the rename happens only if every byte was taken.
    file.close();
    if (!file || !Files::Rename(unfinished.path, target)) throw std::runtime_error("Can't write " + target);
}

} // namespace Engine
