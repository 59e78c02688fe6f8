/*
 * Takes one missile from the choice of its target to its end. The launcher calls
 * GetTargetInterface on its missiles first and StartFly later; in between, TargetObj holds the
 * reservation. The flight runs frame by frame in m_MonkeyMissileBezier3, which calls OnReachTarget
 * at the end. With or without a target, the missile then makes both reports to the launcher, which
 * counts them to know when the board may go on and when it can remove itself.
 */
#include "match3/destruction/effects/monkey_missile.h"

#include "engine/render/particle_system.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/effects/missile_find_target_factory.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<MonkeyMissile> registeredMonkeyMissile;

namespace {

Ref<IMissileTarget> ChooseTarget() {
    // The first unfinished target with something to hit wins, in the order of the dictionary. The
    // key's two halves are the element's kind and its sub-id.
    for (const auto& [key, handler] : Match3EngineMgr::S->Match3TargetMgr()->GetHandlerDic()) {
        if (handler->IsTargetFinished()) continue;
        const auto finder = MissileFindTargetFactory::GetMarmaladeFindTarget(key.first, key.second);
        if (const Ref<IMissileTarget> target = finder->FindTarget()) return target;
    }
    if (const Ref<IMissileTarget> target = MissileFindTargetFactory::GetRandomNormalItem()) return target;
    return MissileFindTargetFactory::GetRandomSquare();
}

} // namespace

void MonkeyMissile::GetTargetInterface() {
    TargetObj = ChooseTarget();
    if (TargetObj) Match3EffectMgr::S->PlayMonkeyMissileAimEffect(GetTargetItemPosition());
}

Vec3 MonkeyMissile::GetTargetItemPosition() const {
    const Ref<SceneObject> object = TargetObj ? TargetObj->ThisObj() : Ref<SceneObject>();
    return object ? object->Position() : Vec3(0);
}

void MonkeyMissile::GiveUpTarget() {
    // The reservation is undone before the reference is dropped. A second call finds TargetObj
    // empty and does nothing, so the launcher may call this for missiles that have already hit.
    if (TargetObj) TargetObj->ResetVlaue();
    TargetObj.Reset();
}

void MonkeyMissile::StartFly(const Ref<MonkeyMissileLauncher>& launcher,
                             const ExplosionLaunchStruct& launch) {
    m_MonkeyMissileExplosionLaunch = launcher;
    m_ExplosionLaunchStruct = launch;
    StartToFindTargetObj();
}

void MonkeyMissile::StartToFindTargetObj() {
    const Ref<SceneObject> object = TargetObj ? TargetObj->ThisObj() : Ref<SceneObject>();
    // Also true when a target was chosen but its object has gone since, hence the GiveUpTarget.
    // Both reports are made at once, or the launcher's counts would never be full.
    if (!object) {
        GiveUpTarget();
        m_MonkeyMissileExplosionLaunch->ChildReachTarget();
        m_MonkeyMissileExplosionLaunch->ChildReachTargetAndPlayEffectFinished();
        Engine::Destroy(&Node());
        return;
    }
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_MonkeyMissileFly);
    m_MonkeyMissileBezier3.Init(&Node(), object, Bind<&MonkeyMissile::OnReachTarget>(this));
}

void MonkeyMissile::OnReachTarget(Vec3 pathEnd) {
    // Whatever goes wrong there, the board waits for this missile.
    Tovin::ERunner::Run([&] { HitTarget(pathEnd); });
    // Only hidden, as the node must live on to run WaitForSecond.
    if (const auto picture = Node().GetInChildren<Engine::SpriteRenderer>()) picture->SetEnabled(false);
    for (const auto& particles : Node().GetAllInChildren<Engine::ParticleSystem>()) particles->Stop();
    StartRoutine(WaitForSecond());
}

void MonkeyMissile::HitTarget(Vec3 pathEnd) {
    // Looked up again, because the target may have lost its object during the flight; the
    // explosion is then shown where the path ended.
    const Ref<SceneObject> object = TargetObj ? TargetObj->ThisObj() : Ref<SceneObject>();
    Match3EffectMgr::S->PlayMonkeyMissileExplodeEndEffect(object ? object->Position() : pathEnd);
    // The hit is only queued here; when it comes, the reservation no longer stands in its way.
    if (TargetObj) Tovin::ERunner::Run([&] { TargetObj->DestroyTarget(); });
    // Has to follow DestroyTarget, since it empties TargetObj.
    GiveUpTarget();
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_MonkeyMissileDestroyTarget);
}

Engine::Routine MonkeyMissile::WaitForSecond() {
    // Reported before the wait, so that the board is held only until the arrival and not for the
    // 1.8 seconds in which the effects fade.
    m_MonkeyMissileExplosionLaunch->ChildReachTarget();
    m_ExplosionLaunchStruct.HiddleEndEffect();
    co_await Engine::Seconds(1.8);
    m_MonkeyMissileExplosionLaunch->ChildReachTargetAndPlayEffectFinished();
    Engine::Destroy(&Node());
}

} // namespace Match3Engine
