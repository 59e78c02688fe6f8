/*
 * Asks the cash service for a reward on opening, lets a level's reward be doubled, and sends notes
 * flying when the panel closes. The requests answer through Hear, while m_IsServerRespond,
 * m_Doubling and m_IsClosing record how far things are. ShowButtons derives the look of the panel
 * from these and the amount, so it has to follow a change to them. Both buttons can end in
 * CloseThis, which waits for the notes before it calls Leave.
 */
#include "cash/ui/reward_cash_panel.h"

#include "cash/country_mgr.h"
#include "cash/ui/cash_texts.h"
#include "cash/ui/scatter.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/time/timer.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/helpers/sprite_handler.h"
#include "game/ui/playing/playing_panel.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Engine::Ease;
using Engine::Tweens;
using Tovin::Bind;
using Tovin::Ref;
using Tovin::RichOXMgr;
using Tovin::SceneObject;
using Tovin::TDLanguageTable;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<RewardCashPanel> registeredRewardCashPanel;

// Stored once the player has seen the panel: the free doubling is gone, used or not. Its value says nothing.
static constexpr const char* kHasBeenOpen = "IsFirstOpenRewardCashPanel";

void RewardCashPanel::OnUIInit() {
    CashPopup::OnUIInit();
    m_BtnClaim->onClick.Add(Bind<&RewardCashPanel::OnBtnClaimClick>(this));
    m_BtnClose->onClick.Add(Bind<&RewardCashPanel::OnBtnCloseClick>(this));
}

void RewardCashPanel::OnPanelOpen(Tovin::Args args) {
    CashPopup::OnPanelOpen(args);
    m_IsClosing = false;
    // Has to be known before the request below, which picks its mission by it.
    cashType = args.Count() > 0 ? args.Get<RewardCashType>(0) : RewardCashType::Level;
    const bool isLevel = cashType == RewardCashType::Level;
    m_TextTitle->SetText(TDLanguageTable::Get(isLevel ? "LevelAward_title" : "BoxAward_title"));
    // A box starts at Over, so its claim button only collects. For a level the stored key decides:
    // without it the doubling is owed for nothing, with it a video comes first.
    m_Doubling = !isLevel                              ? Doubling::Over
                 : Engine::Settings::Has(kHasBeenOpen) ? Doubling::Offered
                                                       : Doubling::Owed;

    const std::string largest =
        CashTexts::Symbol() + CashTexts::Number(Tovin::CountryMgr::S->Strategy()->maxWithdraw);
    // These texts have no field of their own and are found by their object's name.
    for (const auto& text : Node().GetAllInChildren<Engine::Text>())
        if (text->Node().Name() == "text_info")
            text->SetText(TDLanguageTable::GetFormat("LevelAward_description", largest));
    SpriteHandler::S->SetCountriesIcon(m_CashFly, "lan_img_cash_small", true);
    GetCurRewardNumFormServer();
}

// Wraps a method into a callback that can outlive the panel, as the Ref is tested only when the
// answer comes. The method is called for failures too, so it has to look at answer.success itself.
Tovin::OXAction<Tovin::OXMissionResult> RewardCashPanel::Hear(
    void (RewardCashPanel::*method)(const Answer&)) {
    return [panel = Ref<RewardCashPanel>(this), method](const Answer& answer) {
        if (!answer.success) UIMgrExtend::ShowMessage("Message_NoNet");
        if (panel) ((*panel).*method)(answer);
    };
}

// --- the amount ---

void RewardCashPanel::GetCurRewardNumFormServer() {
    // An amount left from an earlier opening would enable the claim button before the new answer
    // is there.
    m_CurRewardNumFormServer = 0;
    m_IsServerRespond = false;
    ShowButtons();
    BePatient();
    const char* const mission = cashType == RewardCashType::Level ? "10001" : "10003";
    RichOXMgr::S->DoCustomRulesMission(mission, Hear(&RewardCashPanel::OnRewardAnswer));
}

void RewardCashPanel::OnRewardAnswer(const Answer& answer) {
    m_IsServerRespond = true;
    // After a failure the amount stays 0: the claim button remains locked and the close button
    // says "Continue".
    if (answer.success) m_CurRewardNumFormServer = answer.result.prizeDelta;
    ShowButtons();
    CountUp(0, m_CurRewardNumFormServer);
}

void RewardCashPanel::CountUp(double from, double to) {
    const auto show = [this](float value) {
        m_TextNum->SetText("+" + CashTexts::Symbol() +
                           TDLanguageTable::GetFormat("LevelAward_number", CashTexts::Number(value)));
    };
    // Two runs at once would write different numbers into the same text. SetTarget below is what
    // lets this call find the earlier one.
    Tweens::KillAll(m_TextNum);
    Tweens::Value(static_cast<float>(from), static_cast<float>(to), 1, show).SetTarget(m_TextNum);
}

void RewardCashPanel::BePatient() {
    constexpr float kSeconds = 8;
    // One timer serves both requests, so the doubling gets its own full eight seconds.
    Tovin::Timer::S->Cancel(m_Patience);
    m_Patience = Tovin::Timer::S->Post2Really(Bind<&RewardCashPanel::OnPatienceOver>(this), kSeconds);
}

void RewardCashPanel::OnPatienceOver(int) {
    // An answer doesn't cancel the timer, so it also fires when nothing is awaited any more.
    if (m_IsServerRespond && m_Doubling != Doubling::Asked) return;
    UIMgrExtend::ShowMessage("Cash_no_answer");
    // It may be asked for again: the service doubles a reward only once.
    if (m_Doubling == Doubling::Asked) m_Doubling = Doubling::Owed;
    ShowButtons();
}

// --- doubling it ---

void RewardCashPanel::OnBtnClaimClick() {
    if (cashType == RewardCashType::Level) DoLevelClaim();
    else DoBoxClaim();
}

// What a press means depends on the state: Offered costs a video first, Owed goes straight to the
// request, also after a failed try, and Over only collects.
void RewardCashPanel::DoLevelClaim() {
    switch (m_Doubling) {
        case Doubling::Offered:
            return WatchVideo();
        case Doubling::Owed:
            return Double();
        case Doubling::Asked:
            return;
        case Doubling::Over:
            return CloseThis();
    }
}

void RewardCashPanel::WatchVideo() {
    // The amount and the callback are taken now, while the panel exists, so that the request can
    // be sent without it.
    const auto onWatched = [panel = Ref<RewardCashPanel>(this), reward = m_CurRewardNumFormServer,
                            onAnswer = Hear(&RewardCashPanel::OnDoubleAnswer)] {
        if (panel) panel->OnVideoWatched();
        else RichOXMgr::S->DoVariableMission("10002", reward, onAnswer); // earned all the same
    };
    // At once, as the game may end before the video is closed.
    Tovin::CustomExtensions::PlayAd("DoubleCash", {}, "Reward0", "MainReward", onWatched);
}

void RewardCashPanel::OnVideoWatched() {
    // Once a video has counted, the state has moved on from Offered, and a second report sends no
    // further request.
    if (m_Doubling != Doubling::Offered) return;
    m_Doubling = Doubling::Owed;
    Double();
}

void RewardCashPanel::Double() {
    // Set before ShowButtons, which locks the claim button by it, and before the wait, whose end
    // looks for it.
    m_Doubling = Doubling::Asked;
    ShowButtons();
    BePatient();
    RichOXMgr::S->DoVariableMission("10002", m_CurRewardNumFormServer,
                                    Hear(&RewardCashPanel::OnDoubleAnswer));
}

void RewardCashPanel::OnDoubleAnswer(const Answer& answer) {
    if (m_Doubling == Doubling::Over) return; // an earlier try has answered, too
    if (answer.success) {
        // Needs the old amount, so it comes before the doubling: 0.25 runs up to 0.5, and only
        // then is 0.5 stored.
        CountUp(m_CurRewardNumFormServer, m_CurRewardNumFormServer * 2);
        m_CurRewardNumFormServer *= 2;
        m_Doubling = Doubling::Over;
        Engine::Settings::SetInt(kHasBeenOpen, 1);
        Engine::Settings::SaveInBackground(); // the next start would offer it once more otherwise
    } else {
        // The next press repeats the request without another video.
        m_Doubling = Doubling::Owed;
    }
    ShowButtons();
}

// An amount of 0 means that the answer is awaited or has failed, and m_IsServerRespond tells
// which. In both cases the claim button is locked while the close button still works.
void RewardCashPanel::ShowButtons() {
    const bool hasAmount = m_CurRewardNumFormServer > 0;
    const bool isOver = m_Doubling == Doubling::Over;
    m_LoadNode->SetActive(!m_IsServerRespond);
    m_TextNum->SetEnabled(m_IsServerRespond);
    m_BtnClaim->SetInteractable(hasAmount && m_Doubling != Doubling::Asked && !m_IsClosing);
    m_BtnClose->SetInteractable(!m_IsClosing);
    m_TextClaim->SetText(TDLanguageTable::Get(isOver ? "LevelAward_button" : "LevelAward_buttondouble"));
    m_VideoIcon->SetActive(m_Doubling == Doubling::Offered);
    // Then both would say the same.
    m_BtnClose->Node().SetActive(!(isOver && hasAmount));
    // A box is at Over from the start, so with an amount it shows this and the claim button alone.
    m_ObjYours->SetActive(isOver && hasAmount);
    m_TextClose->SetText(TDLanguageTable::Get(hasAmount ? "LevelAward_button" : "Continue"));
}

// --- closing ---

void RewardCashPanel::CloseThis() {
    // The exchange returns the old value, so a second press ends here and neither the flight nor
    // the timer starts twice.
    if (std::exchange(m_IsClosing, true)) return;
    ShowButtons();
    if (m_CurRewardNumFormServer <= 0) return Leave();
    // The fifteenth note starts after 14 pauses of 0.05 s, at about 0.7 s, and flies for 0.5 s, so
    // it lands at about 1.2 s. More notes or longer pauses need a longer wait.
    constexpr float kSeconds = 1.5f; // until the last note has arrived
    FlyCash2();
    Tovin::Timer::S->Post2Scale(Bind<&RewardCashPanel::OnCashHasFlown>(this), kSeconds);
}

Engine::Routine RewardCashPanel::DoCashFly() {
    constexpr int kPieces = 15;
    for (int i = 0; i < kPieces; ++i) {
        FlyPiece();
        co_await Engine::Seconds(0.05);
    }
}

// Tries the level's own counter, then an object named "CashoutBtn". If neither exists, the notes
// end where they started.
Engine::Vec3 RewardCashPanel::CashCounter() const {
    const Ref<PlayingPanel> level = UIMgr::S->FindPanel<PlayingPanel>(UIID::PlayingPanel);
    Ref<SceneObject> target = level ? level->flyCashTrans : nullptr;
    if (!target) target = Engine::FindObject("CashoutBtn");
    return (target ? target : m_FlyCashSpawn)->Position();
}

// The copies show the currency's icon because OnPanelOpen has set it on the template. Destroying a
// copy is up to the caller.
Ref<SceneObject> RewardCashPanel::SpawnPiece() const {
    const Ref<SceneObject> piece = Engine::Instantiate(Ref<SceneObject>(&m_CashFly->Node()), m_ToastRoot);
    piece->SetActive(true);
    piece->SetPosition(m_FlyCashSpawn->Position());
    return piece;
}

void RewardCashPanel::FlyPiece() {
    const Ref<SceneObject> piece = SpawnPiece();
    piece->SetLocalScale(1);
    // Growing and shrinking take 0.25 s each, just as long as the move below, which destroys the
    // note at its end.
    Tweens::Sequence()
        .Append(Tweens::Scale(piece, 1.7f, 0.25f).SetEase(Ease::InOutQuad))
        .Append(Tweens::Scale(piece, 1, 0.25f).SetEase(Ease::InOutQuad));
    Tweens::Move(piece, CashCounter(), 0.5f).SetEase(Ease::InOutQuad).OnComplete([piece] {
        Engine::Destroy(piece);
    });
}

void RewardCashPanel::FlyCash() {
    constexpr int kPieces = 40;
    for (int i = 0; i < kPieces; ++i) DoFly();
}

void RewardCashPanel::DoFly() {
    using Engine::Random;
    constexpr float kRadius = 220;
    const Ref<SceneObject> piece = SpawnPiece();
    piece->SetLocalScale(0);
    Tweens::Scale(piece, 1, 0.3f).SetEase(Ease::OutBack);
    // Keeps the spawn's height but starts from the middle: at a local y of 100, a note goes to a
    // place within 220 of (0, 100).
    const Engine::Vec3 aside = Engine::Vec3(0, piece->LocalPosition().y, 0) + SomewhereWithin(kRadius);
    // The parts add up to between 1.3 and 2 seconds, so the notes arrive one by one. That can
    // exceed the wait in CloseThis, which is measured for FlyCash2.
    Tweens::Sequence()
        .Append(Tweens::LocalMove(piece, aside, Random::Range(0.4f, 0.5f)).SetEase(Ease::OutSine))
        .Append(Tweens::Move(piece, CashCounter(), Random::Range(0.5f, 1.0f))
                    .SetEase(Ease::OutQuart)
                    .SetDelay(Random::Range(0.1f, 0.2f)))
        .Append(Tweens::Scale(piece, 0, 0.3f))
        .OnComplete([piece] { Engine::Destroy(piece); });
}

void RewardCashPanel::OnPanelHideComplete() {
    CashPopup::OnPanelHideComplete();
    if (cashType == RewardCashType::Level) UIMgr::S->OpenPanel(UIID::GameSuccessPanel);
}

void RewardCashPanel::OnClose() {
    Tovin::Timer::S->Cancel(m_Patience);
    // The cancelled timer can't tell the player any more that an answer is still due, so it is
    // told here.
    if (!m_IsServerRespond || m_Doubling == Doubling::Asked) UIMgrExtend::ShowMessage("Cash_no_answer");
    if (cashType == RewardCashType::Level) Engine::Settings::SetInt(kHasBeenOpen, 1);
    else Tovin::CustomExtensions::PlayInterAd("Box", {}, "Inter0", "MainInter");
}

} // namespace Corvanta::Game
