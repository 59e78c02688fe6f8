/*
 * Counts what is collected for a target and sends a picture of it to the level's screen.
 * OnTargetCollected starts the flight through the virtual Fly and counts straight away, without
 * waiting for the picture. Normal pieces and pencils jump by way of JumpTargetItem, goldfish bowls
 * have an animation of their own, and the plain handler flies through a copy of the world on the
 * panel. Pictures that arrive end in OnArrived, which plays the sound and tells the others. The
 * factory picks the handler by the kind of target.
 */
#include "match3/play/targets/target_handler.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/elements/element_body.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/ui_pos_util.h"
#include "match3/destruction/effects/animate_item_target_element.h"
#include "match3/destruction/effects/animate_target_element.h"
#include "match3/destruction/effects/target_flight.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

using Engine::SceneObject;
using Engine::Vec2;
using Engine::Vec3;
using Tovin::Ref;

namespace {

constexpr Vec2 kScale{0.45f, 0.45f};
constexpr const char* kJumpTemplate = "Effect/Target/NormalItemTargetAnimation";

const ElementSpriteConfig& Sprites() { return *ElementConfigMgr::S->GetElementSpriteConfig(); }

// A picture for the way to the level's screen. Nothing where nobody could see it.
Ref<AnimateItemTargetElement> MakeFlight(const std::string& templatePath) {
    // Nothing comes back if the panel is closed, the parent is missing or the template does not
    // load. Callers then leave the picture out, and the count goes on regardless.
    if (!GameShell::S->IsPlayingPanelOpen()) {
        Tovin::Log::e("playing panel 为空");
        return {};
    }
    const auto parent = GameShell::S->TargetAnimationParent();
    const auto original = parent ? Engine::Assets::Load<SceneObject>(templatePath) : nullptr;
    return original ? Engine::Instantiate(original, parent)->Get<AnimateItemTargetElement>() : nullptr;
}

// What flies through the world would slip behind the bars of the level's screen. So it flies through the
// board's world as it is seen on that screen. Nothing without a screen.
Ref<SceneObject> WorldOnPanel() {
    const Ref<SceneObject> parent = GameShell::S->TargetAnimationParent();
    if (!parent) return {};
    constexpr const char* kName = "World";
    // Made at the first flight and found by its name afterwards, so all flyers share one node.
    Ref<SceneObject> world = parent->Find(kName);
    if (!world) world = SceneObject::Create(kName, parent);
    world->SetLayer(parent->Layer());
    const Ref<Engine::Canvas> canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas();
    // Set anew at each call: the node sits where the world's origin appears on the canvas, and its
    // scale makes one world unit as large as it looks there. A flyer inside it can therefore use
    // world places as they are.
    world->SetLocalPosition(Vec3(UIPosUtil::GetWorldToUIPosition(canvas, {0, 0, 0}), 0));
    world->SetLocalScale(UIPosUtil::SpriteSize2UISize(canvas, Engine::Sprite::kPixelsPerUnit));
    return world;
}

Vec2 Destination(ElementSubType kind, int subId) {
    return Vec2(GameShell::S->GetPlayingPanelTargetUIPos(kind, subId));
}

} // namespace

// Counting starts at 0, so a target with a count of 0 is finished from the start.
TargetHandler::TargetHandler(const TargetItemData& target) : m_TotalCount(target.targetCount) {}

void TargetHandler::OnTargetCollected(Vec3 start, ElementSubType kind, int subId, int layerCount,
                                      Tovin::Args args) {
    // Once the total is reached, further pieces neither fly nor count. With a total of 3, the
    // third call brings the count to 3 and a fourth returns here.
    if (IsTargetFinished()) return;
    if (Match3TargetMgr::CheckTargetHasAnimation(kind)) Fly(start, kind, subId, layerCount, args);
    // One call adds one, whatever the layer count says; that only goes on to the animation.
    ++m_CurCount;
}

// Static, so the callbacks carry just the kind and sub-id and not the handler. A picture may still
// arrive after the target manager has dropped its handlers.
void TargetHandler::OnArrived(ElementSubType kind, int subId) {
    Match3AudioMgr::S->PlayFlyToTargetSoundWithInterval();
    Tovin::EventSystem::S->Send(Match3EventID::OnItemMoveToTargetUIPosFinished, kind, subId);
}

// Of the kinds that have an animation, only drinks come here; the others override this.
void TargetHandler::Fly(Vec3 start, ElementSubType kind, int subId, int, Tovin::Args) {
    // The scale is divided by the sprite's width, so a sprite twice as wide is drawn at half the
    // scale and looks equally large.
    const Ref<Engine::Sprite> sprite = Sprites().GetElementSprite(kind, subId, 1);
    // As large as those that fly over the screen, however large it is drawn.
    const Vec2 scale = sprite ? kScale * TargetFlight::kPictureSize / sprite->Size().x : kScale;
    const Ref<SceneObject> world = WorldOnPanel();
    const auto flyer = SceneObject::Create("ItemAnim", world);
    if (world) flyer->SetLayer(world->Layer());
    flyer->Add<AnimateTargetElement>()->InitAnimation(start, Destination(kind, subId), scale, sprite,
                                                      [=] { OnArrived(kind, subId); });
}

void TargetHandler::JumpTargetItem(Vec3 start, ElementSubType kind, int subId,
                                   const Ref<Engine::Sprite>& sprite, const std::string& templatePath,
                                   float delay) {
    // Auto mode shows no picture and plays no sound, but the arrival is still told, and at once,
    // for those who listen for it.
    if (Match3EngineMgr::S->Match3LevelMgr()->IsAutoMode()) {
        Tovin::EventSystem::S->Send(Match3EventID::OnItemMoveToTargetUIPosFinished, kind, subId);
        return;
    }
    if (const auto flight = MakeFlight(templatePath)) {
        flight->InitJumpAnimation(
            start, Destination(kind, subId), kScale, sprite, subId, [=] { OnArrived(kind, subId); }, delay);
    }
}

// For normal pieces the sub-id is the colour, so it alone chooses the sprite.
void TargetCollectHander_ItemNormal::Fly(Vec3 start, ElementSubType kind, int subId, int, Tovin::Args) {
    JumpTargetItem(start, kind, subId, Sprites().GetElementSprite(kind, subId, 1), kJumpTemplate, 0);
}

void TargetCollectHander_PenContainer::Fly(Vec3 start, ElementSubType kind, int subId, int,
                                           Tovin::Args args) {
    // The pencil's colour is read from the event itself, since the sub-id names the target. Any
    // event that counts a pen container therefore needs a colour at index 4.
    const int color = args.Get<int>(4);
    const auto container = args.Get<Ref<ElementController>>(3);
    // Starts at the pencil of that colour within the container; without a view, the start that was
    // passed in stays.
    if (container && container->GetElementView())
        start = container->GetElementView()->GetElementBody()->GetElementPositionByColor(color);
    // Copies all it needs, with the start already worked out, as the container may have changed or
    // gone when it runs. Auto mode, sprite and destination are looked up only then.
    const auto jump = [=] {
        JumpTargetItem(start, kind, subId, Sprites().GetPenContainerSprite(color), kJumpTemplate, 0);
    };
    // Runs on the engine manager half a second later, so it does not depend on this handler.
    Tovin::CustomExtensions::CallWithDelay(Ref<Tovin::Component>(Match3EngineMgr::S.Get()), jump, 0.5f);
}

void TargetCollectHander_GoldFishBowl::Fly(Vec3 start, ElementSubType kind, int subId, int layerCount,
                                           Tovin::Args) {
    GoldfishBowlTargetItem(start, kind, subId, layerCount);
}

void TargetCollectHander_GoldFishBowl::GoldfishBowlTargetItem(Vec3 start, ElementSubType kind, int subId,
                                                              int layerCount) {
    // Each layer count has its own template: 2 loads the one ending in Ball_2. The number is what
    // the element reported when the event was handled.
    const auto flight = MakeFlight("Effect/Target/Ball_" + std::to_string(layerCount));
    if (!flight) return;
    // The sprite is taken from the new copy itself, even from an inactive child, so the template
    // alone decides how the ball looks.
    const auto image = flight->Node().GetInChildren<Engine::Image>(Engine::Inactive::Include);
    flight->InitGoldFishBowlAnimation(start, Destination(kind, subId), kScale,
                                      image ? image->GetSprite() : nullptr, subId,
                                      [=] { OnArrived(kind, subId); });
}

std::unique_ptr<ITargetHandler> TargetHandlerFactory::CreateTargetHandler(const TargetItemData& target) {
    // The target type plays no part in the choice. Kinds without a case get the plain handler,
    // which counts them and flies only for those that have an animation. The caller owns the
    // result.
    switch (target.elementSubType) {
        case ElementSubType::Item_Normal:
            return std::make_unique<TargetCollectHander_ItemNormal>(target);
        case ElementSubType::Item_PenContainer:
            return std::make_unique<TargetCollectHander_PenContainer>(target);
        case ElementSubType::Item_GoldfishBowl:
            return std::make_unique<TargetCollectHander_GoldFishBowl>(target);
        default:
            return std::make_unique<TargetHandler>(target);
    }
}

} // namespace Match3Engine
