/*
 * Remembers when the game was first opened and answers whether the app counts as online, from
 * stored settings and the remote table.
 */
#include "framework/core/config/config_mgr.h"

#include "engine/storage/settings.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/date_time.h"
#include "framework/tables/sheets/td_remote_config_table.h"

namespace Tovin {

using Engine::Settings;

void ConfigMgr::OnSingletonInit() {
    const std::string stored = Settings::GetText(STARTTIMEKEY);
    // Ticks are divided down to whole seconds before they are stored, so later starts read back
    // the same unit.
    m_FirstOpenTimeTicks = stored.empty() ? DateTime::Now().ticks / Engine::Clock::kTicksPerSecond
                                          : Helper::String2Int64(stored);
    if (stored.empty()) Settings::SetText(STARTTIMEKEY, std::to_string(m_FirstOpenTimeTicks));
}

bool ConfigMgr::isBigBoomOpen() const { return CustomExtensions::IsAfNonOrganic(); }

bool ConfigMgr::isAppOnline() const {
    const std::string state = TDRemoteConfigTable::QueryString(APPSTATEKEY, "online");
    // Case and outer blanks do not matter: " Online " counts as online, while any other word does
    // not.
    return Helper::LowerCase(Helper::Trim(state)) == "online";
}

} // namespace Tovin
