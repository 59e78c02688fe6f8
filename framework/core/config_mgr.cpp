/*
 * Remembers when the game was first opened and answers from stored settings whether the player
 * came through an advertisement.
 */
#include "framework/core/config_mgr.h"

#include <cctype>

#include "engine/storage/settings.h"
#include "framework/core/date_time.h"
#include "framework/core/helper_text.h"

namespace Tovin {

using Engine::Settings;

void ConfigMgr::OnSingletonInit() {
    const std::string stored = Settings::GetText(STARTTIMEKEY);
    // Whole seconds on DateTime's own scale, whose zero isn't the Unix epoch. Later starts read
    // the stored number back, so the first one stays.
    m_FirstOpenTimeTicks = stored.empty() ? DateTime::Now().ticks / Engine::Clock::kTicksPerSecond
                                          : Helper::String2Int64(stored);
    if (stored.empty()) Settings::SetText(STARTTIMEKEY, std::to_string(m_FirstOpenTimeTicks));
}

bool ConfigMgr::isBigBoomOpen() const {
    std::string attribution;
    // Case and white space don't count: " Non-Organic" matches, while "organic" or an empty
    // setting gives false. The unsigned char keeps bytes above 127 valid for isspace and tolower.
    for (const unsigned char c : Settings::GetText("AppsFlyerAttr")) {
        if (!std::isspace(c)) attribution += static_cast<char>(std::tolower(c));
    }
    return attribution == "non-organic";
}

} // namespace Tovin
