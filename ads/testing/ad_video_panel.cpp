/*
 * Lists the ad units of the VIDEO slot with buttons to load and show them, and counts the shown
 * ads by platform. OnPanelOpen fetches the handlers, and OnCellRenderer ties each rendered cell to
 * the handler with its index. A successful show comes back to the panel through OnValueUpdate,
 * which counts and saves it, and ShowProcessText adds the counts up.
 */
#include "ads/testing/ad_video_panel.h"

#include "ads/ad_adapter.h"
#include "ads/ads_mgr.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Tovin {

static const Engine::RegisterComponent<ADVideoPanel> registeredADVideoPanel;
static const Engine::RegisterComponent<VideoItem> registeredVideoItem;

// --- the list ---

void ADVideoPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_ShowProcessButton->onClick.Add(Bind<&ADVideoPanel::ShowProcessText>(this));
    m_BackButton->onClick.Add([this] { CloseSelfPanel(); });
}

void ADVideoPanel::OnPanelOpen(Args) {
    const auto slot = AdsMgr::S->GetAdInterface(VIDEO);
    if (!slot) return;
    // The handlers have to be there before the data count is set, because the cell renderer looks
    // them up by index.
    m_Handlers = slot->GetHandlerList();
    m_ListView->SetCellRenderer(Bind<&ADVideoPanel::OnCellRenderer>(this));
    m_ListView->SetDataCount(static_cast<int>(m_Handlers.size()));
}

void ADVideoPanel::OnCellRenderer(const Ref<SceneObject>& root, int index) {
    root->Get<VideoItem>()->DoInit(m_Handlers.at(static_cast<size_t>(index)), this);
}

void ADVideoPanel::OnValueUpdate(const std::string& platform) {
    // A platform without an entry starts from 0, so its first ad is stored as 1. The platform's
    // name is itself the settings key.
    Engine::Settings::SetInt(platform, ++m_ProcessMap[platform]);
    Engine::Settings::Save();
}

void ADVideoPanel::ShowProcessText() {
    if (m_ProcessMap.empty()) return m_ProcessText->SetText(TDLanguageTable::Get("您暂时还未观看过广告"));
    std::string text = TDLanguageTable::Get("恭喜你，");
    int sum = 0;
    // With 2 ads from one platform and 3 from another, the text gets two parts and the total 5.
    for (const auto& [platform, count] : m_ProcessMap) {
        text += TDLanguageTable::GetFormat("已经看{0}平台{1}个广告", platform, count);
        sum += count;
    }
    m_ProcessText->SetText(text + TDLanguageTable::Get("共计观看了") + std::to_string(sum) +
                           TDLanguageTable::Get("个广告"));
}

// --- a unit ---

void VideoItem::OnWake() {
    // Connected here and not in DoInit, which can run again for the same cell and would then add
    // the listeners a second time.
    m_RequestButton->onClick.Add(Bind<&VideoItem::OnRequest>(this));
    m_ShowButton->onClick.Add(Bind<&VideoItem::OnShow>(this));
}

void VideoItem::DoInit(const Ref<AdHandler>& handler, const Ref<ADVideoPanel>& panel) {
    m_Handler = handler;
    m_Panel = panel;
    m_PlatformText->SetText(handler->adAdapter()->adPlatform());
    // Rendering a cell already asks for an ad, without a press of the request button.
    handler->PreLoadAd();
}

void VideoItem::OnRequest() {
    if (m_Handler) m_Handler->PreLoadAd();
}

void VideoItem::OnShow() {
    // The ad counts once ShowAd returns true, not when the video has ended. m_Panel needs no check
    // of its own, as DoInit sets it together with m_Handler.
    if (m_Handler && m_Handler->ShowAd()) m_Panel->OnValueUpdate(m_Handler->adAdapter()->adPlatform());
}

void VideoItem::OnFrame() {
    if (!m_Handler) return;
    const AdState state = m_Handler->adState();
    // The state goes before readiness: a unit that is loading shows as such even if isAdReady is
    // already true.
    m_StateText->SetText(state == AdState::Loading  ? "AD Loading"
                         : state == AdState::Failed ? "AD Load Failed"
                         : m_Handler->isAdReady()   ? "True"
                                                    : "False");
}

} // namespace Tovin
