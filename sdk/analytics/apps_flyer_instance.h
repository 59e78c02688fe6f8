#pragma once

#include "framework/core/actors/mono_singleton.h"
#include "outside/attribution.h"

namespace Tovin {

// Whether the player found the game alone (organic) or through an advertisement. Each run begins as organic
// until that is decided, once. The attribution service calls this object by its name.
class AppsFlyerInstance final : public TMonoSingleton<AppsFlyerInstance>,
                                public Outside::IAttributionListener {
public:
    static constexpr TMonoSingletonAttribute kPlace{"AppsFlyerInstance"};

    bool IsOrganic() const { return m_IsOrganic; }

    // Organic, or as if through an advertisement, whatever the service may say later.
    void SetTestModeA() { Decide(true, "organic"); }
    void SetTestModeB() { Decide(false, "non-organic-editor"); }

    // What was stored decides.
    void BeforeAfConversionDataSuccess();
    // Nothing will; all stays as it is.
    void BeforeSDKConfFailFetched();
    // What is stored.
    static bool IsAfOrganic();

    void onAppOpenAttribution(const std::string& data) override;
    void onAppOpenAttributionFailure(const std::string& error) override;
    void onOpenStoreLinkGenerated(const std::string& link) override;

private:
    void Decide(bool isOrganic, const char* stored);

    bool m_IsOrganic = true;
    bool isAfInit = false; // decided
};

} // namespace Tovin
