/*
 * Checks when the boosters' effects act on the board and where a touch makes a sparkle. The
 * fixture starts a level and waits until it can be played. Use() hands EffectsMgr two actions that
 * write their names into `told`, and Hear() writes the keys of events there as well, so that one
 * string shows what happened and in which order. The last test goes the player's way instead, from
 * the booster's button to the piece that is hit.
 */
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "game/data/game_data_mgr.h"
#include "game/play/effects/effect_base.h"
#include "game/play/effects_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/support/whole_game.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;
using Match3Engine::Match3EventID;
using Tovin::EventSystem;

namespace {

class BoardEffects : public WholeGameTest {
public:
    // Public because the tests are classes derived from this one, and C++ doesn't let them name a
    // protected member as &BoardEffects::Hear.
    void Hear(int key, Tovin::Args) { told += std::to_string(key) + " "; }

protected:
    BoardEffects() {
        StartAndGoHome();
        GameplayMgr::S->StartLevel();
        Play(8);
    }
    // Needs a running level, so it has to be asked before going home.
    static Tovin::Ref<Match3Engine::SquareController> Cell() {
        return LevelMgrExtend::S->GetLevelmanager()->GetSquare(3, 3);
    }
    // Each action tells its number.
    void Use(BoostType booster) {
        std::vector<Tovin::Run<>> actions;
        for (const char* name : {"first ", "second "}) actions.push_back([this, name] { told += name; });
        EffectsMgr::S->PlayEffectByBoostType(Cell()->ItemController(), booster, std::move(actions));
    }
    static void Touch(Engine::Vec2 place) {
        Engine::Input::Feed(Engine::Touch::Phase::Began, place, 0);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place, 0);
        Step();
    }
    // Looks only at the roots of the scenes, and leaves out objects that are already gone but
    // still listed.
    static int Sparkles() {
        int count = 0;
        for (const Engine::Scene* scene : Engine::Scenes::All())
            for (const auto* object : scene->Roots())
                count += !object->IsGone() && object->Get<ClickEffect>();
        return count;
    }

    std::string told;
};

} // namespace

TEST_F(BoardEffects, HitWhenTheHammerComesDown) {
    for (int use = 0; use < 2; ++use) { // the second time with a used hammer
        told = "";
        Use(BoostType::ExplodeArea);
        // The hammer comes down between 1.15 and 1.2 seconds, and by then only the first action
        // has run.
        Play(1.15);
        EXPECT_EQ(told, "");
        Play(0.05);
        EXPECT_EQ(told, "first ");
        Play(1);
    }
    told = "";
    Use(BoostType::FreeMove);
    Play(2);
    EXPECT_EQ(told, "");
}

TEST_F(BoardEffects, CutTheRowBeforeTheColumn) {
    for (const auto id : {Match3EventID::OnStartUseCrossClearEffect, Match3EventID::OnEndUseCrossClearEffect})
        EventSystem::S->Register(id, Tovin::Bind<&BoardEffects::Hear>(this));
    Use(BoostType::CrossClear);
    // The start event is sent within the call itself, before a frame has passed. The end event,
    // 5051, comes after both actions.
    EXPECT_EQ(told, "5050 ");
    Play(0.8);
    EXPECT_EQ(told, "5050 first ");
    Play(1);
    EXPECT_EQ(told, "5050 first second 5051 ");
}

TEST_F(BoardEffects, SparkleWhereNoPieceIsTouched) {
    Touch(Engine::Vec2(Engine::Camera::Main()->WorldToScreen(Cell()->GetPosition())));
    EXPECT_EQ(Sparkles(), 0);
    Touch({5, 5});
    EXPECT_EQ(Sparkles(), 1);
    Play(1);
    EXPECT_EQ(Sparkles(), 0);

    // At home, where there is no board.
    const Engine::Vec2 place(Engine::Camera::Main()->WorldToScreen(Cell()->GetPosition()));
    LevelMgrExtend::S->GoToHome();
    Play(1);
    Touch(place);
    EXPECT_EQ(Sparkles(), 1);
}

TEST_F(BoardEffects, AreSetOffByTouch) {
    LevelMgrExtend::S->GoToHome();
    // Set at home, before StartLevel, so that the level starts with it.
    GameDataMgr::S->GetLevelInfoData().currentLevel = 40; // all boosters are unlocked there
    GameplayMgr::S->StartLevel();
    Play(8);
    PropsDbData& props = GameDataMgr::S->GetPropsDbData();
    props.TryGetItemFromType(BoostType::ExplodeArea)->count = 2;
    const auto& bar = Shown(Tovin::UIID::PlayingPanel)->Node();
    const auto armed = [] {
        return bool(Shown(Tovin::UIID::SkillUsePanel)) && bool(Shown(Tovin::UIID::ChooseMaskPanel));
    };
    const auto count = [&] { return props.TryGetItemFromType(BoostType::ExplodeArea)->count; };

    Tap(*bar.Find("Bottom/Boosters/ExplodeArea"));
    Play(0.7);
    EXPECT_TRUE(armed());
    Tap(*bar.Find("Settings/Button")); // lies in the dark, and only ends it
    Play(0.7);
    EXPECT_FALSE(armed());
    EXPECT_EQ(count(), 2);

    Tap(*bar.Find("Bottom/Boosters/ExplodeArea"));
    Play(0.7);
    const auto cell = LevelMgrExtend::S->GetLevelmanager()->GetSquare(4, 0); // without ice
    const auto piece = cell->ItemController();
    Touch(Engine::Vec2(Engine::Camera::Main()->WorldToScreen(cell->GetPosition())));
    // After half a second the booster is already paid for, 2 becoming 1, but the hammer is still
    // in the air and the piece is the same. At 2 seconds, well past the 1.2 it needs, the piece is
    // gone.
    Play(0.5);
    EXPECT_FALSE(armed());
    EXPECT_EQ(count(), 1);
    EXPECT_TRUE(cell->ItemController() == piece);
    Play(1.5);
    EXPECT_FALSE(cell->ItemController() == piece);
}
