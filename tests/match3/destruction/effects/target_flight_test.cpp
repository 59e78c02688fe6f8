/*
 * Sends a piece's picture flying to a target point, once through the world and once across the
 * screen canvas. A test sets up a flyer, starts it with the shared callback and steps in slices of
 * 0.02 s until arrivals goes up. Afterwards the flyer must have destroyed itself and the callback
 * must have come just once.
 */
#include "engine/assets/assets.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/ui_pos_util.h"
#include "match3/destruction/effects/animate_item_target_element.h"
#include "match3/destruction/effects/animate_target_element.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class TargetFlights : public BoardTest {
protected:
    TargetFlights() { Play({"12", "34"}); }

    // Seconds until the callback, at most 5. Steps as small as those of the flight.
    double FlightTime() {
        double time = 0;
        // The limit of 5 s turns a flight that never arrives into a time that is too long, instead
        // of an endless loop.
        for (; !arrivals && time < 5; time += 0.02) Step(1, 0.02);
        return time;
    }

    const Ref<Engine::Sprite> sprite = Engine::Assets::Load<Engine::Sprite>("Board/Piece_1");
    int arrivals = 0;
    const Tovin::Run<> arrive = [this] { ++arrivals; };
};

} // namespace

TEST_F(TargetFlights, CrossTheWorldAndShrink) {
    const auto flyer = SceneObject::Create("ItemAnim");
    flyer->Add<AnimateTargetElement>()->InitAnimation({1, -2, 0}, {-3, 5}, {0.45f, 0.45f}, sprite, arrive);
    Vec3 last{0, 0, 0};
    float scale = 0;
    for (int i = 0; i < 250 && !arrivals; ++i) {
        // Read before the step, as the flyer may be gone after it. So these hold the last state
        // before the arrival: close to the target, and shrunk from 0.45 but still above half of
        // it.
        last = flyer->Position(), scale = flyer->LocalScale().x;
        Step(1, 0.02);
    }
    EXPECT_LT(glm::distance(Vec2(last), Vec2(-3, 5)), 0.1f);
    EXPECT_LT(scale, 0.44f);
    EXPECT_GT(scale, 0.225f);
    StepSeconds(1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_FALSE(flyer);
}

TEST_F(TargetFlights, CrossTheScreenWithATrailInTheirColour) {
    struct Case {
        const char* path;
        bool jumps;
        double least, most; // seconds
    };
    const auto canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas();
    for (const Case& one : {Case{"Effect/Target/NormalItemTargetAnimation", true, 0.55, 0.85},
                            Case{"Effect/Target/Ball_5", false, 0.8, 1.35}}) {
        SCOPED_TRACE(one.path);
        // Without this the second flight would seem to have arrived at once, with a time of 0.
        arrivals = 0;
        const auto flyer = Engine::Instantiate(Engine::Assets::Load<SceneObject>(one.path), &canvas->Node());
        const auto flight = flyer->Get<AnimateItemTargetElement>();
        if (one.jumps) flight->InitJumpAnimation({1, -2, 0}, {-3, 5}, {0.45f, 0.45f}, sprite, 5, arrive, 0);
        else flight->InitGoldFishBowlAnimation({1, -2, 0}, {-3, 5}, {0.45f, 0.45f}, sprite, 5, arrive);
        // The start is converted to the canvas during the Init call, before any step.
        EXPECT_EQ(flyer->Rect()->AnchoredPosition(), UIPosUtil::GetWorldToUIPosition(canvas, {1, -2, 0}));
        const auto trail = Engine::FindObject("TrailBule1");
        ASSERT_TRUE(trail && trail->IsInside(*flyer));
        const double time = FlightTime();
        EXPECT_GT(time, one.least);
        EXPECT_LT(time, one.most);
        EXPECT_EQ(arrivals, 1);
        Step();
        EXPECT_FALSE(flyer);
        // The trail was inside the flyer, so it has to be let go before the flyer is destroyed, or
        // it would vanish with it.
        EXPECT_TRUE(trail->IsActive()); // it fades by itself
        StepSeconds(1.1);
        EXPECT_FALSE(trail->IsActive());
        EXPECT_EQ(arrivals, 1);
    }
}
