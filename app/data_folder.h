#pragma once

#include <string>

// Where the player's files lie, held for as long as this exists: two games writing the same files would lose
// progress. Throws a std::runtime_error that says what is wrong. Whether there is room to write shows with
// the first save, and the game tells the player.
class DataFolder {
public:
    // By the desktop's convention: below $XDG_DATA_HOME, else ~/.local/share.
    static std::string OfPlayer();

    // Made when missing. An empty path gives a fresh folder that goes with this object.
    explicit DataFolder(std::string path);
    ~DataFolder();
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;

    const std::string& Path() const { return m_Path; }

private:
    std::string m_Path;
    bool m_IsFresh = false;
    int m_Lock = -1;
};
