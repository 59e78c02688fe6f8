/*
 * Wires the buttons and toggles once and then polls. In each frame OnFrame looks up the unit of
 * each format anew, from the typed placement and the chosen adapter, and writes its state and id.
 * The buttons use the typed placement alone, so the choice of adapter changes what the texts
 * report, not which ad is loaded or shown.
 */
#include "ads/testing/ad_test_panel.h"

#include "ads/ad_displayer.h"
#include "ads/ads_mgr.h"
#include "engine/base/type_name.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<AdTestPanel> registeredAdTestPanel;

void AdTestPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_CloseButton->onClick.Add([this] { CloseSelfPanel(); });
    m_BannerTestButton->onClick.Add([] { UIMgr::S->OpenPanel(SDKUI::NativeBannerTestPanel); });
    m_Banner.show->onClick.Add(Bind<&AdTestPanel::ShowBanner>(this));
    m_Banner.other->onClick.Add(Bind<&AdTestPanel::HideBanner>(this));
    for (const Format* format : {&m_Interstitial, &m_RewardVideo}) {
        // The pointer is copied into the listener and points at a member of this panel, so the
        // listener must not be called after the panel is gone.
        format->show->onClick.Add([format] { ShowFullScreen(*format); });
        format->other->onClick.Add([format] { Load(*format); });
    }
    m_Banner.placement->SetText("MainBanner");
    m_Interstitial.placement->SetText("MainInternitial");
    m_RewardVideo.placement->SetText("MainRewardVideo");

    m_AllAdsAdapter = AdsMgr::S->GetAllAdAdapters();
    for (size_t i = 0; i < m_AdapterToggles.size(); ++i) {
        // Toggles and adapters are paired by index. With five toggles and three adapters the last
        // two toggles are hidden; adapters beyond the last toggle can't be picked by hand.
        const bool isUsed = i < m_AllAdsAdapter.size();
        m_AdapterToggles[i]->Node().SetActive(isUsed);
        if (!isUsed) continue;
        m_AdapterToggles[i]->Node().Find("Label")->Get<Engine::Text>()->SetText(
            Engine::ShortTypeNameOf(*m_AllAdsAdapter[i]));
        m_AdapterToggles[i]->onValueChanged.Add([this, i](bool isOn) {
            // A toggle that goes off is ignored, as the one that goes on makes the choice.
            if (isOn) SwitchAdapterAsIndex(static_cast<int>(i));
        });
    }
    if (!m_AllAdsAdapter.empty()) SwitchAdapterAsIndex(0);
}

void AdTestPanel::SwitchAdapterAsIndex(int index) {
    // Setting the toggle below can call this method again. At the start 0 replaces -1 and the
    // switch goes on; the nested call finds 0 already there and returns, which ends the loop.
    if (std::exchange(m_SelectAdapterIndex, index) == index) return;
    m_AdsAdapter = m_AllAdsAdapter.at(static_cast<size_t>(index));
    if (index < static_cast<int>(m_AdapterToggles.size()))
        m_AdapterToggles[static_cast<size_t>(index)]->SetIsOn(true);
}

std::string AdTestPanel::AdState2Name(AdState state) {
    constexpr const char* kNames[]{"NONE", "Loading", "Loaded", "Showing"};
    // The number of the state is the index, so the names have to follow the order of AdState. 1
    // gives Loading, while 4 or more gives an empty text.
    const auto number = static_cast<size_t>(state);
    return number < std::size(kNames) ? kNames[number] : "";
}

// --- what the buttons do ---

void AdTestPanel::ShowBanner() {
    AdsMgr::S->ShowBannerAd(m_Banner.placement->GetText(), AdSize::Banner, AdPosition::Top, 0, 0, true);
}
// The name is read at the press. If it was edited after the banner was shown, the hide goes to the
// new name.
void AdTestPanel::HideBanner() { AdsMgr::S->HideAdById(m_Banner.placement->GetText()); }

void AdTestPanel::ShowFullScreen(const Format& format) {
    AdDisplayer::Builder().SetPlacementID(format.placement->GetText()).SetForceShow(true).Show("Test");
}
void AdTestPanel::Load(const Format& format) {
    if (const auto slot = AdsMgr::S->GetAdInterfaceByPlacementID(format.placement->GetText()))
        slot->PreLoadAd();
}

void AdTestPanel::OnFrame() {
    for (const Format* format : {&m_Banner, &m_Interstitial, &m_RewardVideo}) ShowState(*format);
}

// Of the chosen service's last unit there.
void AdTestPanel::ShowState(const Format& format) const {
    // The way leads from the placement to its first ad interface and from there to the handler for
    // the adapter's platform. If a step finds nothing, as with a half-typed name, both texts are
    // emptied.
    const auto placement = AdsMgr::S->GetAdPlacement(format.placement->GetText());
    const auto slot = placement ? AdsMgr::S->GetAdInterface(placement->data().adInterface0) : nullptr;
    const auto unit =
        slot && m_AdsAdapter ? slot->GetAdHandlerByPlatform(m_AdsAdapter->adPlatform()) : nullptr;
    format.state->SetText(unit ? AdState2Name(unit->adState()) : "");
    format.data->SetText(unit ? unit->adConfig()->id : "");
}

} // namespace Tovin
