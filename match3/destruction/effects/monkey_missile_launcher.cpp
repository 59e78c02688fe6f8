#include "match3/destruction/effects/monkey_missile_launcher.h"

namespace Match3Engine {

void ExplosionLaunchStruct::HiddleEndEffect() const {}
void MonkeyMissileLauncher::StartFly() {}
void MonkeyMissileLauncher::ChildReachTarget() {}
void MonkeyMissileLauncher::ChildReachTargetAndPlayEffectFinished() {}

} // namespace Match3Engine
