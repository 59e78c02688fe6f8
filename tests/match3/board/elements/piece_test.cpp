/*
 * Follows single pieces and coverings through their lives on small boards: the fall, hits, the
 * turn into a bonus piece, reuse from the pool and the timed way back to rest. A test starts a
 * level with Play, acts on an element directly and then advances the game with Step or
 * StepSeconds. Timers are checked shortly before and shortly after they run out. Refs turn false
 * once their element is gone, and several tests rely on that.
 */
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/elements/element_body.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class PieceTest : public BoardTest {
protected:
    // The first piece of that colour, wherever it is by now.
    Item Colored(int color) {
        // Searches the item list and not the cells, so a piece in mid-fall is found too; null if
        // no piece has the colour.
        for (const Item& item : Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList())
            if (item->GetColor() == color) return item;
        return nullptr;
    }
    static DestroyItem Hit(DestroyReason reason = DestroyReason::Normal) { return {.reason = reason}; }
};

// --- falling ---

TEST_F(PieceTest, FallsFasterAndFasterAndLandsOnTheSpot) {
    Play({"1", "o", "o", "o", "o", "o", "o", "2"});
    const Item item = Colored(1);
    const float top = At({0, 0})->GetPosition().y;
    // step is the distance covered in the previous frame. Each frame must cover more than that,
    // but less than 0.01 more; the first may cover up to 0.11, as the fall begins with a start
    // speed.
    float last = top - item->GetPosition().y, step = 0;
    for (int frame = 0; frame < 30; ++frame) {
        Step();
        const float fallen = top - item->GetPosition().y;
        EXPECT_GT(fallen - last, step) << "no halt at the cells in between";
        EXPECT_LT(fallen - last, step + 0.01f + (frame == 0 ? 0.1f : 0)) << "nor a jump";
        step = fallen - last;
        last = fallen;
    }
    ASSERT_TRUE(Settle());
    EXPECT_EQ(ItemAt({0, 6}), item);
    EXPECT_EQ(item->GetPosition(), At({0, 6})->GetPosition() + ElementItemController::kRestingDepth);
}

TEST_F(PieceTest, FallsAsFastWithFewFrames) {
    double seconds[2];
    for (const int frames : {60, 15}) {
        Play({"1", "o", "o", "o", "o", "o", "o", "o", "o", "o", "2"});
        const Item item = Colored(1);
        int passed = 0;
        do {
            Step(1, 1.0 / frames);
            ++passed;
        } while (!item->IsIdle() && passed < 10 * frames);
        // The loop ends at the first rest, so a short halt in a cell on the way would leave the
        // piece above row 9 here.
        EXPECT_EQ(ItemAt({0, 9}), item) << "rests only at the end";
        seconds[frames == 15] = static_cast<double>(passed) / frames;
        Leave();
    }
    EXPECT_NEAR(seconds[1], seconds[0], 0.1);
}

TEST_F(PieceTest, HoldsInLineWithACellWhileFallingIsBlocked) {
    Play({"1", "o", "o", "o", "o", "o", "2"});
    const Item item = Colored(1);
    const auto state = Match3EngineMgr::S->GlobalStateMgr();
    const float top = At({0, 0})->GetPosition().y, height = 0.9f;
    StepSeconds(0.2);
    state->AddFallBlockLockCount(1);
    StepSeconds(0.5);
    const float held = item->GetPosition().y;
    // The remainder is the distance to the nearest whole number of cells, on either side: a fall
    // of 1.85 gives 0.05, and one of 1.75 gives -0.05.
    EXPECT_NEAR(std::remainder(top - held, height), 0, 0.1f);
    Step();
    EXPECT_FLOAT_EQ(item->GetPosition().y, held);

    state->AddFallBlockLockCount(-1);
    Step();
    EXPECT_NEAR(held - item->GetPosition().y, Match3Define::ITEM_FALL_START_SPEED / 60, 0.005f)
        << "from the start";
}

// --- hits ---

TEST_F(PieceTest, LosesALayerWithEachHit) {
    struct Case {
        const char* what;
        int hits;
        DestroyReason reason = DestroyReason::Normal;
    };
    // The first entry names Case so that the type of the list can be deduced; the others may then
    // be bare braces. The cover gets the reason of a match that makes a bonus piece.
    for (const Case& c : {Case{"tile:2", 2},
                          {"ice:2", 2},
                          {"chain", 1},
                          {"paper-box:3", 3},
                          {"cover", 1, DestroyReason::ManualBonusCombine}}) {
        Play({"12", "21"});
        const Element element = Put({0, 0}, c.what);
        for (int hit = 1; hit <= c.hits; ++hit) {
            // Asked before each hit, so nothing may leave early: a paper box of 3 is still there
            // at hits 1, 2 and 3, and gone after the third.
            EXPECT_EQ(element->GetSquareController(), At({0, 0})) << c.what << " at hit " << hit;
            element->OnClear(Hit(c.reason));
        }
        EXPECT_FALSE(element->GetSquareController()) << c.what;
        EXPECT_FALSE(element->GetElementView());
        // Cell and view are gone at once, but the ref is sure to be false only after another
        // frame.
        Step();
        EXPECT_FALSE(element) << "its memory serves others";
        Leave();
    }
}

// The event system gets plain functions bound at compile time, which can't capture anything, so
// they leave what they hear in these variables.
Match3Engine::ElementSubType s_Type;
int s_SubId;
bool s_StoodInCell;
void HearDestroyed(int, Tovin::Args args) {
    s_Type = args.Get<ElementSubType>(0);
    s_SubId = args.Get<int>(1);
    const auto element = args.Get<Engine::Ref<ElementController>>(3);
    // True only if the element still has its cell when the event comes, so that a listener can ask
    // where it stood.
    s_StoodInCell = args.Get<Engine::Ref<Engine::SceneObject>>(2) && element->GetSquareController() &&
                    args.Get<const DestroyItem*>(4)->reason == DestroyReason::ManualColorMatch;
}

TEST_F(PieceTest, IsDestroyedAfterAWhileAndTellsEverybody) {
    Play({"12", "21"});
    Tovin::EventSystem::S->Register(Match3EventID::OnElementDestroyed, Engine::Bind<&HearDestroyed>());
    s_Type = ElementSubType::None;
    const Item item = ItemAt({1, 0});
    item->OnClear(Hit(DestroyReason::ManualColorMatch));
    EXPECT_TRUE(item->IsDestroying());
    EXPECT_FALSE(item->IsActive()) << "an effect takes its place";
    // Neither a new state nor a lock can call off a destruction that has begun.
    item->SetState(ElementStateID::Idle);
    item->SetLocked(1);
    EXPECT_TRUE(item->IsDestroying()) << "for good";

    // The piece keeps its cell for between 0.25 and 0.35 seconds, and the event has come by the
    // time it is gone.
    StepSeconds(0.25);
    EXPECT_EQ(ItemAt({1, 0}), item);
    StepSeconds(0.1);
    EXPECT_FALSE(ItemAt({1, 0}));
    EXPECT_EQ(s_Type, ElementSubType::Item_Normal);
    EXPECT_EQ(s_SubId, 2);
    EXPECT_TRUE(s_StoodInCell);
}

int s_Changes;
void HearChange(int, Tovin::Args) { ++s_Changes; }

TEST_F(PieceTest, CountsOnceWhenItTurnsIntoAnother) {
    Play({"12", "21"});
    Tovin::EventSystem::S->Register(Match3EventID::OnSetItemNextType, Engine::Bind<&HearChange>());
    s_Changes = 0;
    // As two pieces of one colour in the same match both ask for it.
    for (int i = 0; i < 2; ++i) ItemAt({0, 0})->TurnInto(ElementSubType::Item_SmallBomb);
    EXPECT_EQ(s_Changes, 1);
    Step();
    EXPECT_EQ(Pieces()[0], "b2");
    ItemAt({0, 0})->TurnInto(ElementSubType::Item_BigBomb);
    EXPECT_EQ(s_Changes, 1) << "no coloured piece";
}

TEST_F(PieceTest, StaysInSightOnItsWayIntoABonusPiece) {
    Play({"12", "21"});
    // A colour match makes the piece inactive at once, as tested above; this reason keeps it
    // visible.
    ItemAt({0, 0})->OnClear(Hit(DestroyReason::ManualBonusCombine));
    EXPECT_TRUE(ItemAt({0, 0})->IsActive());
}

TEST_F(PieceTest, LeavesTheBoardWhenItStaysHidden) {
    Play({"12", "21"});
    const Item item = ItemAt({0, 0});
    item->HideBody();
    StepSeconds(2.9);
    EXPECT_EQ(ItemAt({0, 0}), item);
    StepSeconds(0.2);
    EXPECT_FALSE(ItemAt({0, 0}));
    EXPECT_FALSE(item);
}

// --- the next life of what shows it ---

TEST_F(PieceTest, LeavesNothingOfItselfToTheNextOne) {
    Play({"12", "21"});
    const Item item = ItemAt({0, 0});
    Engine::SceneObject& node = item->GetElementView()->Node();
    dynamic_cast<ElementSpriteBody&>(*item->GetElementView()->GetElementBody()).SetLightMaterial();
    item->SetSortingLayer(Match3Define::LAYER_ITEM_MASK);
    Engine::Tweens::Scale(&node, 3, 1).SetLoops(Engine::Tween::kEndless);
    Step(10);
    item->SetCombineLightEffect(Match3EffectMgr::S->SpawnCombinationEndLightEffect(item->GetPosition()));
    item->CombineLightEffect()->SetParent(&node);
    // Counted without the glow just attached, which mustn't be there in the next life.
    const int children = node.ChildCount() - 1;
    item->HideBody();
    item->Release();
    At({0, 0})->RemoveElement(item);

    const Item next = Put({0, 0}, "blue").As<ElementItemController>();
    // Unless the new piece gets the same node from the pool, the checks below would prove nothing.
    ASSERT_EQ(&next->GetElementView()->Node(), &node) << "pooled";
    // Time for the endless scaling to show, had it survived the return to the pool.
    Step(10);
    const auto renderer = node.GetInChildren<Engine::SpriteRenderer>();
    EXPECT_TRUE(next->IsActive() && renderer->IsEnabled());
    EXPECT_FALSE(renderer->SharedMaterial());
    EXPECT_EQ(renderer->SortingLayer(), Match3Define::LAYER_DEFAULT);
    EXPECT_EQ(node.LocalScale(), Engine::Vec3(1));
    EXPECT_EQ(node.ChildCount(), children) << "no glow that is still to end";
}

// --- states ---

TEST_F(PieceTest, ComesBackToRestByItself) {
    Play({"12", "21"});
    const Item item = ItemAt({0, 0});
    item->SetLocked(0.5f);
    StepSeconds(0.4);
    EXPECT_TRUE(item->IsLocked());
    EXPECT_FALSE(item->IsSwitchable());
    StepSeconds(0.2);
    EXPECT_TRUE(item->IsIdle());

    item->SetLocked(0); // until released
    StepSeconds(10);
    EXPECT_TRUE(item->IsLocked());

    // Its partner in a swap is gone.
    item->SetState(ElementStateID::Switched);
    StepSeconds(2.9);
    EXPECT_TRUE(item->IsSwitched());
    StepSeconds(0.2);
    EXPECT_TRUE(item->IsIdle());
    StepSeconds(20);
    // The idle time stops at 5 seconds, though the piece has rested for about 20.
    EXPECT_NEAR(item->IdleStateTime(), 5, 0.02f);
}

} // namespace
