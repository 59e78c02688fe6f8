#pragma once

#include <string>
#include <vector>

#include "engine/scene/component_class.h"
#include "framework/core/args.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Gives the text on its object the words of a key in the player's language or, where there is no text, the
// image its variant for the player's currency. Then the key is the picture's name.
class AutoTranslate : public Engine::Component {
public:
    const std::string& sKey() const { return m_Key; }
    void SetKey(std::string key);
    // The values take the places of "{0}", "{1}" and so on in the text.
    void SetKeyValue(std::string key, std::vector<Tovin::Arg> value);

    virtual void Translate();
    // All on the panels, inactive ones included.
    static void ReTranslationAll();

    template <class V> void Fields(V& v) { v("m_Key", m_Key); }

protected:
    void OnWake() override { Translate(); }

private:
    std::string m_Key;
    std::vector<Tovin::Arg> m_Value;
};

} // namespace Corvanta::Game
