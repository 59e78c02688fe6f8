/*
 * Fills placeholders in a text with what the registered functions return. ProcessString scans the
 * raw text but replaces in a copy, so the positions of the scan stay right however long the values
 * are. Key2Value supplies each value, and an unknown placeholder is replaced by itself.
 */
#include "framework/core/text/regex_helper.h"

#include "framework/core/log/log.h"

namespace Tovin {
namespace {

void ReplaceAll(std::string& text, const std::string& from, const std::string& to) {
    // Goes on behind the inserted text, or a value that contains its own key would be replaced
    // without end.
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size()) {
        text.replace(at, from.size(), to);
    }
}

} // namespace

void RegexHelper::RegisterKeyProcess(const std::string& key, KeyProcess process) {
    const bool isNew = m_KeyProcess.emplace(key, std::move(process)).second;
    if (!isNew) Log::w("Already Register Key Process:" + key);
}

std::string RegexHelper::ProcessString(std::string_view rawValue) const {
    std::string text(rawValue);
    // A placeholder runs from a "<" to the next ">", without another "<" between.
    for (size_t open = rawValue.find('<'); open != std::string_view::npos;) {
        const size_t next = rawValue.find('<', open + 1);
        // After the last "<", next is npos and substr stops at the end of the text.
        const std::string_view piece = rawValue.substr(open, next - open);
        if (const size_t close = piece.find('>'); close != std::string_view::npos) {
            const std::string key(piece.substr(0, close + 1));
            ReplaceAll(text, key, Key2Value(key));
        }
        open = next;
    }
    return text;
}

std::string RegexHelper::Key2Value(const std::string& key) const {
    const auto found = m_KeyProcess.find(key);
    return found == m_KeyProcess.end() ? key : found->second();
}

} // namespace Tovin
