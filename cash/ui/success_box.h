#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// What a panel shows once a cash-out went through. Any of its buttons closes the panel.
struct SuccessBox {
    Tovin::Ref<Engine::Text> m_TextSucDesc, m_TextGoView, m_TextTomorrow;
    Tovin::Ref<Engine::Button> m_BtnBg2, m_BtnClose2, m_BtnTommow;

    // The texts' keys begin with the prefix.
    void Init(const std::string& languagePrefix, const Tovin::Run<>& close);

    template <class V> void Fields(V& v) {
        v("m_TextSucDesc", m_TextSucDesc);
        v("m_TextGoView", m_TextGoView);
        v("m_TextTomorrow", m_TextTomorrow);
        v("m_BtnBg2", m_BtnBg2);
        v("m_BtnClose2", m_BtnClose2);
        v("m_BtnTommow", m_BtnTommow);
    }
};

} // namespace Corvanta::Game
