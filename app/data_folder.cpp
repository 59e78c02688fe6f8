/*
 * Chooses, creates and locks the folder for the game's files. The constructor settles the path,
 * makes the folder, opens it and takes an exclusive lock on that descriptor. The destructor closes
 * the descriptor, which lets go of the lock, and removes the folder if it was made for an empty
 * path.
 */
#include "app/data_folder.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <stdexcept>

std::string DataFolder::OfPlayer() {
    constexpr auto kName = "/parasol-grove";
    // A relative path there is to be ignored.
    if (const char* base = std::getenv("XDG_DATA_HOME"); base && *base == '/')
        return std::string(base) + kName;
    const char* home = std::getenv("HOME");
    // An empty HOME counts as unset; the user database is asked only then.
    const bool isGiven = home && *home;
    if (const passwd* user = isGiven ? nullptr : getpwuid(getuid())) home = user->pw_dir;
    if (!home || !*home)
        throw std::runtime_error("no home folder to keep the game's files in; choose one with --data");
    return std::string(home) + "/.local/share" + kName;
}

DataFolder::DataFolder(std::string path) : m_Path(std::move(path)), m_IsFresh(m_Path.empty()) {
    if (m_IsFresh) {
        m_Path = (std::filesystem::temp_directory_path() / "parasol-grove.XXXXXX").string();
        // mkdtemp replaces the six X's in place, so m_Path then holds the real name.
        if (!mkdtemp(m_Path.data()))
            throw std::runtime_error("can't make a folder for the game's files: " + m_Path);
    }
    // Not checked: if no folder is there, the open below fails and supplies the message.
    std::error_code error;
    std::filesystem::create_directories(m_Path, error);
    m_Lock = open(m_Path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (m_Lock < 0)
        throw std::runtime_error("can't keep the game's files in " + m_Path + ": " + std::strerror(errno));
    m_Path = std::filesystem::canonical(m_Path).string();
    // LOCK_NB makes a second game fail at once instead of waiting for the first to end.
    if (flock(m_Lock, LOCK_EX | LOCK_NB) != 0)
        throw std::runtime_error("it is running already, with the files in " + m_Path);
}

DataFolder::~DataFolder() {
    if (m_Lock >= 0) close(m_Lock);
    std::error_code error;
    if (m_IsFresh) std::filesystem::remove_all(m_Path, error);
}
