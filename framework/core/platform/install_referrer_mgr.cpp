/*
 * Records whether an advertisement brought the player; the test mode also writes a fixed
 * attribution text to the settings.
 */
#include "framework/core/platform/install_referrer_mgr.h"

#include "engine/base/console.h"
#include "engine/storage/settings.h"
#include "framework/core/engine_define.h"

namespace Tovin {

void InstallReferrerMgr::SetIsNonOrganicUser(bool isNonOrganic) {
    // Kept the other way round: true means organic.
    m_UserStatus = !isNonOrganic;
    m_Init = true;
}

void InstallReferrerMgr::SetTestModeB() {
    Engine::Settings::SetText(EngineDefine::ATTRIBUTION, "non-organic-editor");
    Engine::Console::Info("QXN:编辑器设置本地AB状态:non-organic-editor");
    SetIsNonOrganicUser(true);
}

} // namespace Tovin
