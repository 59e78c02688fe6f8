#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace Tovin {

// Not used by the game yet.
// Replaces placeholders such as "<name>" in a text by what the functions registered for them return.
class RegexHelper {
public:
    using KeyProcess = std::function<std::string()>;

    // The key is the whole placeholder, "<name>". Its first function stays.
    void RegisterKeyProcess(const std::string& key, KeyProcess process);
    void UnRegisterKeyProcess(const std::string& key) { m_KeyProcess.erase(key); }
    void RemoveAllKeyProcess() { m_KeyProcess.clear(); }

    // Placeholders that nobody registered stay. A value may itself hold a placeholder that stands further on.
    std::string ProcessString(std::string_view rawValue) const;
    // The value of one placeholder, or the placeholder itself.
    std::string Key2Value(const std::string& key) const;

private:
    std::map<std::string, KeyProcess> m_KeyProcess;
};

} // namespace Tovin
