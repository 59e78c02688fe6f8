#include "engine/storage/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <mutex>

#include "engine/base/console.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

bool Fail(const char* what, const std::string& path, const std::string& reason) {
    Console::Error(std::string(what) + " " + path + ": " + reason);
    return false;
}
// Reads errno, so nothing that may change it should run between the failed call and this one.
bool Fail(const char* what, const std::string& path) { return Fail(what, path, std::strerror(errno)); }

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        // May take only a part: of 10 bytes it may write 4, and the next round goes on with the
        // other 6. A signal can also interrupt it before anything is written, which is no failure.
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) return false;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    return true;
}

std::vector<std::string> NamesIn(const std::string& folder, bool (*wanted)(const fs::directory_entry&)) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        if (wanted(*entry)) names.push_back(entry->path().filename().string());
    }
    // A missing folder counts as empty and isn't logged. After another error the names found so
    // far are still returned.
    if (error && error != std::errc::no_such_file_or_directory) Fail("Can't list", folder, error.message());
    std::sort(names.begin(), names.end());
    return names;
}

} // namespace

std::optional<std::string> Files::ReadWhole(const std::string& file, bool* isUnreadable) {
    if (isUnreadable) *isUnreadable = false;
    // Some systems open a folder like a file and fail only on reading, which would be logged as
    // unreadable.
    if (FolderExists(file)) return {};
    const auto fail = [&](const char* what) {
        Fail(what, file);
        if (isUnreadable) *isUnreadable = true;
    };
    std::FILE* opened = std::fopen(file.c_str(), "rb");
    if (!opened) {
        if (errno != ENOENT && errno != ENOTDIR) fail("Can't open");
        return {};
    }
    std::string bytes;
    std::error_code unknownSize;
    // Only spares the string from growing step by step. The loop reads to the end whatever size
    // was told.
    if (const auto size = fs::file_size(file, unknownSize); !unknownSize) bytes.reserve(size);
    char chunk[65536];
    while (const size_t count = std::fread(chunk, 1, sizeof chunk, opened)) bytes.append(chunk, count);
    const bool failed = std::ferror(opened);
    // Before fclose, which may change the errno that is logged.
    if (failed) fail("Can't read");
    std::fclose(opened);
    if (failed) return {};
    return bytes;
}

// Under a second name, which costs no copying. Some disks can't do that.
static void KeepOlder(const std::string& file) {
    const std::string older = Files::OlderOf(file);
    std::error_code error;
    // On the first write there is nothing to keep.
    if (!fs::is_regular_file(file, error)) return;
    // A link can't be made under a name that is taken.
    fs::remove(older, error);
    fs::create_hard_link(file, older, error);
    // Sets the error anew, so it is logged only when copying fails as well. Even then the write
    // goes on, without a copy.
    if (error) fs::copy_file(file, older, error);
    if (error) Fail("Can't keep a copy of", file, error.message());
}

static bool Write(const std::string& file, std::string_view bytes, bool keepsOlder) {
    const std::string folder = fs::path(file).parent_path().string();
    if (!folder.empty() && !Files::CreateFolder(folder)) return false;

    // One at a time, so that two writers of one file don't mix.
    static std::mutex lock;
    const std::lock_guard guard(lock);
    // In the same folder and so on the same disk, without which the rename couldn't work.
    const std::string temporary = file + ".new";
    const int opened = ::open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (opened < 0) return Fail("Can't write", file);
    // Flushed before the new name counts, or a power cut could leave an empty file under it.
    bool written = WriteAll(opened, bytes) && ::fsync(opened) == 0;
    // On a line of its own, so that the file is closed even when writing failed.
    written &= ::close(opened) == 0;
    // Before the rename, while the name still leads to the old content. The link keeps that
    // content once the name moves on.
    if (written && keepsOlder) KeepOlder(file);
    if (written && std::rename(temporary.c_str(), file.c_str()) == 0) return true;
    Fail("Can't write", file);
    ::unlink(temporary.c_str());
    return false;
}

bool Files::WriteWhole(const std::string& file, std::string_view bytes) { return Write(file, bytes, false); }
bool Files::WriteKeepingOlder(const std::string& file, std::string_view bytes) {
    return Write(file, bytes, true);
}

bool Files::Exists(const std::string& file) {
    std::error_code error;
    return fs::is_regular_file(file, error);
}

bool Files::FolderExists(const std::string& folder) {
    std::error_code error;
    return fs::is_directory(folder, error);
}

bool Files::CreateFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    // What counts is that the folder stands, so one that was there before, or that another thread
    // made meanwhile, is fine.
    return FolderExists(folder) || Fail("Can't create folder", folder, error.message());
}

bool Files::Delete(const std::string& file) {
    if (!Exists(file)) return false;
    std::error_code error;
    return fs::remove(file, error) || Fail("Can't delete", file, error.message());
}

bool Files::DeleteFolder(const std::string& folder) {
    std::error_code error;
    fs::remove_all(folder, error);
    return !error || Fail("Can't delete folder", folder, error.message());
}

bool Files::Rename(const std::string& from, const std::string& to) {
    return std::rename(from.c_str(), to.c_str()) == 0 || Fail("Can't rename", from);
}

bool Files::MoveAside(const std::string& file) {
    std::string aside;
    // Takes the first free number, as Rename would replace a file of that name: with ".broken1"
    // there, it becomes ".broken2".
    for (int i = 1; aside.empty() || Exists(aside); ++i) aside = file + ".broken" + std::to_string(i);
    if (!Rename(file, aside)) return false;
    Console::Error("File can't be used: " + file + ". It is now " + aside);
    return true;
}

std::vector<std::string> Files::FilesIn(const std::string& folder) {
    // An entry whose kind can't be told is left out.
    return NamesIn(folder, [](const fs::directory_entry& entry) {
        std::error_code error;
        return entry.is_regular_file(error);
    });
}

std::vector<std::string> Files::FoldersIn(const std::string& folder) {
    return NamesIn(folder, [](const fs::directory_entry& entry) {
        std::error_code error;
        return entry.is_directory(error);
    });
}

} // namespace Engine
