/*
 * Reads a save file through a reader that the caller supplies, and falls back to the older copy
 * when the file can't be used. Each outcome but a plain success or a first start is noted as a
 * trouble. The troubles wait in a list shared by the whole program until Take hands them out one
 * by one.
 */
#include "engine/storage/kept_file.h"

#include <algorithm>
#include <vector>

#include "engine/storage/files.h"

namespace Engine {

KeptFile::State KeptFile::Read(const std::string& file, const Reader& read) {
    bool isUnreadable = false;
    if (read(file, &isUnreadable)) return State::Whole;
    const bool hadFile = Files::Exists(file);
    // Tested before the older copy is tried: a file that can't be moved aside still stands at its
    // place, and a later save would write over it.
    if (isUnreadable || (hadFile && !Files::MoveAside(file))) {
        SaveTroubles::Report(SaveTrouble::Unreadable);
        return State::LeftAlone;
    }
    if (read(Files::OlderOf(file), nullptr)) {
        SaveTroubles::Report(SaveTrouble::Restored);
        return State::Restored;
    }
    if (hadFile) SaveTroubles::Report(SaveTrouble::Damaged);
    return State::New;
}

static std::vector<SaveTrouble> s_Known; // in the order in which they first happened
static size_t s_Told = 0;

void SaveTroubles::Report(SaveTrouble trouble) {
    // Entries stay in the list after Take has passed them, so a repeated report is dropped even
    // when the first was already told.
    if (std::ranges::count(s_Known, trouble) == 0) s_Known.push_back(trouble);
}
std::optional<SaveTrouble> SaveTroubles::Take() {
    return s_Told < s_Known.size() ? std::optional(s_Known[s_Told++]) : std::nullopt;
}
void SaveTroubles::Clear() {
    s_Known.clear();
    s_Told = 0;
}

} // namespace Engine
