#pragma once

#include <utility>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// An amount to choose in a list of what can be cashed out: "x500". No screen has such a list yet.
class WithdrawalItem final : public Engine::Component {
public:
    // The amount is the second number.
    void Init(std::pair<int, int> config, const Tovin::Ref<Tovin::AbstractPanel>& parent);
    // In hundreds.
    void Init(int count, const Tovin::Ref<Tovin::AbstractPanel>& parent);

    template <class V> void Fields(V& v) {
        v("m_TxtCount", m_TxtCount);
        v("m_ImgIcon", m_ImgIcon);
        v("m_BtnChoose", m_BtnChoose);
    }

private:
    void OnClickChoose();

    Tovin::Ref<Engine::Text> m_TxtCount;
    Tovin::Ref<Engine::Image> m_ImgIcon;
    Tovin::Ref<Engine::Button> m_BtnChoose;
    Tovin::Ref<Tovin::AbstractPanel> m_parent;
    std::pair<int, int> m_config;
};

} // namespace Corvanta::Game
