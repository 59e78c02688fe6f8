/*
 * Looks up a key's text, fills in the values, changes the case of its letters if asked and puts
 * the result on a label. SetKey, waking and ReTranslationAll lead to Translate, which builds the
 * text anew from the stored key and values. New values must be stored before SetKey runs, as that
 * shows the text at once.
 */
#include "framework/ui/widgets/auto_translation.h"

#include <climits>
#include <clocale>
#include <cwchar>
#include <cwctype>

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/formatting.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Tovin {

static const Engine::RegisterComponent<AutoTranslation> registeredAutoTranslation;
// Runs at program start, so that code which knows ServicesAbove but not this class can call
// ReTranslationAll.
static const bool s_IsInstalled = [] {
    ServicesAbove::ReTranslationAll = Bind<&AutoTranslation::ReTranslationAll>();
    return true;
}();

namespace {

FormatArg ToFormatArg(const Arg& value) {
    if (value.Is<bool>()) return value.Get<bool>();
    if (value.Is<int>()) return value.Get<int64_t>();
    if (value.Is<float>()) return value.Get<float>();
    if (value.Is<double>()) return value.Get<double>();
    // What is none of the four is taken to be a string.
    return value.Get<std::string>();
}

// Changes the case of the first `count` characters. The system's language doesn't matter.
std::string MapLetters(const std::string& text, wint_t (*map)(wint_t, locale_t),
                       size_t count = std::string::npos) {
    static const locale_t utf8 = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    if (!utf8) return text;
    // The conversions below follow the thread's locale, so it is switched here and must be put
    // back before returning.
    const locale_t before = uselocale(utf8);
    std::string mapped;
    size_t at = 0;
    for (; at < text.size() && count > 0; --count) {
        std::mbstate_t state{};
        wchar_t letter = 0;
        const size_t length = std::mbrtowc(&letter, &text[at], text.size() - at, &state);
        // Broken or cut off bytes give a huge length, a null character gives 0.
        if (length == 0 || length > text.size() - at) break; // no UTF-8: the rest stays
        letter = static_cast<wchar_t>(map(static_cast<wint_t>(letter), utf8));
        char bytes[MB_LEN_MAX];
        state = {};
        mapped.append(bytes, std::wcrtomb(bytes, letter, &state));
        // Moves on by the bytes read, not those written, as the other case may be longer or
        // shorter. For "élan" and a count of 1, two bytes are read and "lan" follows unchanged.
        at += length;
    }
    uselocale(before);
    return mapped + text.substr(at);
}

std::string PostProcess(const std::string& text, TransTxtPostType type) {
    switch (type) {
        case TransTxtPostType::ToUpper:
            return MapLetters(text, towupper_l);
        case TransTxtPostType::ToLower:
            return MapLetters(text, towlower_l);
        case TransTxtPostType::Capital1st:
            return MapLetters(text, towupper_l, 1);
        case TransTxtPostType::Capital1stAny:
            // Tests the first byte, so "élan" stays as it is.
            return !text.empty() && text[0] >= 'a' && text[0] <= 'z' ? MapLetters(text, towupper_l, 1) : text;
        default:
            return text;
    }
}

} // namespace

// The values stored before are kept and fill the new text as well.
void AutoTranslation::SetKey(std::string key) {
    m_Key = std::move(key);
    Translate();
}

void AutoTranslation::Translate() {
    if (!m_Text) m_Text = Node().Get<Engine::Text>();
    if (!m_Text) return Log::e("Not Find Text Componment On:{0}", Node().Name());
    m_Text->SetText(PostProcess(TextOf(m_Key, m_Value), m_Type));
}

std::string AutoTranslation::TextOf(const std::string& key, const std::vector<Arg>& values) {
    // The sheets may be replaced from afar, so a text that doesn't fit its values is shown as it is.
    std::vector<FormatArg> args;
    for (const Arg& value : values) args.push_back(ToFormatArg(value));
    return Format(TDLanguageTable::Get(key), std::span<const FormatArg>(args));
}

void AutoTranslation::ReTranslationAll() {
    for (const auto& translation : Engine::FindComponents<AutoTranslation>()) translation->Translate();
}

} // namespace Tovin
