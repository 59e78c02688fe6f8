#include "game/ui/log_tools.h"

#include "engine/scene/scene_object.h"
#include "framework/core/config/app_config.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<LogTools> registeredLogTools;

void LogTools::OnUIInit() {
    if (Tovin::AppConfig::S && Tovin::AppConfig::S->appMode() == Tovin::APP_MODE::ReleaseMode)
        Node().SetActive(false);
    else m_LogBtn->onClick.Add(Tovin::Bind<&LogTools::OnClickLog>(this));
}

void LogTools::OnClickLog() {
    if (m_IsShowing) Show(true);
}

void LogTools::Info(std::string_view text) {
    m_Content += text;
    m_ContentText->SetText(m_Content);
}

void LogTools::Show(bool isShown) {
    m_ContentText->Node().SetActive(isShown);
    m_IsShowing = !isShown;
}

} // namespace Corvanta::Game
