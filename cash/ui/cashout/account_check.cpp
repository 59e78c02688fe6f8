/*
 * Judges only the form of an account, character by character; whether it exists isn't asked.
 */
#include "cash/ui/cashout/account_check.h"

#include <algorithm>

namespace Corvanta::Game::AccountCheck {

static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
static bool IsLetterOrDigit(char c) { return IsDigit(c) || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
static bool IsOfWord(char c) { return IsLetterOrDigit(c) || c == '_'; }
static bool IsJoint(char c) { return c == '.' || c == '-'; }

// A joint may only follow a word character, so ".a" and "a..b" fail. The final isInWord refuses
// "a." and empty text.
static bool AreJoinedWords(std::string_view text, bool (*isOfWord)(char)) {
    bool isInWord = false;
    for (const char c : text) {
        if (!isOfWord(c) && !(IsJoint(c) && isInWord)) return false;
        isInWord = !IsJoint(c);
    }
    return isInWord;
}

bool IsPhoneNumber(std::string_view text) {
    return text.size() >= 9 && text.size() <= 14 &&
           std::all_of(text.begin(), text.end(), [](char c) { return IsDigit(c) || c == '-'; });
}

bool IsEmailAddress(std::string_view text) {
    constexpr size_t kLongest = 254;
    const size_t at = text.find('@');
    if (text.size() > kLongest || at == std::string_view::npos) return false;
    const std::string_view name = text.substr(0, at), domain = text.substr(at + 1);
    // The last joint has to be a dot: "my-shop.com" passes, "shop.my-com" doesn't. A second "@"
    // falls into the domain and is refused there as no letter or digit.
    const size_t lastJoint = domain.find_last_of(".-");
    return AreJoinedWords(name, IsOfWord) && AreJoinedWords(domain, IsLetterOrDigit) &&
           lastJoint != std::string_view::npos && domain[lastJoint] == '.';
}

} // namespace Corvanta::Game::AccountCheck
