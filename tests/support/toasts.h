#pragma once

#include <string>

#include "framework/ui/float_message_panel.h"
#include "framework/ui/ui_mgr.h"

// Lets a test read the short messages that the player gets.
struct Toasts {
    Toasts() {
        Tovin::PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
        Tovin::UIDataTable::SetABMode(false);
        Tovin::UIDataTable::AddPanelData(Tovin::EngineUI::FloatMessagePanel, nullptr,
                                         "FloatMessagePanel/FloatMessagePanel", true, 0);
    }
    // All on the screen, oldest first. What was asked for just now shows from the next frame on.
    static std::string Shown() {
        std::string texts;
        const auto panel = Tovin::UIMgr::S->FindPanel(Tovin::EngineUI::FloatMessagePanel);
        if (!panel) return texts;
        for (const auto& item : panel->Node().GetAllInChildren<Tovin::FloatMessageItem>())
            texts += item->Node().GetInChildren<Engine::Text>()->GetText();
        return texts;
    }
};
