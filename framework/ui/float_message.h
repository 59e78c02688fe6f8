#pragma once

#include <string>

#include "framework/core/actors/singleton.h"
#include "framework/ui/panel_ids.h"

namespace Tovin {

// Short texts for the player that float up over everything and fade by themselves.
class FloatMessage : public TSingleton<FloatMessage> {
public:
    void ShowMsg(const std::string& msg) { Show(EngineUI::FloatMessagePanel, msg); }
    // In a plainer look, where the game has one.
    void ShowLightMsg(const std::string& msg) { Show(EngineUI::LightMessagePanel, msg); }

private:
    static void Show(EngineUI uiID, const std::string& msg);
};

} // namespace Tovin
