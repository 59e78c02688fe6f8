/*
 * Runs the whole game and drives its level screen as a player would, then checks what the screen
 * shows. A test usually starts the game, enters a level through the fixture's helpers, and
 * provokes something by destroying pieces, tapping, or sending board events straight to the panel.
 * Time moves when a test calls Play or Step, so a check made right after an event sees what
 * happened at once, and one after Play sees what took time. The helpers read the screen back as
 * short strings and numbers. The managers are reached through global instances, so the order of
 * calls matters: the game has to be started before a level is entered, and the panel has to be
 * open before its parts are looked up.
 */
#include "game/ui/playing/playing_panel.h"

#include "engine/assets/assets.h"
#include "engine/audio/mixer.h"
#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/base/console.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/raycaster.h"
#include "framework/core/platform/services_above.h"
#include "framework/resources/audio/audio_mgr.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/play/difficulty_adjust_data.h"
#include "match3/play/event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "match3/play/targets/target_data.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using namespace Match3Engine;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

namespace {

// The fixture keeps no fields: its helpers are static and look up the current panel and board at
// the moment of the call. That is why they still work after a level is restarted or the game is
// started anew within one test, while a Node or Item kept by a test belongs to the screen it came
// from.
class PlayingPanelTest : public WholeGameTest {
protected:
    using Node = Tovin::Ref<Tovin::SceneObject>;
    using Item = Tovin::Ref<ElementItemController>;

    // Also serves to restart: called during a level, it starts the given one over the running one.
    // The assertion at the end leaves this function but not the test that called it.
    static void Enter(int level) {
        GameDataMgr::S->GetLevelInfoData().currentLevel = level;
        // Has to be set before StartLevel, or the lesson of that level could hold the board when
        // the test begins to act.
        Engine::Settings::SetInt(Match3Engine::Match3TutorialPanel::GetGuideKeyByLevel(level),
                                 1); // no lesson
        GameplayMgr::S->StartLevel();
        // Seven seconds for the level to open and its pieces to settle; the next line checks that
        // play has really begun.
        Play(7);
        ASSERT_TRUE(Match3EngineMgr::S->Match3LevelMgr()->IsLevelPlaying());
    }
    // For the first level of a run. A test that has to do something between the start and the
    // level, such as choosing a prop, calls StartAndGoHome and Enter itself.
    static void StartIn(int level) {
        KnowTheWay();
        StartAndGoHome();
        Enter(level);
    }

    // Empty when the panel is closed, which some tests check for. Part and the readers built on it
    // go through this without asking, so they need the panel open.
    static Tovin::Ref<PlayingPanel> Hud() { return UIMgr::S->FindPanel<PlayingPanel>(UIID::PlayingPanel); }
    static Node Part(const std::string& path) { return Hud()->Node().Find(path); }
    static std::string TextOf(const std::string& path) { return Part(path)->Get<Engine::Text>()->GetText(); }
    static std::string Moves() { return TextOf("Top/Moves/Disc/Count"); }
    // Writes the target slots as one string, so that a single comparison covers names, numbers and
    // check marks. A slot with 12 to go reads "TargetUI1:12 ", and one that is done, with its
    // number off and its check mark on, reads "TargetUI1:-ok ".
    static std::string Slots() {
        std::string shown;
        for (Tovin::SceneObject* const slot : Part("Top/Targets")->Children()) {
            // A slot that was destroyed may still be listed among the children, for instance after
            // a restart, and would show up twice.
            if (slot->IsGone()) continue;
            const auto number = slot->Find("TargetUIText")->Get<Engine::Text>();
            shown += slot->Name() + ":" + (number->IsEnabled() ? number->GetText() : "-") +
                     (slot->Find("Check")->IsActive() ? "ok " : " ");
        }
        return shown;
    }
    // What Slots says when so many of the first target are done.
    static std::string Wanted(int done = 0) {
        std::string wanted;
        int slot = 0;
        for (const auto& target : Match3EngineMgr::S->Match3LevelMgr()->GetTargetList()) {
            wanted +=
                "TargetUI" + std::to_string(++slot) + ":" + std::to_string(target.targetCount - done) + " ";
            // Just the first target is lowered; the others are expected at their full count. With
            // targets of 20 and 15, Wanted(3) gives "TargetUI1:17 TargetUI2:15 ".
            done = 0;
        }
        return wanted;
    }
    static float Gauge() {
        return Part("Bottom/PowerUmbrella/Gauge/Fill")->Get<Engine::Image>()->FillAmount();
    }

    // Takes the first plain pieces of that colour in the order of the board's list. If there are
    // too few, the test is marked as failed, but the shorter list is still returned.
    static std::vector<Item> Pieces(int color, size_t count) {
        std::vector<Item> found;
        for (const Item& item : Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList()) {
            if (found.size() < count && item->GetElementSubType() == ElementSubType::Item_Normal &&
                item->GetSubId() == color)
                found.push_back(item);
        }
        EXPECT_EQ(found.size(), count);
        return found;
    }
    // Destroys pieces directly, without a move or a match. The reason decides how much energy they
    // are worth to the gauge, and withLights whether real lights set out for it.
    static void Hit(const std::vector<Item>& pieces, DestroyReason reason, bool withLights = false) {
        for (const Item& piece : pieces)
            piece->DestroyItem({piece->GetSquareController(), 0, reason, withLights, false});
    }
    // So that much falls.
    static void RemoveLowestRows() {
        const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
        // Collected first and destroyed afterwards, since destroying pieces may change the list
        // that is being walked.
        std::vector<Item> lowest;
        for (const Item& item : board->GetItemList())
            if (item->IsNormalItem() && item->GetCoord().y >= board->GetMaxRows() - 2) lowest.push_back(item);
        Hit(lowest, DestroyReason::AutoColorMatch);
    }
    // Unlike RemoveLowestRows this goes by squares and through the destroy pipeline, so whatever
    // lies on the two bottom rows is hit, not just plain pieces. Rows count downwards: with nine
    // of them, those with y of 7 and 8 are taken.
    static void HitLowestRows() {
        const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
        std::vector<Tovin::Ref<Match3Engine::SquareController>> lowest;
        for (const auto& square : board->SquareArray())
            if (square->GetCoord().y >= board->GetMaxRows() - 2) lowest.push_back(square);
        Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(lowest, DestroyReason::Normal);
    }
    // Reports as many collected items as each target asks for, without touching the board. The
    // event wants some element as its source, and the first item of the board will do for that.
    static void FinishTargets() {
        const auto level = Match3EngineMgr::S->Match3LevelMgr();
        for (const TargetItemData& target : level->GetTargetList()) {
            const auto any = level->CurFieldBoard()->GetItemList().front().As<ElementController>();
            for (int i = 0; i < target.targetCount; ++i)
                EventSystem::S->Send(Match3EventID::OnSetItemNextType, target.elementSubType, target.subId,
                                     Tovin::Ref<Tovin::SceneObject>(), any);
        }
    }
    // Returns what happened in the next 15 seconds as words in the order of the events, so a test
    // can check that the umbrella came before the end of the level.
    static std::string WhatComesOfTheUmbrella() {
        // Shared with the handlers and not a plain local, because they stay registered after this
        // function has returned and an event may still reach them.
        const auto told = std::make_shared<std::string>();
        const auto tell = [&](Match3EventID event, const char* what) {
            EventSystem::S->Register(event, [=](int, Tovin::Args) { *told += what; });
        };
        tell(Match3EventID::OnLaunchUmbrellaEnd, "umbrella ");
        tell(Match3EventID::OnLevelFailed, "lost ");
        tell(Match3EventID::OnShowTargetFinishedPanel, "won ");
        Play(15);
        return *told;
    }
    // Warnings and errors meanwhile.
    template <class Act> static std::string ComplaintsOf(Act act) {
        std::string complaints;
        // Subscribed just while act runs. The handler writes to a local string, so it has to be
        // taken off before the function returns.
        const int subscription =
            Engine::Console::Subscribe([&](Engine::Console::Kind kind, const std::string& text) {
                if (kind != Engine::Console::Kind::Info) complaints += text + "\n";
            });
        act();
        Engine::Console::Unsubscribe(subscription);
        return complaints;
    }
    // Board pieces are seen by the main camera, while the panel has a camera of its own. Places
    // from both can be compared once they are in screen pixels.
    static Engine::Vec2 PlaceOf(const Item& piece) {
        return Engine::Vec2(Engine::Camera::Main()->WorldToScreen(piece->GetPosition()));
    }
    // Feeds a raw touch at a screen position, for things on the board that aren't nodes of the
    // panel. Press and release get a frame each, so that the game sees both.
    static void TapAt(Engine::Vec2 place) {
        for (const auto phase : {Engine::Touch::Phase::Began, Engine::Touch::Phase::Ended}) {
            Engine::Input::Feed(phase, place, 0);
            Step();
        }
    }
    // Of a square in the world, from 0 to 765.
    static float Light(Engine::Vec3 center, float size) {
        const auto onScreen = [&](float half) {
            return Engine::Vec2(Engine::Camera::Main()->WorldToScreen(center + Engine::Vec3(half, half, 0)));
        };
        // Two opposite corners of the square in pixels. It has to cover at least one pixel, or
        // there would be nothing to average.
        const Engine::Vector2Int min(onScreen(-size / 2)), max(onScreen(size / 2));
        const Engine::Pixels seen = Engine::Renderer::ReadScreen(min, max - min);
        float light = 0;
        // Adds up red, green and blue and skips the fourth byte of each pixel, its alpha. Dividing
        // by a quarter of the byte count gives the mean per pixel, so a white area comes to 3 *
        // 255 = 765.
        for (size_t i = 0; i < seen.rgba.size(); ++i)
            if (i % 4 != 3) light += seen.rgba[i];
        return light * 4 / static_cast<float>(seen.rgba.size());
    }
    // Pretends that one light has reached the gauge, so a test can step through arrivals without
    // waiting for the flight.
    static void Arrive() { EventSystem::S->Send(Match3EventID::OnItemEffectMoveToPowerUmbrellaFinished); }
};

// Stands in for the analytics service and notes how levels ended, as words with a space after
// each. It writes into a string owned by the test, so it has to be uninstalled before that string
// goes.
class LevelEnds final : public Tovin::IDataAnalysis {
public:
    explicit LevelEnds(std::string& heard) : m_Heard(heard) {}
    void CustomEvent(const std::string&, const std::string&) override {}
    void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
        if (id == "LevelEnd") m_Heard += values.at("EndType").Get<std::string>() + " ";
    }

private:
    std::string& m_Heard;
};

} // namespace

// --- the power umbrella ---

// It has long come by then, and plain pieces lie around the middle of the board.
constexpr int kUmbrellaLevel = 29;

// The first light lifts the fill to a quarter, and the remaining three quarters are shared by 50
// units of energy, 0.015 for each. One unit makes 0.265, four make 0.31 and five make 0.325.
TEST_F(PlayingPanelTest, FillsTheGaugeWithWhatThePlayerClears) {
    StartIn(kUmbrellaLevel);
    EXPECT_EQ(Gauge(), 0);
    Hit(Pieces(1, 1), DestroyReason::AutoColorMatch);
    Arrive();
    EXPECT_FLOAT_EQ(Gauge(), 0.25f); // a light without energy
    Hit(Pieces(1, 1), DestroyReason::ManualColorMatch);
    Arrive();
    EXPECT_FLOAT_EQ(Gauge(), 0.265f);

    // Of four lights the first brings three pieces of energy, the second the last one.
    Hit(Pieces(3, 4), DestroyReason::SkillCrossClear, true);
    // The two arrivals above had no launched lights behind them, and they haven't pushed the count
    // below zero: four lights are counted as four.
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 4);
    for (const float expected : {0.31f, 0.325f, 0.325f}) {
        Arrive();
        EXPECT_FLOAT_EQ(Gauge(), expected);
    }
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 1);
    // Three of the four lights were already reported by hand. When the real ones land too, there
    // are more arrivals than launches.
    Play(1.5);
    // The real lights have landed as well; there are no fewer than none.
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 0);
}

TEST_F(PlayingPanelTest, PutsAnUmbrellaOnTheBoardWhenTheGaugeIsFull) {
    StartIn(kUmbrellaLevel);
    // Counts the umbrellas that have come to rest; one that is still landing isn't idle and
    // doesn't count.
    const auto umbrellas = [] {
        const auto items = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
        return std::count_if(items.begin(), items.end(), [](const Item& item) {
            return item->GetElementSubType() == ElementSubType::Item_Umbrella && item->IsIdle();
        });
    };
    // One short of the 50 that fill the gauge, so the umbrella has to stay away until the next
    // unit.
    Hud()->Umbrella()->UpdateFillPercent(49);
    Play(0.1);
    EXPECT_FALSE(Hud()->Umbrella()->IsShowingPowerUmbrella());
    Hud()->Umbrella()->UpdateFillPercent(1);
    EXPECT_EQ(Gauge(), 1);
    Play(0.1);
    EXPECT_TRUE(Hud()->Umbrella()->IsShowingPowerUmbrella());
    // The gauge is emptied when the umbrella leaves it, well before the umbrella is on the board.
    EXPECT_EQ(Gauge(), 0);
    EXPECT_EQ(umbrellas(), 0);
    Play(5);
    EXPECT_FALSE(Hud()->Umbrella()->IsShowingPowerUmbrella());
    EXPECT_EQ(umbrellas(), 1);
    EXPECT_FALSE(Part("FlyingUmbrella")->IsActive());
}

// Nothing falls while it flies, and pieces that hang in the air look like a crash.
TEST_F(PlayingPanelTest, LetsPiecesFallBeforeTheUmbrellaStarts) {
    StartIn(kUmbrellaLevel);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    // Two flights in one level: the second shows that the first has left nothing behind that would
    // spoil the waiting. Each begins with a hole at the bottom, so that pieces have to fall first.
    for (const bool isNext : {false, true}) {
        SCOPED_TRACE(isNext ? "next" : "first");
        if (isNext) HitLowestRows();
        else RemoveLowestRows();
        Hud()->Umbrella()->UpdateFillPercent(50);
        bool hasFlown = false;
        // Goes frame by frame, because one wrong frame is enough to fail. The cap of 900 frames
        // keeps an umbrella that never finishes from hanging the test.
        for (int frame = 0; frame < 60 * 15 && Hud()->Umbrella()->IsShowingPowerUmbrella(); ++frame) {
            Step();
            if (Gauge() == 1) continue; // it still waits
            hasFlown |= Part("FlyingUmbrella")->IsActive();
            EXPECT_FALSE(level->HaveAnyItemFalling());
            for (const auto& square : level->CurFieldBoard()->SquareArray())
                EXPECT_FALSE(square->GetNextSquareToFallInto()) << square->GetSquareName();
            // Nor does the player set anything off before it is in the air.
            const bool isOpen = Match3EngineMgr::S->GlobalStateMgr()->IsGlobalInputEnabled();
            // Input may be open only if the umbrella has been seen in the air; until then the
            // player has to be locked out.
            EXPECT_TRUE(hasFlown || !isOpen);
            if (isOpen) break; // it has arrived
        }
        EXPECT_TRUE(hasFlown);
        Play(3);
    }
}

TEST_F(PlayingPanelTest, SendsTheUmbrellaBeforeTheLevelIsLost) {
    StartIn(kUmbrellaLevel);
    const auto hand = Match3EngineMgr::S->Match3InputMgr();
    // Sets the number of moves left to one by adding the difference: with 20 left it adds -19.
    hand->AddExtraMoveCount(1 - hand->LeftMoveCount());
    RemoveLowestRows();
    Hud()->Umbrella()->UpdateFillPercent(50);
    // Spends the last move while the gauge is full and pieces are still falling, so the loss and
    // the waiting umbrella compete.
    hand->CountMove();
    EXPECT_EQ(WhatComesOfTheUmbrella(), "umbrella lost ");
}

TEST_F(PlayingPanelTest, SendsTheUmbrellaBeforeTheLevelIsWon) {
    StartIn(kUmbrellaLevel);
    RemoveLowestRows();
    Hud()->Umbrella()->UpdateFillPercent(50);
    // The targets are met while the umbrella still waits for the falling pieces, so winning has to
    // wait for it as well.
    FinishTargets();
    EXPECT_EQ(WhatComesOfTheUmbrella(), "umbrella won ");
}

// For who has tried in vain it lands beside another one, but never on a piece that is about to go.
TEST_F(PlayingPanelTest, LosesNoUmbrellaBesideAnother) {
    // Changes the loaded level data itself, so it has to happen before StartIn builds the level
    // from it.
    auto& help = *Engine::Assets::Load<LevelData>("LevelData/Level_" + std::to_string(kUmbrellaLevel))
                      ->difficultyAdjustData;
    help.isDifficultyAdjustEnabled = help.isTriggerDoubleUmbrellaStrategyEnabled = true;
    help.triggerDoubleUmbrellaStrategy.maxCountPerLevel = 1;
    help.triesBefore = 0;
    StartIn(kUmbrellaLevel);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    const auto first = level->GetSquare(4, 2);
    first->ItemController()->SetNextType(ElementSubType::Item_Umbrella);
    Play(1);
    ASSERT_TRUE(first->ItemController()->IsUmbrella());
    // Puts the neighbours of the first umbrella into clearing just before the second is due. If it
    // landed on one of them it would vanish with that piece, and the count below would be one
    // instead of two.
    for (const auto& neighbor : SquareUtil::GetAllNeighborSquares(first))
        neighbor->ItemController()->OnClear({neighbor, 0, DestroyReason::Normal});
    Hud()->Umbrella()->UpdateFillPercent(50);
    Play(6);
    int umbrellas = 0;
    for (const Item& item : level->CurFieldBoard()->GetItemList()) umbrellas += item->IsUmbrella();
    EXPECT_EQ(umbrellas, 2);
}

TEST_F(PlayingPanelTest, SoundsOnceWhenTheGaugeIsFull) {
    using Engine::Mixer;
    StartIn(kUmbrellaLevel);
    Tovin::AudioMgr::S->SetMusicEnable(false);
    // No frame passes in here, so the sound has to start within UpdateFillPercent itself.
    // Silencing the mixer at the end keeps one call's sound out of the next call's samples.
    const auto isHeardWith = [](float energy) {
        Mixer::SetHeard(true);
        Hud()->Umbrella()->UpdateFillPercent(energy);
        std::vector<int16_t> moment(Mixer::kRate / 5);
        Mixer::Mix(moment);
        Mixer::SetHeard(false); // silences it
        return std::ranges::any_of(moment, [](int16_t sample) { return sample != 0; });
    };
    EXPECT_FALSE(isHeardWith(49));
    EXPECT_TRUE(isHeardWith(1));
    // The gauge is still full, as no time has passed for the umbrella to leave. More energy must
    // not play the sound again.
    EXPECT_FALSE(isHeardWith(1)) << "a light that comes before the umbrella has left";
}

TEST_F(PlayingPanelTest, HomeHasMusicAgainWhenItIsSwitchedOnThere) {
    using Engine::Mixer;
    // Looks at the end of the stretch, after any fading. It takes two samples, since a single one
    // can be zero in the middle of music.
    const auto isHeard = [] {
        std::vector<int16_t> second(2 * Mixer::kRate); // in which what was stopped fades
        Mixer::Mix(second);
        return second.back() != 0 || second[second.size() - 1000] != 0;
    };
    Mixer::SetHeard(true);
    StartIn(9);
    EXPECT_TRUE(isHeard());
    // Switched off during the level, so that home opens in silence. Switching it on later then has
    // to start home's music and not just resume something already playing.
    Tovin::AudioMgr::S->SetMusicEnable(false);
    LevelMgrExtend::S->GoToHome();
    Play(1);
    EXPECT_FALSE(isHeard());
    Tovin::AudioMgr::S->SetMusicEnable(true);
    Play(0.1);
    EXPECT_TRUE(isHeard());
    Mixer::SetHeard(false);
}

TEST_F(PlayingPanelTest, LeavesNoUmbrellaBehindOnTheHomeScreen) {
    StartIn(kUmbrellaLevel);
    // Fetched while the panel is open, because Part can't find it after going home. The last check
    // asks for the object's own switch, so a hidden parent doesn't pass for a hidden umbrella.
    const Node umbrella = Part("FlyingUmbrella");
    Hud()->Umbrella()->UpdateFillPercent(50);
    Play(0.1);
    ASSERT_TRUE(Hud()->Umbrella()->IsShowingPowerUmbrella());
    LevelMgrExtend::S->GoToHome();
    Play(1);
    EXPECT_FALSE(umbrella->IsActiveSelf());
}

TEST_F(PlayingPanelTest, FillsTheGaugeWithoutLightsForTheBot) {
    StartIn(kUmbrellaLevel);
    // In this mode the energy counts at once: no arrival is sent, yet four pieces give 0.25 + 4 *
    // 0.015 = 0.31. No lights are launched although Hit asks for them.
    Match3EngineMgr::S->Match3LevelMgr()->SetPlayMode(PlayMode::AutoInstantly);
    Hit(Pieces(3, 4), DestroyReason::ManualInExplosion, true);
    EXPECT_FLOAT_EQ(Gauge(), 0.31f);
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 0);
}

TEST_F(PlayingPanelTest, KeepsTheGaugeShutUntilItsLevel) {
    const int itsLevel = DebutOf(BoostType::PowerUmbrellaInGame).level;
    // One level before the gauge opens, so the lock has to show the number of the next level and
    // neither lights nor arrivals may count.
    StartIn(itsLevel - 1);
    EXPECT_TRUE(Part("Bottom/PowerUmbrella/Lock")->IsActive());
    EXPECT_EQ(TextOf("Bottom/PowerUmbrella/Lock/Level"), "Level " + std::to_string(itsLevel));
    Hit(Pieces(2, 1), DestroyReason::ManualColorMatch, true);
    Arrive();
    EXPECT_EQ(Gauge(), 0);
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 0);
    // With the last target the player's next level is the gauge's own, but this one goes on.
    EventSystem::S->Send(Match3EventID::OnAllTargetFinished);
    Hit(Pieces(2, 1), DestroyReason::ManualColorMatch, true);
    EXPECT_EQ(Hud()->Umbrella()->LaunchItemLightEffectCount(), 0);
}

// --- targets ---

TEST_F(PlayingPanelTest, LowersATargetWhenItsPiecesArrive) {
    StartIn(6);
    EXPECT_EQ(Slots(), Wanted());
    // Three pieces leave the board, but the number waits for them to arrive. The events below
    // stand for arrivals: one without a colour and one of another colour change nothing, and the
    // right one takes off all three.
    Hit(Pieces(1, 3), DestroyReason::ManualColorMatch);
    Play(0.1);
    EXPECT_EQ(Slots(), Wanted()); // they are on their way
    EventSystem::S->Send(Match3EventID::OnItemMoveToTargetUIPosFinished, ElementSubType::Item_Normal);
    EventSystem::S->Send(Match3EventID::OnItemMoveToTargetUIPosFinished, ElementSubType::Item_Normal, 2);
    EXPECT_EQ(Slots(), Wanted()); // none of its own
    EventSystem::S->Send(Match3EventID::OnItemMoveToTargetUIPosFinished, ElementSubType::Item_Normal, 1);
    EXPECT_EQ(Slots(), Wanted(3)); // the first brings news of all three
    EXPECT_TRUE(Part("Top/Targets/TargetUI1/CollectionGlow")->IsActive());
    Play(3);
    // By now the real pieces have landed too, and none may be left lying on the panel.
    EXPECT_EQ(Part("Flights")->ChildCount(), 0);
}

// Boxes don't fly to their slot, so the number has to change within DestroyItem; no time passes
// between the boxes. The last one turns the slot from "1" to "-ok" while the second target stays
// at 25.
TEST_F(PlayingPanelTest, LowersOtherTargetsAtOnceAndChecksThemOff) {
    StartIn(12);
    EXPECT_EQ(Slots(), "TargetUI1:12 TargetUI2:25 ");
    const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    int left = 12;
    for (const auto& square : board->SquareArray()) {
        const auto box = square->GetElement(ElementType::Parasitism);
        if (!box || box->GetElementSubType() != ElementSubType::Parasitism_PaperBox) continue;
        box->DestroyItem({square, 0, DestroyReason::ManualInExplosion, false, false});
        --left;
        const std::string first = left > 0 ? std::to_string(left) : "-ok";
        EXPECT_EQ(Slots(), "TargetUI1:" + first + " TargetUI2:25 ");
    }
    EXPECT_EQ(left, 0);
}

TEST_F(PlayingPanelTest, BeginsAnewWhenTheLevelIsRestarted) {
    StartIn(30);
    EXPECT_EQ(Slots(), Wanted());
    const std::string moves = Moves();
    // Leaves as much as possible unfinished before the restart: lights in flight, an armed hammer,
    // the settings open and an umbrella on its way. The new level must take over none of it and
    // must not complain.
    Hit(Pieces(1, 2), DestroyReason::ManualColorMatch, true);
    Tap(*Part("Bottom/Boosters/ExplodeArea"));
    Tap(*Part("Settings/Button"));
    Hud()->Umbrella()->UpdateFillPercent(50);
    Play(0.3);
    EXPECT_EQ(ComplaintsOf([] { Enter(30); }), "");
    EXPECT_EQ(Slots(), Wanted());
    EXPECT_EQ(Moves(), moves);
    EXPECT_EQ(Gauge(), 0);
    EXPECT_FALSE(Hud()->Settings()->IsSettingBtnClick());
    EXPECT_FALSE(Hud()->Umbrella()->IsShowingPowerUmbrella());
    EXPECT_FALSE(Match3EngineMgr::S->SkillMgr()->IsUsingSkill());
    // And a tap arms the hammer, not the second one.
    Tap(*Part("Bottom/Boosters/ExplodeArea"));
    EXPECT_TRUE(Match3EngineMgr::S->SkillMgr()->IsUsingSkill());
}

// --- boosters ---

TEST_F(PlayingPanelTest, ArmsBoostersPutsThemAwayAndTakesThemWhenUsed) {
    const int levelOfHand = DebutOf(BoostType::FreeMove).level;
    // The level before FreeMove opens, so that one booster is locked while the others can be used.
    StartIn(levelOfHand - 1);
    const Node hammer = Part("Bottom/Boosters/ExplodeArea"), scissors = Part("Bottom/Boosters/CrossClear"),
               hand = Part("Bottom/Boosters/FreeMove");
    const auto armed = [] { return Match3EngineMgr::S->SkillMgr()->CurSkillType(); };
    const auto count = [](const Node& booster) {
        return booster->Find("Stock/Badge/Count")->Get<Engine::Text>()->GetText();
    };
    EXPECT_TRUE(hand->Find("Lock")->IsActive());
    EXPECT_FALSE(hand->Find("Picture")->IsActive());
    EXPECT_EQ(hand->Find("Lock/Level")->Get<Engine::Text>()->GetText(),
              "Level " + std::to_string(levelOfHand));
    // Calls the handler directly, so the booster itself has to refuse, not just something lying
    // over the button.
    hand->Get<Engine::Button>()->onClick();
    EXPECT_EQ(armed(), BoostType::None);

    // One armed skill keeps all buttons quiet.
    hammer->Get<Engine::Button>()->onClick();
    EXPECT_EQ(armed(), BoostType::ExplodeArea);
    scissors->Get<Engine::Button>()->onClick();
    hammer->Get<Engine::Button>()->onClick();
    EXPECT_EQ(armed(), BoostType::ExplodeArea);
    // A touch beside the board puts the booster away without using it up, which the full count
    // below confirms.
    EventSystem::S->Send(Match3EventID::OnTouchEmptyPlace, Engine::Vec3(5, 700, 0));
    EXPECT_EQ(armed(), BoostType::None);
    const std::string allScissors = std::to_string(DebutOf(BoostType::CrossClear).gift);
    int left = DebutOf(BoostType::ExplodeArea).gift;
    EXPECT_EQ(count(hammer), std::to_string(left));

    // The counter drops before the body runs, so inside it is what should remain after this use: a
    // gift of 3 gives 2, 1 and 0. The scissors' stock must stay as it was.
    while (left-- > 0) {
        hammer->Get<Engine::Button>()->onClick();
        EXPECT_TRUE(Match3EngineMgr::S->SkillMgr()->OnClickItem(Pieces(1, 1)[0]));
        EXPECT_EQ(count(hammer), std::to_string(left));
        EXPECT_EQ(count(scissors), allScissors);
        Play(4);
    }
    hammer->Get<Engine::Button>()->onClick();
    EXPECT_EQ(armed(), BoostType::None); // there is none left, but more for a video

    // A lost level must refuse boosters that are still in stock; the scissors haven't been used.
    Match3EngineMgr::S->Match3LevelMgr()->SetGameState(LevelStateID::Failed);
    scissors->Get<Engine::Button>()->onClick();
    EXPECT_EQ(armed(), BoostType::None);
}

TEST_F(PlayingPanelTest, HitsWithTheHammerAtOnce) {
    StartIn(30);
    Tap(*Part("Bottom/Boosters/ExplodeArea"));
    const auto skills = Match3EngineMgr::S->SkillMgr();
    ASSERT_EQ(skills->CurSkillType(), BoostType::ExplodeArea);
    EXPECT_TRUE(Shown(UIID::ChooseMaskPanel));
    // The skill has to be spent by the tap itself. The stock is read before more time passes, and
    // just the two panels get half a second to close.
    TapAt(PlaceOf(Pieces(1, 1)[0]));
    EXPECT_FALSE(skills->IsUsingSkill());
    EXPECT_EQ(Part("Bottom/Boosters/ExplodeArea/Stock/Badge/Count")->Get<Engine::Text>()->GetText(), "2");
    Play(0.5);
    for (const UIID mask : {UIID::ChooseMaskPanel, UIID::SkillUsePanel})
        EXPECT_FALSE(UIMgr::S->FindPanel(mask));
}

TEST_F(PlayingPanelTest, ClearsTheScreenWhenTheLevelIsDecided) {
    for (const auto decision : {LevelStateID::Prewin, LevelStateID::Failed}) {
        StartIn(30);
        Tap(*Part("Settings/Button"));
        Play(1);
        // The open settings have put one object under Blur, which has to be gone again once the
        // level is decided.
        ASSERT_EQ(Part("Blur")->ChildCount(), 1);
        Match3EngineMgr::S->SkillMgr()->OnSkillSelected(BoostType::ExplodeArea, Part("Bottom/Boosters"));
        Match3EngineMgr::S->Match3LevelMgr()->SetGameState(decision);
        Play(0.6);
        EXPECT_FALSE(Hud()->Settings()->IsSettingBtnClick());
        EXPECT_FALSE(Part("Settings/Quit")->IsActive());
        EXPECT_EQ(Part("Blur")->ChildCount(), 0);
        EXPECT_FALSE(UIMgr::S->FindPanel(UIID::SkillUsePanel));
        // A level can't be decided twice, so the second decision gets a game of its own.
        Kill();
        Engine::Application::BeginRun();
    }
}

// Measures the hint against its booster before and after the window grows from 1334 to 1600 pixels
// in height. The panel stays open throughout, so the hint has to move along and not just be placed
// well when it opens.
TEST_F(PlayingPanelTest, KeepsTheHintBesideItsBoosterInAnyWindow) {
    Engine::Window::OpenOffscreen({750, 1334});
    StartIn(30);
    const Node hammer = Part("Bottom/Boosters/ExplodeArea");
    Tap(*hammer);
    const auto distance = [&] {
        const auto hint = Shown(UIID::ChooseMaskPanel)->Node().Find("Hint");
        return hint->Position().y - hammer->Position().y;
    };
    Play(0.1);
    const float before = distance();
    Engine::Window::Close();
    Engine::Window::OpenOffscreen({750, 1600});
    // Gives the layout some frames to follow the new window before measuring again.
    Play(0.1);
    EXPECT_NEAR(distance(), before, 1);
    Engine::Window::Close();
}

TEST_F(PlayingPanelTest, DarkensAllButTheBoardForABooster) {
    // Light reads rendered pixels, so this test needs a window, even if it is a small one.
    Engine::Window::OpenOffscreen({375, 667});
    StartIn(14);
    const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    const Engine::Vec3 exit = board->GetSquare(4, 7)->GetPosition();
    // An arrow below the last cell shows where drinks leave; farther down there is only grass.
    const Engine::Vec3 arrow = exit - Engine::Vec3(0, 0.57f, 0), grass = exit - Engine::Vec3(0, 1.2f, 0);
    const float arrowBefore = Light(arrow, 0.2f), grassBefore = Light(grass, 0.2f);
    Tap(*Part("Bottom/Boosters/ExplodeArea"));
    Play(1);
    // Compared with the same spot before the tap, since arrow and grass differ in brightness
    // anyway. The arrow has to keep more than 80 percent of its light, and the grass has to fall
    // below 70.
    EXPECT_GT(Light(arrow, 0.2f), arrowBefore * 0.8f);
    EXPECT_LT(Light(grass, 0.2f), grassBefore * 0.7f);
    Engine::Window::Close();
}

TEST_F(PlayingPanelTest, LetsALessonFollowTheBoardIntoAnotherWindow) {
    Engine::Window::OpenOffscreen({375, 667});
    // StartIn can't be used here: Enter marks the lesson as already seen, and this test is about
    // the lesson.
    KnowTheWay();
    StartAndGoHome();
    GameDataMgr::S->GetLevelInfoData().currentLevel = 23;
    GameplayMgr::S->StartLevel();
    Play(7);
    ASSERT_TRUE(Match3EngineMgr::S->Match3LevelMgr()->IsLevelTutorial());
    const auto lightOf = [](int col, int row) {
        const auto square = Match3EngineMgr::S->Match3LevelMgr()->GetSquare(col, row);
        // A tiny patch near the corner of the cell, where the piece doesn't cover the background
        // and the shade can be measured.
        return Light(square->GetPosition() - Engine::Vec3(0.38f, 0.38f, 0), 0.05f); // beside the piece
    };
    for (const bool isLow : {false, true}) {
        if (isLow) {
            Engine::Window::Close();
            Engine::Window::OpenOffscreen({500, 450}); // where a level is shown smaller
            Play(0.1);
        }
        // The fish are shown, and nothing beside them.
        EXPECT_GT(lightOf(7, 3), 1.5f * lightOf(7, 2));
        EXPECT_GT(lightOf(1, 3), 1.5f * lightOf(1, 2));
    }
    Engine::Window::Close();
}

// --- moves ---

TEST_F(PlayingPanelTest, WarnsOfTheLastMovesAndCountsBoughtOnesUp) {
    StartIn(5);
    const auto input = Match3EngineMgr::S->Match3InputMgr();
    // Brings the count to the wanted number and then tells the panel, as adding moves is followed
    // by an event of its own here.
    const auto move = [&](int left) {
        input->AddExtraMoveCount(left - input->LeftMoveCount());
        EventSystem::S->Send(Match3EventID::OnMoveCountChanged, AddMoveCountType::Normal);
    };
    move(6);
    EXPECT_EQ(Moves(), "6");
    EXPECT_FALSE(Part("FewMoves")->IsActive());
    move(5);
    EXPECT_TRUE(Part("FewMoves")->IsActive());
    Play(1.5);
    move(4);
    // 2.1 seconds after the warning began but 0.6 after the second move. A warning started over by
    // that move would still be showing.
    Play(0.6); // the second one doesn't prolong the first
    EXPECT_FALSE(Part("FewMoves")->IsActive());

    input->AddExtraMoveCount(1);
    EventSystem::S->Send(Match3EventID::OnMoveCountChanged, AddMoveCountType::Buying);
    std::string seen;
    // Reads first and plays afterwards, so the first reading is from the instant of buying. The
    // number climbs from 1 to the 5 moves now left and then stays there.
    for (int i = 0; i < 6; ++i, Play(0.1)) seen += Moves();
    EXPECT_EQ(seen, "123455");

    // A move that is made meanwhile counts as well.
    EventSystem::S->Send(Match3EventID::OnMoveCountChanged, AddMoveCountType::Buying);
    // The number is still climbing towards 5 when the count falls to 4, so it has to end at the
    // new count and not at the one it set out for.
    Play(0.15);
    move(4);
    Play(1);
    EXPECT_EQ(Moves(), "4");
}

TEST_F(PlayingPanelTest, LeavesAtOnceBeforeTheFirstMoveAndAsksAfterIt) {
    std::string reports;
    // Installed before the start, so that the reports of this run go to the string from the
    // beginning.
    Tovin::ServicesAbove::Install(std::make_unique<LevelEnds>(reports));
    StartIn(5);
    const auto quit = [] {
        Tap(*Part("Settings/Button"));
        Play(0.6);
        Tap(*Part("Settings/Quit"));
    };
    // No move has been made, so the level is left without a question, and the end is reported
    // once.
    quit();
    EXPECT_EQ(reports, "manual_quit ");
    EXPECT_FALSE(Hud());
    EXPECT_TRUE(Shown(UIID::MainGamePanel));
    EXPECT_FALSE(LevelMgrExtend::S->IsPlayingMatch3());

    // Nothing of the old screen's going closes the next one.
    Enter(5);
    EXPECT_TRUE(Hud());
    EventSystem::S->Send(Match3EventID::OnFirstMove);
    quit();
    // After the first move the same taps leave the panel open, and nothing more is reported.
    EXPECT_TRUE(Hud());
    EXPECT_EQ(reports, "manual_quit ");
    // The service writes into a local string, so it is taken out before the test ends.
    Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
}

TEST_F(PlayingPanelTest, TakesPropsWithTheFirstMoveOfTheirOwnLevelOnly) {
    const auto left = [] {
        int count = 0;
        // The count comes back through the second argument, which starts at zero.
        GameDataMgr::S->GetPropsDbData().GetCountFromType(BoostType::Item_BigBomb, count);
        return count;
    };
    StartAndGoHome();
    PropMgr::S->OnPropSelected(BoostType::Item_BigBomb);
    Enter(30);
    EXPECT_EQ(PropMgr::S->LevelUsedPropList().size(), 1u);
    // The level is left before a move, so the chosen bomb isn't spent. The next level is entered
    // without choosing one, and its first move must not take the earlier choice.
    LevelMgrExtend::S->GoToHome();
    Enter(30);
    EventSystem::S->Send(Match3EventID::OnFirstMove);
    const int gift = DebutOf(BoostType::Item_BigBomb).gift;
    EXPECT_EQ(left(), gift);

    PropMgr::S->OnPropSelected(BoostType::Item_BigBomb);
    Enter(30);
    EventSystem::S->Send(Match3EventID::OnFirstMove);
    // This time the bomb was chosen for the very level in which the move is made, so exactly one
    // is gone.
    EXPECT_EQ(left(), gift - 1);
}

TEST_F(PlayingPanelTest, LetsATapSkipTheBonusShowOncePerLevel) {
    StartIn(5);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    level->SetGameState(LevelStateID::Prewin);
    EXPECT_TRUE(Part("Skip")->IsActive());
    EXPECT_FALSE(PlayingPanel::IsCanClickBtn());
    Tap(*Part("Board"));
    EXPECT_EQ(level->GetCurState(), LevelStateID::Win);
    EXPECT_FALSE(Part("Skip")->IsActive());
    // The same news arriving again, after the show has been skipped, must not bring the button
    // back.
    EventSystem::S->Send(Match3EventID::OnLevelPrewin);
    EXPECT_FALSE(Part("Skip")->IsActive());
}

TEST_F(PlayingPanelTest, TakesNoTapOnAWindowForASkip) {
    StartIn(5);
    // The settings window lies over the board, so the tap belongs to the window. Once it is
    // closed, the same tap has to skip.
    UIMgr::S->OpenTopPanel(UIID::SettingPanel);
    Play(1);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    level->SetGameState(LevelStateID::Prewin);
    Tap(*Part("Board"));
    EXPECT_EQ(level->GetCurState(), LevelStateID::Prewin);
    UIMgr::S->ClosePanelAsUIID(UIID::SettingPanel);
    Play(0.5);
    Tap(*Part("Board"));
    EXPECT_EQ(level->GetCurState(), LevelStateID::Win);
}

TEST_F(PlayingPanelTest, OffersNothingToSkipOnceTheLevelIsWon) {
    StartIn(5);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    level->SetGameState(LevelStateID::Prewin);
    ASSERT_TRUE(Part("Skip")->IsActive());
    level->SetGameState(LevelStateID::Win);
    EXPECT_FALSE(Part("Skip")->IsActive());
}

// The panel would hide it if it stayed among the pieces.
TEST_F(PlayingPanelTest, LetsACollectedDrinkFlyOverItsBars) {
    StartIn(13);
    // A copy of the list, so the iterator found below stays valid when the drink leaves the board.
    const auto items = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
    const auto drink =
        std::find_if(items.begin(), items.end(), [](const Item& i) { return i->IsCollectItem(); });
    ASSERT_NE(drink, items.end());
    const Engine::Vec2 start = PlaceOf(*drink);
    (*drink)->DestroyItem({});
    const auto flyer = Engine::FindObject("ItemAnim");
    ASSERT_TRUE(flyer);
    EXPECT_TRUE(flyer->IsInside(*Part("Flights")));
    const auto place = [&] { return Engine::ToScreen(flyer->Position(), UIMgr::S->uiRoot()->uiCamera()); };
    // The flying picture hangs in the panel and is seen by the panel's camera. It has to begin
    // within a pixel of where the board's camera showed the drink, or it would visibly jump.
    EXPECT_LT(glm::distance(place(), start), 1);
    Engine::Vec2 last = start;
    for (int i = 0; i < 200 && flyer; ++i) {
        // Read before each step, because the picture is gone after its last frame and has no
        // position then. What remains is the last place where it was seen, which has to be near
        // the slot.
        last = place();
        Step();
    }
    EXPECT_FALSE(flyer);
    const Node slot = Part("Top/Targets")->Child(0);
    EXPECT_LT(glm::distance(last, Engine::ToScreen(slot->Position(), UIMgr::S->uiRoot()->uiCamera())), 40);
}

TEST_F(PlayingPanelTest, LetsFingersReachTheBoardBelowWhatFlies) {
    StartIn(2);
    const Engine::Vec2 place =
        PlaceOf(Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList().front());
    // Hangs an effect under the given parent right where the finger would be and asks whether a
    // ray hits something there.
    const auto isCaughtIn = [&](const char* parent) {
        const auto fish =
            Engine::Instantiate(Engine::Assets::Load<Tovin::SceneObject>("Effect/Target/Ball"), Part(parent));
        fish->SetPosition(UIMgr::S->uiRoot()->uiCamera()->ScreenToWorld({place, 0}));
        std::vector<Engine::RaycastHit> hits;
        Engine::Raycaster::RaycastAll(place, hits);
        Engine::Destroy(fish);
        return !hits.empty();
    };
    // The counterpart: under Top the same effect does catch the finger, so the miss under Flights
    // comes from that parent and not from the effect.
    EXPECT_TRUE(isCaughtIn("Top"));
    EXPECT_FALSE(isCaughtIn("Flights"));
}

// --- around it ---

TEST_F(PlayingPanelTest, KeepsTheWholeBoardBetweenItsBarsInAnyWindow) {
    for (const Engine::Vector2Int window :
         {Engine::Vector2Int(375, 667), {750, 1334}, {1080, 2340}, {1600, 900}, {600, 800}}) {
        Engine::Window::OpenOffscreen(window);
        StartIn(30);
        const auto camera = Engine::Camera::Main();
        const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
        const Engine::Ref<Engine::Camera> panels = UIMgr::S->uiRoot()->uiCamera();
        // Corner 0 is the lower left one and corner 1 the upper left, so these give the lower edge
        // of the top bar and the upper edge of the bottom bar. Screen y grows upwards.
        const auto edge = [&](const char* bar, size_t corner) {
            return Engine::ToScreen(Part(bar)->Rect()->WorldCorners()[corner], panels).y;
        };
        // Positions are the middles of squares, so half a square is added to reach the outer
        // corners of the board.
        const float half = board->SquareSize().y / 2;
        const Engine::Vec3 first = board->GetSquare(0, 0)->GetPosition(),
                           last = board->GetSquare(8, 8)->GetPosition();
        const Engine::Vec3 top = camera->WorldToScreen(first + Engine::Vec3(-half, half, 0)),
                           bottom = camera->WorldToScreen(last + Engine::Vec3(half, -half, 0));
        EXPECT_LT(top.y, edge("Top", 0)) << window.x;
        EXPECT_GT(bottom.y, edge("Bottom", 1)) << window.x;
        EXPECT_GE(top.x, 0) << window.x;
        EXPECT_LE(bottom.x, Engine::Renderer::ScreenSize().x) << window.x;
        Kill();
        Engine::Window::Close();
        Engine::Application::BeginRun();
    }
}

TEST_F(PlayingPanelTest, SwitchesTheCashButtonsAtOnePaceHoweverOftenItIsTold) {
    StartIn(5);
    // These hooks are global and outlive the test, so they are kept here and put back at the end.
    const auto cash = GameServices::IsCashOutActive;
    const auto diamonds = GameServices::IsDiamondPaymentActive;
    const auto shown = [] {
        return std::string(Part("Cash")->IsActive() ? "cash" : "") +
               (Part("Diamonds")->IsActive() ? "diamonds" : "");
    };
    EXPECT_EQ(shown(), "");
    GameServices::IsCashOutActive = GameServices::IsDiamondPaymentActive = [] { return true; };
    // Told twice on purpose: a second timer beside the first would upset the alternation.
    for (int i = 0; i < 2; ++i) EventSystem::S->Send(Tovin::SDKEventID::OnIsControlChanged);
    std::string seen;
    for (int i = 0; i < 3; ++i) {
        // Read after 3.02, 6.04 and 9.06 seconds, a little past each third second, and the two
        // buttons have to take turns in these readings.
        Play(3.02);
        seen += shown() + " ";
    }
    EXPECT_EQ(seen, "cash diamonds cash ");
    GameServices::IsCashOutActive = cash;
    GameServices::IsDiamondPaymentActive = diamonds;
}

TEST_F(PlayingPanelTest, AnswersTheBoardUntilTheGameHasClosed) {
    StartIn(9);
    // Kept in a local, so it can still be asked after the game has closed.
    const auto shell = GameShell::S;
    EXPECT_EQ(shell->GetLevelId(), 9);
    EXPECT_EQ(shell->GetPassLevelCount(9), 1);
    EXPECT_TRUE(shell->IsPlayingPanelOpen());
    EXPECT_TRUE(shell->TargetAnimationParent());
    Hit(Pieces(3, 2), DestroyReason::ManualColorMatch, true);
    Hud()->Umbrella()->UpdateFillPercent(50);
    Play(0.2);
    // With lights and an umbrella on their way.
    EXPECT_EQ(ComplaintsOf([] { Close(); }), "");
    EXPECT_FALSE(shell->TargetAnimationParent());
    EXPECT_EQ(shell->LaunchItemLightEffectCount(), 0);
}
