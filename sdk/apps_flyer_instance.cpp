/*
 * Makes the player non-organic in memory and stores an attribution text to match.
 */
#include "sdk/apps_flyer_instance.h"

#include "engine/storage/settings.h"

namespace Tovin {

void AppsFlyerInstance::SetTestModeB() {
    m_IsOrganic = false;
    Engine::Settings::SetText("AppsFlyersAttrs", "non-organic-editor");
}

} // namespace Tovin
