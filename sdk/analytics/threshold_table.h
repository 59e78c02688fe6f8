#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

namespace Tovin {

// Thresholds by the player's language, from remote texts such as "id=162|en=200", one for each threshold.
class ThresholdTable {
public:
    // The first language that is ever read becomes the fallback, unless there is one.
    void Read(std::span<const std::string> texts, std::string& fallback);
    bool IsEmpty() const { return m_ByLanguage.empty(); }
    // For the player's language, else for the fallback. Empty when neither is there. A language that a text
    // doesn't name has 0 there, which everyone reaches.
    std::span<const int> ForPlayer(const std::string& fallback) const;

private:
    std::map<std::string, std::vector<int>> m_ByLanguage;
};

} // namespace Tovin
