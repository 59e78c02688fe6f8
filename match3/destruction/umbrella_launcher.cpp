/*
 * Flies an effect along a curve onto a piece and then turns that piece into an umbrella.
 * ShowUmbrella works out the three points of the curve and starts Fly, which moves the effect
 * frame by frame. When the level plays itself instantly, the piece is changed without a flight.
 */
#include "match3/destruction/umbrella_launcher.h"

#include <optional>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/maths/bezier_utils.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_utils.h"
#include "match3/destruction/holds.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/autoplay/play_mode.h"

namespace Match3Engine {

static const Engine::RegisterComponent<UmbrellaLauncher> registeredUmbrellaLauncher;

namespace {

constexpr double kFlightTime = 1;

struct Way {
    Vec3 start, bend, end;
};

Engine::Routine Fly(Ref<SceneObject> effect, Ref<ElementItemController> item, Way way) {
    const BoardHold board(Match3EventID::OnLaunchUmbrellaStart, Match3EventID::OnLaunchUmbrellaEnd);
    {
        // Optional because there may be no piece to hold. The block ends the hold before the piece
        // gets its next type.
        std::optional<ItemHold> hold;
        if (item) hold.emplace(item);
        const double start = Engine::Clock::Time();
        for (double time = 0; effect && time < kFlightTime; time = Engine::Clock::Time() - start) {
            effect->SetLocalPosition(Tovin::BezierUtils::Calculate2OrderPoint(
                static_cast<float>(time / kFlightTime), way.start, way.bend, way.end));
            co_await Engine::NextFrame();
        }
        // The last step of the loop falls short of the full time, so the end is set exactly.
        if (effect) effect->SetLocalPosition(way.end);
    }
    if (!item) co_return;
    item->SetNextType(ElementSubType::Item_Umbrella);
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_PowerUmbrellaRelease3);
}

} // namespace

void UmbrellaLauncher::ShowUmbrella(const Ref<SceneObject>& effect, const Ref<ElementItemController>& item) {
    if (IsPlayingInstantly()) {
        if (item) item->SetNextType(ElementSubType::Item_Umbrella);
        return;
    }
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_PowerUmbrellaRelease2);
    // With no piece or no square the end stays at the start, and the effect stands still for the
    // flight time.
    Way way{effect->LocalPosition(), {}, effect->LocalPosition()};
    if (item && item->GetSquareController())
        way.end = Vec3(Match3Utils::World2UIPos(item->GetSquareController()->GetPosition()), 0);
    // First a point behind the start, then turned around it. For a way of 100 with ratio 0.5 and
    // 160 degrees, the point 50 behind ends up about 47 forward and 17 to the side.
    const Vec3 back = way.start - (way.end - way.start) * bezierPointLengthRatio;
    way.bend = Match3Utils::GetNewPointByRotateOtherPoint(bezierPointRotateAngle, back, way.start);
    Match3EngineMgr::S->StartRoutine(Fly(effect, item, way));
}

} // namespace Match3Engine
