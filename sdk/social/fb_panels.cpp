/*
 * Ties the buttons of the panels and the social events to FacebookSocialAdapter, and shows what
 * its FacebookUserInfoMgr holds. Buttons are bound in OnUIInit; the panels that wait for an answer
 * register for its event in OnOpen. The adapter's requests return nothing, so the outcome comes
 * back through those events, which switch the buttons or make the panel read the players again.
 * The ranking works on its own copy of the gamer list.
 */
#include "sdk/social/fb_panels.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/text/formatting.h"
#include "framework/ui/ui_mgr.h"
#include "sdk/social/facebook_social_adapter.h"

namespace Tovin {

static const Engine::RegisterComponent<FBLoginPanel> registeredFBLoginPanel;
static const Engine::RegisterComponent<FBLogoutPanel> registeredFBLogoutPanel;
static const Engine::RegisterComponent<FBPlayerInfoPanel> registeredFBPlayerInfoPanel;
static const Engine::RegisterComponent<FBRankCell> registeredFBRankCell;
static const Engine::RegisterComponent<FBRankPanel> registeredFBRankPanel;
static const Engine::RegisterComponent<FBTestPanel> registeredFBTestPanel;

static constexpr int kBelow = -1; // the dark mask behind a panel

void FBHelper::Login() {
    if (!FacebookSocialAdapter::S->isPublishLoggedIn()) UIMgr::S->OpenTopPanel(SDKUI::FBLoginPanel);
}
void FBHelper::Logout() {
    if (FacebookSocialAdapter::S->isPublishLoggedIn()) UIMgr::S->OpenTopPanel(SDKUI::FBLogoutPanel);
}

// --- FBLoginPanel ---

void FBLoginPanel::OnUIInit() {
    m_RetryButton->onClick.Add(Bind<&FBLoginPanel::Login2FB>(this));
    m_OKButton->onClick.Add(Bind<&FBLoginPanel::CloseSelfPanel>(this));
    m_CloseButton->onClick.Add(Bind<&FBLoginPanel::CloseSelfPanel>(this));
}
void FBLoginPanel::OnOpen() {
    OpenDependPanel(EngineUI::MaskPanel, kBelow);
    RegisterEvent(SDKEventID::OnFBLoginEvent, Bind<&FBLoginPanel::OnFBLoginEvent>(this));
    // Comes after RegisterEvent, so that an answer that arrives at once is heard too.
    Login2FB();
}
int FBLoginPanel::OnBackKeyDown() {
    // Works in every state of the buttons, also while a login is on its way and all three are
    // hidden.
    CloseSelfPanel();
    return BackKey::kHandled | BackKey::kStop;
}

void FBLoginPanel::Show(bool isLoggedIn, bool hasFailed) {
    m_OKButton->Node().SetActive(isLoggedIn);
    m_RetryButton->Node().SetActive(hasFailed);
    m_CloseButton->Node().SetActive(hasFailed);
}
void FBLoginPanel::Login2FB() {
    const bool isLoggedIn = FacebookSocialAdapter::S->isLoggedIn();
    // No answer will come where the network can't be reached.
    const bool hasFailed = FacebookSocialAdapter::S->socialState() <= SocialState::Error;
    // Shown before the prompt: an event sent during PromptForLogin sets the buttons again, and the
    // other order would overwrite its result. From Init on, without a login, all three stay hidden
    // until the event comes; at UnInit or Error, retry and close are there at once.
    Show(isLoggedIn, hasFailed);
    if (!isLoggedIn) FacebookSocialAdapter::S->PromptForLogin();
}
void FBLoginPanel::OnFBLoginEvent(int, Args args) {
    const bool succeeded = args.Get<bool>(0);
    // An answer leaves either OK alone, or retry together with close.
    Show(succeeded, !succeeded);
}

// --- FBLogoutPanel ---

void FBLogoutPanel::OnUIInit() {
    m_OKButton->onClick.Add(Bind<&FBLogoutPanel::OnClickOK>(this));
    m_CloseButton->onClick.Add(Bind<&FBLogoutPanel::CloseSelfPanel>(this));
}
void FBLogoutPanel::OnOpen() { OpenDependPanel(EngineUI::MaskPanel, kBelow); }
void FBLogoutPanel::OnClickOK() {
    // The state is asked again, as it may have changed since the panel was opened; the panel
    // closes either way.
    if (FacebookSocialAdapter::S->isPublishLoggedIn()) FacebookSocialAdapter::S->LogOutSocialPlatform();
    CloseSelfPanel();
}

// --- FBPlayerInfoPanel ---

void FBPlayerInfoPanel::OnUIInit() {
    m_CloseButton->onClick.Add(Bind<&FBPlayerInfoPanel::CloseSelfPanel>(this));
}
void FBPlayerInfoPanel::OnOpen() {
    OpenDependPanel(EngineUI::MaskPanel, kBelow);
    RegisterEvent(SDKEventID::OnFBRefreshPlayerInfoEvent, Bind<&FBPlayerInfoPanel::OnPlayerInfo>(this));
}
// Asking again after a failure would only fail again at once.
void FBPlayerInfoPanel::OnPlayerInfo(int, Args args) {
    if (args.Get<bool>(1)) Refresh();
}
void FBPlayerInfoPanel::Refresh() {
    const FacebookUserInfoMgr::UserInfo self = FacebookSocialAdapter::S->selfUserInfo();
    // Without a record the labels stay as they are. The request's event leads through OnPlayerInfo
    // back here, and then the record is read.
    if (!self) return FacebookSocialAdapter::S->RefreshSelfPlayerInfo();
    m_NameLabel->SetText(self->userName);
    m_ScoreLabel->SetText(std::to_string(self->gameSocre));
    m_RankLabel->SetText(std::to_string(self->rank));
    m_HighQualityIcon->SetUserBase(self.get());
    m_LowQualityIcon->SetUserBase(self.get());
}

// --- the ranking ---

void FBRankCell::SetData(const FacebookUserInfoMgr::UserInfo& user, int index) {
    // Rows count from 0, so 0, 2, 4 take the first colour and 1, 3, 5 the other.
    m_SelfBackGround->SetColor(index % 2 ? m_ScenedColor : m_FirstColor);
    const auto place = static_cast<size_t>(index);
    // The second test covers a template with fewer than three crowns: with two of them, index 2
    // shows the name instead. Both nodes are switched below in either case, so a cell filled again
    // for another row keeps nothing of the former one.
    const bool hasCrown = place < 3 && place < m_CrownImage.size();
    m_RankIcon->Node().SetActive(hasCrown);
    m_NameLabel->Node().SetActive(!hasCrown);
    if (hasCrown) m_RankIcon->SetSprite(m_CrownImage[place]->GetSprite());
    // The number follows from the row and not from the user's rank; index 0 reads "No.1".
    m_RankNum->SetText(Format("No.{0}", index + 1));
    m_NameLabel->SetText(user->userName);
    m_Icon->SetUserBase(user.get());
    m_MaxScore->SetText(std::to_string(user->gameSocre));
}

void FBRankPanel::OnUIInit() {
    if (m_LoginButton) m_LoginButton->onClick.Add(Bind<&FBHelper::Login>());
    if (m_CloseButton) m_CloseButton->onClick.Add(Bind<&FBRankPanel::CloseSelfPanel>(this));
}
void FBRankPanel::OnOpen() {
    RegisterEvent(SDKEventID::OnFBLoginEvent, Bind<&FBRankPanel::OnLogin>(this));
    RegisterEvent(SDKEventID::OnFBRefreshRankScoreEvent, Bind<&FBRankPanel::OnRankScore>(this));
    // The renderer has to be in place before RefreshPanel gives the list its count.
    m_ListView->SetCellRenderer(Bind<&FBRankPanel::OnCellRenderer>(this));
    RefreshPanel();
}

void FBRankPanel::RefreshPanel() {
    FacebookSocialAdapter& network = *FacebookSocialAdapter::S;
    if (m_LoginButton) m_LoginButton->Node().SetActive(!network.isPublishLoggedIn());
    // Asks for new scores when the known ones are too old and the player is signed in. What is
    // already known is shown meanwhile, and the event for the scores runs RefreshList once more.
    if (network.isRankDataNeedRefresh()) network.RefreshRankScore(30);
    RefreshList();
}
void FBRankPanel::RefreshList() {
    // A copy of the shared pointers: the rows stay alive and keep their places even if the manager
    // rebuilds its list or forgets its players before the next refresh.
    m_DataArray = FacebookSocialAdapter::S->fbUserInfoMgr().gamerUserInfoList();
    const bool hasAnybody = !m_DataArray.empty();
    m_ListView->Node().SetActive(hasAnybody);
    if (hasAnybody) m_ListView->SetDataCount(static_cast<int>(m_DataArray.size()));
    SetIsReady2Show(hasAnybody);
}
void FBRankPanel::SetIsReady2Show(bool isReady) {
    // The new value is stored before the listener is called, so isReady2Show already tells it the
    // new state. Going from false to true calls it once; a further true doesn't.
    if (std::exchange(m_IsReadyShow, isReady) != isReady && m_ReadyShowCallback) m_ReadyShowCallback();
}
void FBRankPanel::OnCellRenderer(const Ref<SceneObject>& root, int index) {
    const auto place = static_cast<size_t>(index);
    // With an empty array RefreshList leaves the list's former count as it was, so an index may
    // lie beyond the array; such a cell is left alone. A negative index turns into a huge place
    // and is dropped as well.
    if (place < m_DataArray.size()) root->Get<FBRankCell>()->SetData(m_DataArray[place], index);
}

// --- FBTestPanel ---

void FBTestPanel::OnUIInit() {
    m_OpenSharePanelButton->onClick.Add([] { Log::i("This is the share Button Click"); });
}
void FBTestPanel::OnLogin(bool isLoggedIn) {
    if (!isLoggedIn) return;
    Log::i("init Icon");
    const auto icon = Node().Find("UserIcon")->Get<FBPhotoView>();
    icon->SetPrefixKey(FBPhotoRes::PREFIX_KEY);
    // The bare id has no "?", so the photo is asked for without a size.
    icon->SetImageUrl(FacebookSocialAdapter::S->selfUserID());
}

} // namespace Tovin
