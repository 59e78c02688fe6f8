#pragma once

#include "engine/scene/component.h"
#include "match3/destruction/effects/i_missile_target.h"
#include "match3/destruction/effects/monkey_missile_launcher.h"

namespace Match3Engine {

// One missile: chooses its target when the launcher starts, flies to it and hits it.
class MonkeyMissile final : public Engine::Component {
public:
    void GetTargetInterface();
    void StartFly(const Ref<MonkeyMissileLauncher>& launcher, const ExplosionLaunchStruct& launch);
    // The world position of what it has chosen, else zero.
    Vec3 GetTargetItemPosition() const;

    template <class V> void Fields(V&) {}

private:
    Ref<IMissileTarget> TargetObj;
};

} // namespace Match3Engine
