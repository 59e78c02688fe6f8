#pragma once

#include <string>
#include <vector>

#include "ads/ad_types.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "framework/ui/abstract_panel.h"

namespace Tovin {

class IAdAdapter;

// For developers: tries each format of the chosen ad service on the placement that is typed in. In no
// registry of panels; AdsMgr::ShowTestView opens it once it is.
class AdTestPanel final : public AbstractPanel {
public:
    // What can be done with one format.
    struct Format {
        Ref<Engine::InputField> placement;
        Ref<Engine::Button> show, other; // hides a banner, loads the others
        Ref<Engine::Text> state, data;

        template <class V> void Fields(V& v) {
            v("placement", placement);
            v("show", show);
            v("other", other);
            v("state", state);
            v("data", data);
        }
    };

    void SwitchAdapterAsIndex(int index);
    static std::string AdState2Name(AdState state);

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Banner", m_Banner);
        v("m_Interstitial", m_Interstitial);
        v("m_RewardVideo", m_RewardVideo);
        v("m_CloseButton", m_CloseButton);
        v("m_BannerTestButton", m_BannerTestButton);
        v("m_AdapterToggles", m_AdapterToggles);
    }

protected:
    void OnUIInit() override;
    void OnFrame() override;

private:
    void ShowBanner();
    void HideBanner();
    static void ShowFullScreen(const Format& format);
    static void Load(const Format& format);
    void ShowState(const Format& format) const;

    Format m_Banner, m_Interstitial, m_RewardVideo;
    Ref<Engine::Button> m_CloseButton, m_BannerTestButton;
    std::vector<Ref<Engine::Toggle>> m_AdapterToggles;

    std::vector<IAdAdapter*> m_AllAdsAdapter; // these live as long as the game
    IAdAdapter* m_AdsAdapter = nullptr;
    int m_SelectAdapterIndex = -1;
};

} // namespace Tovin
