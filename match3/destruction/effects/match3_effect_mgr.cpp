/*
 * Takes the board's effects from named pools, puts them in place and sees that they return.
 * LoadObjects has to fill the pools before anything is spawned. Most requests then choose a pool
 * name by kind, colour, angle or layer count and end in SpawnAEffect, which hangs the effect under
 * a common root and sets its time to return. SpawnUnder and SpawnOnCanvas set no such time, so
 * their callers see to it. Explosions also send a start and an end event around their playing
 * time, and Destroy takes back whatever is still out.
 */
#include "match3/destruction/effects/match3_effect_mgr.h"

#include <array>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/pools/game_object_pool.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/effect_names.h"
#include "match3/destruction/effects/item_normal_destroyed_effect.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/targets/match3_target_mgr.h"

using Engine::Clock;
using Engine::Tweens;
using Tovin::EventSystem;
using Tovin::GameObjectPoolMgr;
using Tovin::CustomExtensions::CallWithDelay;

namespace Match3Engine {

namespace {

// In real seconds, and longer than GetExplosionEffectTime ever reports: the end event doesn't wait
// until the last sparks are gone.
constexpr float kExplosionRecycleTime = 5;

// Compares exactly, which works because GetAngleBetweenTwoObjAndHorizontalDir answers in whole
// degrees.
bool IsSideBySide(int angle) { return angle == 0 || angle == 180; }

} // namespace

// --- pools ---

void Match3EffectMgr::LoadObjects() {
    // SpawnAEffect hangs its effects under this object, so it has to be found before the first of
    // them is spawned.
    m_EffectRoot = Engine::FindObject("EffectRoot");
    for (const EffectNames::Pool& pool : EffectNames::AllPools()) {
        GameObjectPoolMgr::S->AddPool(pool.name, Engine::Assets::Load<SceneObject>(pool.path), pool.maxCached,
                                      pool.createdAtStart);
    }
    // The place in this list stands for the layer count. Without emptying it, a second load would
    // append the same templates again, and SpawnMonkeyLauncherEffect would accept counts that are
    // too high.
    m_MonkeyMissileExplodeLauncherEffectObjList.clear();
    for (const char* path : EffectNames::kMonkeyLaunchers)
        m_MonkeyMissileExplodeLauncherEffectObjList.push_back(Engine::Assets::Load<SceneObject>(path));
}

void Match3EffectMgr::Destroy() {
    // The arrows go first, so that their list is empty before the pool takes back everything else
    // and no recycled arrow stays behind in it.
    UnSpawnExitArrowObj();
    m_Pool.RecycleAll();
}

void Match3EffectMgr::UnSpawnExitArrowObj() {
    // Each arrow leaves the list as it is given back, so a second call finds nothing to do.
    while (!m_ExitArrowCatchObjList.empty()) {
        EffectPool::Recycle(m_ExitArrowCatchObjList.back());
        m_ExitArrowCatchObjList.pop_back();
    }
}

// --- spawning ---

Ref<SceneObject> Match3EffectMgr::SpawnAEffect(std::string_view poolName, Vec3 position, float destroyTime) {
    const Ref<SceneObject> effect = m_Pool.Take(poolName);
    if (!effect) return {};
    // Before it wakes under its new parent, so that nothing is thrown out at the old place.
    effect->SetPosition(position);
    effect->SetParent(m_EffectRoot);
    // The clock starts here, so the caller needs to keep the effect only if it wants to move it or
    // hang it elsewhere.
    m_Pool.RecycleLater(effect, destroyTime);
    return effect;
}

Ref<SceneObject> Match3EffectMgr::SpawnUnder(const Ref<SceneObject>& parent, std::string_view poolName) {
    const Ref<SceneObject> effect = m_Pool.Take(poolName);
    if (!effect) return {};
    // A pooled effect may still have the place and scale of its last use. Both are reset before it
    // gets its new parent, so it sits at the parent's origin in its plain size.
    effect->SetLocalPosition({0, 0, 0});
    effect->SetLocalScale(1);
    effect->SetParent(parent, false);
    return effect;
}

Ref<SceneObject> Match3EffectMgr::SpawnOnCanvas(std::string_view poolName, Vec3 position) {
    const Ref<SceneObject> effect = m_Pool.Take(poolName);
    if (!effect) return {};
    // Asleep until it is in place.
    effect->SetActive(false);
    effect->SetLocalScale(1);
    effect->SetParent(&Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node(), false);
    // This is a place in the world, so it is set only after the canvas has become the parent; the
    // other way round, the new parent could shift it.
    effect->SetPosition(position);
    effect->SetActive(true);
    return effect;
}

Ref<SceneObject> Match3EffectMgr::SpawnDestroyOrPressEffect(int layerCount, Vec3 position, float recycleTime,
                                                            Names names) {
    // A kind with a single effect shows it for whatever layer count, even 0. Otherwise counts
    // start at 1: with three names, 3 takes the last one, while 0 and 4 show nothing.
    if (names.size() == 1) layerCount = 1;
    if (layerCount < 1 || layerCount > static_cast<int>(names.size())) return {};
    return SpawnAEffect(names[static_cast<size_t>(layerCount - 1)], position, recycleTime);
}

Ref<SceneObject> Match3EffectMgr::SpawnPressEffectWithElementSubType(ElementSubType subType, int layerCount,
                                                                     Vec3 position, float recycleTime) {
    const ElementItemConfigBase* const kind = ElementConfigMgr::S->GetElementConfig(subType);
    if (!kind) return {};
    return SpawnDestroyOrPressEffect(layerCount, position, recycleTime, kind->pressEffect.effects);
}

Ref<SceneObject> Match3EffectMgr::SpawnDestroyEffectWithElementSubType(ElementSubType subType, int layerCount,
                                                                       Vec3 position, float recycleTime) {
    const ElementItemConfigBase* const kind = ElementConfigMgr::S->GetElementConfig(subType);
    if (!kind) return {};
    return SpawnDestroyOrPressEffect(layerCount, position, recycleTime, kind->destroyEffect.effects);
}

// --- explosions ---

float Match3EffectMgr::GetExplosionEffectTime(ExplosionType explosionType) const {
    // No time passes in instant play, so whoever waits for the returned time goes on at once.
    if (IsPlayingInstantly()) return 0;
    // Relies on the order of the enum: a value inserted between Small and Cross3 gets 0.8 seconds,
    // one outside gets 1.
    return explosionType >= ExplosionType::Small && explosionType <= ExplosionType::Cross3 ? 0.8f : 1;
}

float Match3EffectMgr::GetHorizontalVerticalDestroyIntervalTime(ExplosionType explosionType) const {
    // Only Cross3 comes in two steps; for the rest 0 means that all parts appear together.
    return explosionType == ExplosionType::Cross3 ? 0.5f : 0;
}

float Match3EffectMgr::PlayExplosionEffect(ExplosionType explosionType, Vec3 position) {
    const float time = GetExplosionEffectTime(explosionType);
    // Leaves before the start event, since the end event below wouldn't be sent either. A start
    // without its end would leave the listeners waiting.
    if (IsPlayingInstantly()) return time;
    EventSystem::S->Send(Match3EventID::OnStartPlayingClearEffect);
    const float interval = GetHorizontalVerticalDestroyIntervalTime(explosionType);
    const Ref<Match3EngineMgr> root = Match3EngineMgr::S;
    // The explosion and its floor glow run side by side with the same interval, so the second glow
    // appears along with the second part of the explosion.
    root->StartRoutine(PlayExplosionEffectIE(EffectNames::OfExplosion(explosionType), position, interval));
    root->StartRoutine(PlayExplosionEffectIE(EffectNames::OfFloorGlow(explosionType), position, interval));
    // Sent after the same time that is returned, so listeners to the event and callers that count
    // the seconds agree on when the explosion is over.
    CallWithDelay(
        root, [] { EventSystem::S->Send(Match3EventID::OnEndPlayingClearEffect); }, time);
    return time;
}

// Later parts get shorter lives so that all end together. For Cross3 the first part gets 5
// seconds, and the second, spawned about 0.5 later, gets about 4.5. The names are only viewed, not
// copied, so they must last until the routine has finished.
Engine::Routine Match3EffectMgr::PlayExplosionEffectIE(Names poolNames, Vec3 position,
                                                       float intervalWaitTime) {
    const double end = Clock::UnscaledTime() + kExplosionRecycleTime;
    for (const std::string& poolName : poolNames) {
        SpawnAEffect(poolName, position, static_cast<float>(end - Clock::UnscaledTime()));
        if (intervalWaitTime > 0) co_await Engine::Seconds(intervalWaitTime);
    }
}

float Match3EffectMgr::PlayClearAllEffect(Vec3 position) {
    Tovin::Log::i("Play clear all effect");
    return PlayExplosionEffect(ExplosionType::ClearAll, position);
}

void Match3EffectMgr::PlayUmbrellaClearEffect() {
    Tovin::Log::i("Play umbrella clear effect");
    // As with explosions, instant play sends neither event, so that start and end stay paired.
    if (IsPlayingInstantly()) return;
    EventSystem::S->Send(Match3EventID::OnStartPlayingClearEffect);
    CallWithDelay(
        Ref<Match3EngineMgr>(Match3EngineMgr::S),
        [] { EventSystem::S->Send(Match3EventID::OnEndPlayingClearEffect); }, 0.5f);
}

Match3EffectMgr::Effects Match3EffectMgr::SpawnFloorGlowEffectByExplosionType(ExplosionType explosionType,
                                                                              Vec3 position) {
    Effects glows;
    for (const std::string& poolName : EffectNames::OfFloorGlow(explosionType)) {
        // Pools that give nothing are left out, so the list can be shorter than the list of names,
        // and its places don't tell which pool a glow came from.
        if (const Ref<SceneObject> glow = SpawnAEffect(poolName, position, kExplosionRecycleTime))
            glows.push_back(glow);
    }
    return glows;
}

const std::string& Match3EffectMgr::GetPoolNameByColor(int color, const ElementItemController& item) {
    // Asks the running level's targets about both subtype and sub id, so two pieces of the same
    // colour can leave different things behind.
    const bool isCollected = Match3EngineMgr::S->Match3TargetMgr()->IsNormalTargetCollecting(
        item.GetElementSubType(), item.GetSubId());
    return EffectNames::OfColor(isCollected ? EffectNames::kCollectionSprings : EffectNames::kClearedPieces,
                                color);
}

void Match3EffectMgr::PlayItemMatchClearEffect(int color, Vec3 position,
                                               const Ref<ElementItemController>& item) {
    if (IsPlayingInstantly()) return;
    const Ref<SceneObject> effect = SpawnAEffect(GetPoolNameByColor(color, *item), position, 0.8f);
    if (!effect) return;
    // An effect from the pool may still have the component from an earlier use. It is then used
    // again, and SetSquare replaces the old cell; otherwise the remains would shake with a cell
    // they no longer lie in.
    Tovin::CustomExtensions::AddMissingComponent<ItemNormalDestroyedEffect>(effect)->SetSquare(
        item->GetSquareController());
}

// --- swaps and new bonus pieces ---

int Match3EffectMgr::GetAngleBetweenTwoObjAndHorizontalDir(Vec2 item, Vec2 target) {
    // Points from the target to the item. Taking y without its sign folds the angle into 0 to 180,
    // and the lines below unfold the diagonals. From (0, 0) to (1, 1) the way is (-1, -1), which
    // gives 135 and, as the item is lower, 225. Straight up and straight down both stay 90.
    const Vec2 way = item - target;
    // Whole degrees; places of cells are never quite exact.
    const float degrees = glm::degrees(std::atan2(std::abs(way.y), way.x));
    // The cast cuts off decimals, so 44.995 would become 44 and match no case. With 0.01 added it
    // is 45.
    const int angle = static_cast<int>(degrees + 0.01f);
    if (angle == 135 && item.y < target.y) return 225;
    if (angle == 45 && item.y < target.y) return 315;
    return angle;
}

Ref<SceneObject> Match3EffectMgr::SpawnSwitchingEffect(bool isHorizontal, Vec3 position, float recycleTime) {
    if (IsPlayingInstantly()) return {};
    // The first trail lies along a row, the second along a column; the two diagonal ones are used
    // only by SpawnSwitchingEffectWithTwoObjAngle.
    return SpawnAEffect(EffectNames::kSwitchingTrails[isHorizontal ? 0 : 1], position, recycleTime);
}

Ref<SceneObject> Match3EffectMgr::SpawnSwithcingEffectLight(Vec3 a, Vec3 b, float recycleTime) {
    if (IsPlayingInstantly()) return {};
    const bool isHorizontal = IsSideBySide(GetAngleBetweenTwoObjAndHorizontalDir(a, b));
    // The light stands halfway between both pieces, with its depth set to 0 whatever theirs is.
    const Vec2 middle = (Vec2(a) + Vec2(b)) / 2.0f;
    return SpawnAEffect(EffectNames::kSwitchingLights[isHorizontal ? 0 : 1], Vec3(middle, 0), recycleTime);
}

Ref<SceneObject> Match3EffectMgr::SpawnSwitchingEffectWithTwoObjAngle(Vec3 start, Vec3 target,
                                                                      float recycleTime) {
    // Opposite directions lie on the same line and share a trail, so four trails serve eight
    // angles. An angle that is none of these, as between cells that aren't neighbours, shows
    // nothing.
    size_t trail = 0;
    switch (GetAngleBetweenTwoObjAndHorizontalDir(start, target)) {
        case 0:
        case 180:
            trail = 0;
            break;
        case 90:
        case 270:
            trail = 1;
            break;
        case 135:
        case 315:
            trail = 2;
            break;
        case 45:
        case 225:
            trail = 3;
            break;
        default:
            return {};
    }
    const Ref<SceneObject> effect = SpawnAEffect(EffectNames::kSwitchingTrails[trail], start, recycleTime);
    // The flight takes as long as the effect lives, so it reaches the target just when it is due
    // back in its pool.
    if (effect) Tweens::Move(effect, target, recycleTime);
    return effect;
}

Ref<SceneObject> Match3EffectMgr::SpawnTwoBombSwtichingEffect(Vec3 start, Vec3 target, float recycleTime) {
    if (IsPlayingInstantly()) return {};
    const bool isHorizontal = IsSideBySide(GetAngleBetweenTwoObjAndHorizontalDir(start, target));
    return SpawnAEffect(EffectNames::kTwoBombs[isHorizontal ? 0 : 1], start, recycleTime);
}

Ref<SceneObject> Match3EffectMgr::SpawnTwoUmbrellaSwitchingEffectWithAngle(Vec3 start, Vec3 target) {
    // Named after the way the parasols open, which is across the swap.
    const bool isHorizontal = IsSideBySide(GetAngleBetweenTwoObjAndHorizontalDir(start, target));
    return SpawnAEffect(EffectNames::kTwoUmbrellas[isHorizontal ? 1 : 0], start, 1);
}

Ref<SceneObject> Match3EffectMgr::SpawnCombinationEndLightEffect(Vec3 position, const Ref<SceneObject>&) {
    if (IsPlayingInstantly()) return {};
    return SpawnAEffect("CombinationLight", position, 5);
}

// --- single pieces ---

Ref<SceneObject> Match3EffectMgr::SpawnMonkeyLauncherEffect(int layerCount) {
    const auto& launchers = m_MonkeyMissileExplodeLauncherEffectObjList;
    // Counts start at 1, so the template for one missile is at index 0. A count without a template
    // is logged as an error and gives nothing.
    if (layerCount < 1 || layerCount > static_cast<int>(launchers.size())) {
        Tovin::Log::e("超出窜天猴特效长度");
        return {};
    }
    return launchers[static_cast<size_t>(layerCount - 1)];
}

Ref<SceneObject> Match3EffectMgr::PlayMonkeyMissileAimEffect(Vec3 position) {
    return SpawnAEffect("MonkeyMissileAimEffect", position, 1);
}

Ref<SceneObject> Match3EffectMgr::PlayMonkeyMissileExplodeEndEffect(Vec3 position) {
    return SpawnAEffect("MonkeyMissileExplodeEndEffect", position, 1);
}

Ref<SceneObject> Match3EffectMgr::SpawnUmbrellaEndEffect(Vec3 position) {
    return SpawnAEffect("UmbrellaEndEffect", position, 0.6f);
}

Ref<SceneObject> Match3EffectMgr::SpawnExitArrowEffect(const Ref<SceneObject>& parent, Vec3 localPosition) {
    const Ref<SceneObject> arrow = SpawnUnder(parent, "Arrow");
    if (!arrow) return {};
    // Replaces the origin that SpawnUnder has just set.
    arrow->SetLocalPosition(localPosition);
    // No time to return is set for an arrow, so it is remembered here for UnSpawnExitArrowObj to
    // take back.
    m_ExitArrowCatchObjList.push_back(arrow);
    return arrow;
}

Ref<SceneObject> Match3EffectMgr::SpawnIceIdleEffect(int layerCount, const Ref<SceneObject>& parent) {
    // Every layer count needs its own entry here; unlike press and destroy effects, a single one
    // wouldn't serve them all.
    if (layerCount < 1 || layerCount > static_cast<int>(EffectNames::kIceIdle.size())) return {};
    return SpawnUnder(parent, EffectNames::kIceIdle[static_cast<size_t>(layerCount - 1)]);
}

Ref<SceneObject> Match3EffectMgr::SpawnExchangeItemEffect(const Ref<SceneObject>& item) {
    return SpawnUnder(item, "ExchangeItemEffect");
}

// --- the level's screen ---

Ref<SceneObject> Match3EffectMgr::SpawnUmbrellaCollectEffect(Vec3 position) {
    const Ref<SceneObject> effect = SpawnOnCanvas("UmbrellaCollectionEffect2", position);
    // SpawnOnCanvas leaves the return to its caller. This effect goes back by itself after 1.5
    // seconds, unlike the one that flies to the power umbrella.
    if (effect) m_Pool.RecycleLater(effect, 1.5f);
    return effect;
}

Ref<SceneObject> Match3EffectMgr::SpawnItemMoveToPowerUmbrellaEffect(int color) {
    return SpawnOnCanvas(GetItemMoveToPowerUmbrellaEffectName(color), {0, 0, 0});
}

Ref<SceneObject> Match3EffectMgr::SpawnTargetTrail(int color, const Ref<SceneObject>& flyer) {
    // Hangs on the flyer and so travels with it. It has to be recycled before the flyer serves
    // something else, or the old trail would still be on it.
    return SpawnUnder(flyer, GetTrailByColor(color));
}

const std::string& Match3EffectMgr::GetItemMoveToPowerUmbrellaEffectName(int color) {
    return EffectNames::OfColor(EffectNames::kTrailsToPowerUmbrella, color);
}

const std::string& Match3EffectMgr::GetTrailByColor(int color) {
    return EffectNames::OfColor(EffectNames::kTrailsToTarget, color);
}

} // namespace Match3Engine
