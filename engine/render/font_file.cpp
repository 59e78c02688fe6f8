/*
 * Finds fonts installed on the system by walking the shared data folders once and reading the file
 * that matches a name.
 */
#include "engine/render/font_file.h"

#include <cstdlib>
#include <filesystem>
#include <map>
#include <sstream>

#include "engine/storage/files.h"

namespace Engine {

namespace {

namespace fs = std::filesystem;

// By name without suffix. The folders follow the desktops' common rule for shared data.
std::map<std::string, fs::path> FindAll() {
    const char* folders = std::getenv("XDG_DATA_DIRS");
    std::istringstream list(folders && *folders ? folders : "/usr/local/share:/usr/share");
    std::map<std::string, fs::path> found;
    for (std::string folder; std::getline(list, folder, ':');) {
        // A missing or unreadable folder sets the error instead of throwing, and the search goes
        // on with the next one.
        std::error_code failed;
        fs::recursive_directory_iterator file(fs::path(folder) / "fonts",
                                              fs::directory_options::skip_permission_denied, failed);
        for (; !failed && file != fs::recursive_directory_iterator(); file.increment(failed)) {
            const std::string suffix = file->path().extension().string();
            // emplace keeps the first file of a name, so folders earlier in the list win.
            if (suffix == ".ttf" || suffix == ".otf")
                found.emplace(file->path().stem().string(), file->path());
        }
    }
    return found;
}

} // namespace

std::string FontFile::FromSystem(const std::string& name) {
    // Filled at the first call, so fonts installed while the program runs aren't seen.
    static const std::map<std::string, fs::path> all = FindAll();
    const auto found = all.find(name);
    if (found == all.end()) return {};
    return Files::ReadWhole(found->second.string()).value_or("");
}

} // namespace Engine
