#pragma once

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Whether the player found the game alone (organic) or through an advertisement.
class AppsFlyerInstance final : public TMonoSingleton<AppsFlyerInstance> {
public:
    bool IsOrganic() const { return m_IsOrganic; }
    // As if through one, whatever the attribution service may say later.
    void SetTestModeB();

private:
    bool m_IsOrganic = true;
};

} // namespace Tovin
