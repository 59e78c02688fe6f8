#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/component_class.h"
#include "engine/ui/text.h"
#include "framework/core/args.h"
#include "framework/core/types.h"

namespace Tovin {

// What is done to the letters of a translated text.
enum class TransTxtPostType {
    None,
    ToUpper,
    ToLower,
    Capital1st,    // the first character, whatever the script
    Capital1stAny, // the first character, only if it is one of a to z
};
constexpr auto EnumNames(TransTxtPostType*) {
    return std::array{"None", "ToUpper", "ToLower", "Capital1st", "Capital1stAny"};
}

// Gives a label the text of a key in the player's language, and again after the language has changed.
class AutoTranslation : public Component {
public:
    const std::string& sKey() const { return m_Key; }
    void SetKey(std::string key);
    // The values take the places of "{0}", "{1}" and so on in the text.
    template <class... Values> void SetKeyValue(std::string key, const Values&... values) {
        m_Value = {Arg(values)...};
        SetKey(std::move(key));
    }

    virtual void Translate();
    // What a label with that key and these values shows.
    static std::string TextOf(const std::string& key, const std::vector<Arg>& values);
    // All on active objects.
    static void ReTranslationAll();

    template <class V> void Fields(V& v) {
        v("m_Key", m_Key);
        v("m_Text", m_Text);
        v("m_Type", m_Type);
    }

protected:
    void OnWake() override { Translate(); }

private:
    std::string m_Key;
    Ref<Engine::Text> m_Text; // by default the one on the same object
    TransTxtPostType m_Type = TransTxtPostType::None;
    std::vector<Arg> m_Value;
};

} // namespace Tovin
