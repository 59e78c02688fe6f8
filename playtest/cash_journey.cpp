/*
 * Plays the game from the first screen to a paid sum, by feeding touches and text into the input
 * and stepping frames on a clock driven by hand. Guest's constructor prepares the engine, Go walks
 * the journey and the destructor shuts everything down. Each tap waits for its panel, and each
 * wait comes down to Step, which alone moves the clock by a frame. Whatever doesn't show up in
 * time ends the journey as an exception that leaves Play.
 */
#include "playtest/cash_journey.h"

#include <cstdio>
#include <filesystem>
#include <functional>
#include <set>
#include <stdexcept>

#include "app/data_folder.h"
#include "cash/ui/hud/piggy_bank_state.h"
#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/base/background.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/frame_loop.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "engine/ui/button.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "outside/ads/simulated_ad.h"
#include "outside/cash/cash_service.h"
#include "playtest/player.h"
#include "tests/support/known_guides.h"

using namespace Corvanta::Game;
using Engine::Input;
using Match3Engine::LevelStateID;
using Tovin::AnyUIID;
using Tovin::Ref;
using Tovin::SceneObject;
using Tovin::SDKUI;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// 2026-01-05 10:00.
constexpr int64_t kFirstDay = 639'032'040'000'000'000;
// Game time per step, in seconds. Real time plays no part, so a slow machine sees the same frames
// as a fast one.
constexpr double kFrame = 1.0 / 60;

// Holds the engine's global state for one journey. The data folder is a member, so it is destroyed
// only after the destructor's body has shut the frame loop down.
class Guest {
public:
    explicit Guest(const CashJourney& journey) : m_Journey(journey), m_Data("") {
        // Clock, data folder and seed are set before the run begins and the first scene loads, so
        // that the game starts from the same state each time.
        Engine::Clock::DriveByHand(kFirstDay);
        Engine::Application::SetDataFolder(m_Data.Path());
        Engine::Application::SetSeed(1);
        Engine::Application::BeginRun();
        Engine::Console::SetPrinting(false);
        // Printing is off, so errors and exceptions reach stderr only through this subscription.
        // They are shown but don't stop the journey.
        m_Subscription = Engine::Console::Subscribe([](Engine::Console::Kind kind, const std::string& text) {
            if (kind == Engine::Console::Kind::Error || kind == Engine::Console::Kind::Exception)
                std::fprintf(stderr, "%s\n", text.c_str());
        });
        // Without a folder for pictures no window is opened at all.
        if (!journey.pictures.empty()) {
            std::filesystem::create_directories(journey.pictures);
            Engine::Window::OpenOffscreen(journey.size);
        }
        Outside::CashService::SetCountry(journey.country);
        // Lessons only allow the move that they teach.
        for (int level = 1; level <= kLevels; ++level)
            Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(level), 1);
        // Comes before the scene is loaded, like the lesson keys above, so that the game finds
        // them set from its first frame.
        KnowTheWay();
        Engine::Scenes::Load("First");
    }
    // Runs also when Go throws. The console is left after the shutdown, so errors raised while
    // shutting down are still printed.
    ~Guest() {
        Engine::FrameLoop::ShutDown();
        Engine::Console::Unsubscribe(m_Subscription);
        Engine::Window::Close();
    }

    // The loop begins and ends at the start panel of a level: Play opens it for level 1, and
    // Confirm opens the next one after each win. After level 5 it is therefore the panel of level
    // 6 that has to be closed before the home screen can be used.
    void Go() {
        Await(UIID::MainGamePanel);
        Wait(2);
        Take("home");
        Tap(UIID::MainGamePanel, "Buttons/Play/Button");
        for (int level = 1; level <= kLevels; ++level) {
            WinLevel();
            CollectReward(level);
            Await(UIID::GameSuccessPanel);
            Wait(2);
            if (level == 1) Take("won");
            Tap(UIID::GameSuccessPanel, "Body/Window/Confirm");
            Await(UIID::LevelStartPanel);
        }
        Tap(UIID::LevelStartPanel, "Window/Close");
        Wait(1);
        Take("home-after-five-levels");
        EmptyPiggyBank();
        LookAtDiamonds();
        CashOut();
        std::printf("%s: paid\n", m_Journey.country.c_str());
    }

private:
    static constexpr int kLevels = 5;

    // --- levels ---

    void WinLevel() {
        Await(UIID::LevelStartPanel);
        Wait(1);
        Tap(UIID::LevelStartPanel, "Window/Start");
        Player player;
        // Asked anew each time, because there is no level manager until the level has been set up;
        // until then the state counts as None.
        const auto state = [] {
            const auto level = LevelMgrExtend::S->GetLevelmanager();
            return level ? level->GetCurState() : LevelStateID::None;
        };
        Until("a level to play", [&] { return state() == LevelStateID::Playing; });
        Wait(2);
        Take("level");
        // The condition does the playing too: Until calls it once per frame, and it makes moves
        // only while the level is in play. A lost level throws at once instead of using up the
        // patience.
        Until("a won level", [&] {
            if (state() == LevelStateID::Failed) throw std::runtime_error("A level was lost");
            if (state() == LevelStateID::Playing) player.Play();
            return state() == LevelStateID::Win;
        });
    }

    // Given to Tap as its pause in place of the longer kPause, so that the picture after it
    // catches the notes in flight.
    static constexpr double kNotes = 0.4; // until some of them fly

    // The first reward is doubled for nothing, the third one for a video.
    void CollectReward(int level) {
        Await(UIID::RewardCashPanel);
        Wait(0.4);
        Take("reward-on-its-way");
        Wait(2.1);
        const std::string number = std::to_string(level);
        Take("reward-" + number);
        if (level == 1 || level == 3) {
            const double before = Cash();
            Tap(UIID::RewardCashPanel, "Window/Claim");
            // The cash from before the tap is the measure, so the wait ends only when the sum has
            // really grown. A video that opens meanwhile is watched and closed by Until itself.
            Until("a doubled reward", [&] { return Cash() > before; });
            Wait(1.5);
            Take("reward-" + number + "-doubled");
            // The same button is tapped twice: first to double the reward, then to take it.
            Tap(UIID::RewardCashPanel, "Window/Claim", kNotes);
        } else {
            Tap(UIID::RewardCashPanel, "Window/Leave", kNotes);
        }
        Take("reward-flies");
        Wait(0.6);
    }

    // --- the next day ---

    void EmptyPiggyBank() {
        Tap(UIID::MainGamePanel, "BtnPiggyBank/Card");
        Wait(1.5);
        Take("piggy-bank-today");
        Tap(UIID::PiggyBankPanel, "Window/Close");
        Wait(1);
        // The clock leaps a whole day, 86400 seconds, without a frame in between. The game notices
        // only in the steps of the wait that follows.
        Engine::Clock::Advance(24 * 60 * 60);
        Until("a full piggy bank", PiggyBankState::CanBeEmptied);
        Tap(UIID::MainGamePanel, "BtnPiggyBank/Card");
        Wait(1.5);
        Take("piggy-bank-tomorrow");
        const int before = Diamonds();
        Tap(UIID::PiggyBankPanel, "Window/Claim");
        Until("diamonds from the piggy bank", [&] { return Diamonds() > before; });
        Wait(0.5);
        Take("diamonds-fly");
        Wait(3);
        Take("home-next-day");
    }

    void LookAtDiamonds() {
        Tap(UIID::MainGamePanel, "BtnDiamond/Card");
        Wait(1);
        Take("diamonds");
        Tap(UIID::RewardDiamondPanel, "Window/Claim");
        Wait(1);
        Take("cash-out-diamonds");
        // This claim is expected to leave the panel open: the tap on Close below would otherwise
        // wait for it in vain and throw.
        Tap(UIID::SmallPaymentPanel, "Window/Claim");
        Take("cash-out-too-early");
        Tap(UIID::SmallPaymentPanel, "Window/Close");
        Wait(1);
    }

    // --- the money ---

    void CashOut() {
        Tap(UIID::MainGamePanel, "CashoutBtn/Card");
        Wait(1);
        Take("cash-out");
        // Read before the claim, since the payment is recognised by the cash falling below it.
        const double before = Cash();
        Tap(UIID::SmallPaymentPanel, "Window/Claim");
        Await(UIID::ReviewPanel);
        Wait(1);
        Tap(UIID::ReviewPanel, "Window/Stars/Star2");
        Take("stars");
        Tap(UIID::ReviewPanel, "Window/Sure");
        // Brazil links a wallet and fills in no form, Indonesia picks a wallet and then gives a
        // phone number, and any other country gets the form with a mail address.
        if (m_Journey.country == "BR") LinkWallet();
        else if (m_Journey.country == "ID") {
            Await(UIID::GuideStoreLinkPanel);
            Wait(1);
            Take("wallets");
            Tap(UIID::GuideStoreLinkPanel, "Window/Sure");
            FillIn(SDKUI::CashoutPanelDanaOvo, {"Window/Phone", "Window/PhoneAgain"}, "0812-345-678");
        } else {
            FillIn(SDKUI::CashoutPanelPaypal, {"Window/Address", "Window/AddressAgain"},
                   "monkey@example.com");
        }
        Until("the money", [&] { return Cash() < before; });
        Wait(1.5);
        Take("paid");
        const bool hasForm = m_Journey.country != "BR";
        // Where there is a form, success is shown inside that same panel; without one it has a
        // panel of its own. The path to its Back button is the same in all three.
        const AnyUIID panel = !hasForm                    ? SDKUI::CashOutAccoutSuccessPanel
                              : m_Journey.country == "ID" ? SDKUI::CashoutPanelDanaOvo
                                                          : SDKUI::CashoutPanelPaypal;
        Tap(panel, "Success/Window/Back");
        Wait(1);
        Take("cash-out-after");
        Tap(UIID::SmallPaymentPanel, "Window/Close");
        Wait(1);
        Take("home-at-the-end");
    }

    // The wallet page is confirmed first, and then the panel beneath it, which is why Sure is
    // tapped on two panels.
    void LinkWallet() {
        Await(UIID::GuideStoreLinkPanel);
        Wait(1);
        Take("wallets");
        Tap(UIID::GuideStoreLinkPanel, "Window/Wallet");
        Await(SDKUI::WalletPagePanel);
        Wait(1);
        Take("wallet-page");
        Tap(SDKUI::WalletPagePanel, "Window/Sure");
        Wait(2);
        Tap(UIID::GuideStoreLinkPanel, "Window/Sure");
    }

    void FillIn(AnyUIID form, const std::vector<const char*>& fields, const std::string& account) {
        Await(form);
        Wait(1);
        Take("form");
        // Sent empty on purpose, for a picture of the refusal; the form has to stay open for the
        // fields to be filled in.
        Tap(form, "Window/Send");
        Take("form-refused");
        if (m_Journey.country == "ID") {
            Tap(form, "Window/Channels/Ovo");
            Take("form-with-a-name");
            // Ovo is chosen only for its picture. Dana is tapped last, so it is the channel chosen
            // when the form is sent.
            Tap(form, "Window/Channels/Dana");
        }
        // The tap puts the field in focus before the text is fed. Both fields get the same
        // account, as the second repeats the first.
        for (const char* field : fields) {
            Tap(form, field);
            Input::FeedText(account);
            Wait(0.2);
        }
        Take("form-filled-in");
        Tap(form, "Window/Send");
    }

    static double Cash() { return GameDataMgr::S->GetPlayerInfoData().sumPlayerCash; }
    static int Diamonds() { return GameDataMgr::S->GetPlayerInfoData().sumDiamondNum; }

    // --- hands and eyes ---

    void Step() {
        // Work in other threads is finished before each frame, so that its results arrive in the
        // same frame on every run.
        Engine::BackgroundWork::WaitForAll();
        Engine::Clock::Advance(kFrame);
        Engine::FrameLoop::Step();
    }
    void Wait(double seconds) {
        // Rounds up to whole frames: 0.08 seconds takes five, as four last only 0.067.
        for (double passed = 0; passed < seconds; passed += kFrame) Step();
    }

    void Until(const std::string& what, const std::function<bool()>& isSo) {
        constexpr double kPatience = 300;
        // The condition is checked before the first step, so one that already holds costs no time.
        // Patience is 300 seconds of game time, 18000 steps; the time spent on an ad isn't
        // counted.
        for (double passed = 0; !isSo(); passed += kFrame) {
            if (passed > kPatience) {
                // Taken before the throw, so that the last picture shows where the journey got
                // stuck.
                Take("the-end");
                throw std::runtime_error("There is not " + what);
            }
            LeaveAd();
            Step();
        }
    }
    void Await(AnyUIID panel) {
        Until("the panel " + std::to_string(static_cast<int>(panel)), [&] {
            // A panel may not exist yet, or exist without having opened; both count as not there.
            const auto found = UIMgr::S->FindPanel(panel);
            return found && found->hasOpen();
        });
    }

    // Watched to its end.
    void LeaveAd() {
        const auto ad = Engine::FindComponent<Outside::SimulatedAd>();
        if (!ad) return;
        Wait(8);
        // Asked again, as the ad may have gone during the wait. TapOn is used because Tap would
        // call LeaveAd again and never come to an end.
        if (ad) TapOn(*ad->Node().Find("Canvas/Close"));
        Wait(1);
    }

    // The next tap may come too soon for the game.
    static constexpr double kPause = 0.6;

    void Tap(AnyUIID panel, const char* path, double pause = kPause) {
        Await(panel);
        // Await returns at once for an open panel, without a look for ads, so one lying over the
        // panel is closed here.
        LeaveAd();
        const Ref<SceneObject> part = UIMgr::S->FindPanel(panel)->Node().Find(path);
        if (!part || !part->IsActive()) throw std::runtime_error(std::string("There is no ") + path);
        const auto control = part->Get<Engine::Control>();
        // A part that is no control is tapped without waiting; a control must first accept input.
        Until(std::string("an answer from ") + path, [&] { return !control || control->IsInteractable(); });
        TapOn(*part, pause);
    }
    void TapOn(const SceneObject& part, double pause = kPause) {
        // The centre of the part is turned into a place on the screen by the camera of its own
        // canvas, and the finger rests there for a few frames before it lifts.
        const auto camera = part.GetInParents<Engine::Canvas>()->GetCamera();
        const Engine::Vec2 place = ToScreen(*part.Rect(), part.Rect()->LocalRect().Center(), camera);
        Input::Feed(Engine::Touch::Phase::Began, place);
        Wait(0.08);
        Input::Feed(Engine::Touch::Phase::Ended, place);
        Wait(pause);
    }

    void Take(const std::string& name) {
        // A name is pictured only once, so "level" shows the first level alone. It is inserted
        // before the count is read, and numbers start at 1: "01-home.png". Without a folder this
        // returns before the wait, so such a run has slightly fewer frames.
        if (m_Journey.pictures.empty() || !m_Taken.insert(name).second) return;
        char number[8];
        std::snprintf(number, sizeof number, "%02zu-", m_Taken.size());
        Engine::Renderer::SaveScreenshot(m_Journey.pictures + "/" + number + name + ".png");
        Wait(0.05);
    }

    const CashJourney m_Journey;
    const DataFolder m_Data;
    int m_Subscription = 0;
    std::set<std::string> m_Taken;
};

} // namespace

// The temporary Guest lives until Go has returned or thrown, and is then shut down in either case.
void Play(const CashJourney& journey) { Guest(journey).Go(); }
