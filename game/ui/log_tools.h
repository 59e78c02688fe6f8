#pragma once

#include <string>
#include <string_view>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Shows developers a log on the screen. Players don't see it.
class LogTools final : public Tovin::AbstractPanel {
public:
    void Info(std::string_view text);
    void Warning(std::string_view) {}
    void Error(std::string_view) {}
    void Show(bool isShown);

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LogBtn", m_LogBtn);
        v("m_ContentText", m_ContentText);
    }

protected:
    void OnUIInit() override;

private:
    void OnClickLog();

    Tovin::Ref<Engine::Button> m_LogBtn; // brings a hidden log back
    Tovin::Ref<Engine::Text> m_ContentText;
    std::string m_Content;
    bool m_IsShowing = false; // whether the button has something to show
};

} // namespace Corvanta::Game
