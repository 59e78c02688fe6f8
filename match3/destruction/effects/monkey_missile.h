#pragma once

#include "engine/scene/component.h"
#include "match3/destruction/effects/bezier2.h"
#include "match3/destruction/effects/i_missile_target.h"
#include "match3/destruction/effects/monkey_missile_launcher.h"

namespace Match3Engine {

// One missile: chooses its target when the launcher starts, flies to it and hits it.
class MonkeyMissile final : public Component {
public:
    // The level's open targets come first, then any piece, then any cell. Reserves what it has chosen.
    void GetTargetInterface();
    const Ref<IMissileTarget>& Target() const { return TargetObj; }
    // Sets free what it has reserved and not yet hit.
    void GiveUpTarget();
    // The world position of what it has chosen, else zero.
    Vec3 GetTargetItemPosition() const;

    void StartFly(const Ref<MonkeyMissileLauncher>& launcher, const ExplosionLaunchStruct& launch);

    template <class V> void Fields(V&) {}

protected:
    void OnFrame() override { m_MonkeyMissileBezier3.OnUpdate(); }

private:
    void StartToFindTargetObj();
    void OnReachTarget(Vec3 pathEnd);
    void HitTarget(Vec3 pathEnd);
    Engine::Routine WaitForSecond();

    Ref<IMissileTarget> TargetObj;
    Ref<MonkeyMissileLauncher> m_MonkeyMissileExplosionLaunch;
    ExplosionLaunchStruct m_ExplosionLaunchStruct;
    Bezier2 m_MonkeyMissileBezier3;
};

} // namespace Match3Engine
