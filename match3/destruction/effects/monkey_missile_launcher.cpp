/*
 * Fires a row of missiles and holds the board until the last has arrived. StartFly lets them all
 * choose targets, then LaunchMissile fires them in turn. Two counters gather their reports: the
 * first, full when all have arrived, releases the board; the second, full when all effects are
 * over, ends the launcher. m_IsBoardHeld remembers whether the release is still owed, so that it
 * is sent once, be it by the last arrival or by OnDisabled.
 */
#include "match3/destruction/effects/monkey_missile_launcher.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/monkey_missile.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/autoplay/play_mode.h"

using Tovin::EventSystem;

namespace Match3Engine {

static const Engine::RegisterComponent<MonkeyMissileLauncher> registeredMonkeyMissileLauncher;

namespace {

void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

} // namespace

void ExplosionLaunchStruct::HiddleEndEffect() const { Show(endEffectObj, false); }

Ref<MonkeyMissile> ExplosionLaunchStruct::Missile() const {
    return launchObj ? launchObj->Get<MonkeyMissile>() : Ref<MonkeyMissile>();
}

void MonkeyMissileLauncher::StartFly() {
    // With an empty list no report would ever come and the counters could never be full, so it
    // ends here, before the board is held.
    if (launchStartEffectList.empty()) {
        Tovin::Log::e("No missiles: " + Describe());
        Engine::Destroy(&Node());
        return;
    }
    FindTarget();
    StartRoutine(LaunchMissile());
}

// All before the first is fired, so that no two choose the same.
void MonkeyMissileLauncher::FindTarget() const {
    for (const ExplosionLaunchStruct& launch : launchStartEffectList)
        if (const Ref<MonkeyMissile> missile = launch.Missile()) missile->GetTargetInterface();
}

Engine::Routine MonkeyMissileLauncher::LaunchMissile() {
    m_IsBoardHeld = true;
    EventSystem::S->Send(Match3EventID::OnMonkeyMissileStart);
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_MonkeyMissileLauncher);
    for (size_t i = 0; i < launchStartEffectList.size(); ++i) {
        const ExplosionLaunchStruct& launch = launchStartEffectList[i];
        Show(launch.hiddeObj, false);
        Show(launch.prepareObj, true);
        // Each missile waits its own turn: three of them leave after about 0.2, 0.4 and 0.6
        // seconds.
        co_await Engine::Seconds(IsPlayingInstantly() ? 0 : 0.2);
        Show(launch.lightObj, true);
        Show(launch.launchObj, true);
        Show(launch.prepareObj, false);
        if (const Ref<MonkeyMissile> missile = launch.Missile()) {
            missile->StartFly(this, launch);
            continue;
        }
        Tovin::Log::e("Missile " + std::to_string(i) + " is missing: " + Describe());
        // Reports in place of the absent missile, as the counters compare with the length of the
        // whole list.
        ChildReachTarget();
        ChildReachTargetAndPlayEffectFinished();
    }
}

void MonkeyMissileLauncher::ChildReachTarget() {
    // With three missiles the first two calls return here and the third goes on.
    if (++monkeyMissileReach != static_cast<int>(launchStartEffectList.size())) return;
    // Cleared before the event is sent, so that OnDisabled doesn't send it again.
    m_IsBoardHeld = false;
    EventSystem::S->Send(Match3EventID::OnAllMonkeyMissileReached);
}

void MonkeyMissileLauncher::ChildReachTargetAndPlayEffectFinished() {
    const int count = static_cast<int>(launchStartEffectList.size());
    // Every missile reports its arrival before this, so OnMonkeyMissileEnd can't come ahead of
    // OnAllMonkeyMissileReached.
    if (++monkeyMissileReachTargetAndPlayEffectFinished != count) return;
    EventSystem::S->Send(Match3EventID::OnMonkeyMissileEnd);
    Engine::Destroy(&Node());
}

// Whatever ends it early, the board must go on.
void MonkeyMissileLauncher::OnDisabled() {
    // Reads and clears the flag in one step. After a regular end it is already false, and nothing
    // is sent.
    if (!std::exchange(m_IsBoardHeld, false)) return;
    for (const ExplosionLaunchStruct& launch : launchStartEffectList)
        if (const Ref<MonkeyMissile> missile = launch.Missile()) missile->GiveUpTarget();
    EventSystem::S->Send(Match3EventID::OnAllMonkeyMissileReached);
}

} // namespace Match3Engine
