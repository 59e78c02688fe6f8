#include "match3/destruction/effects/monkey_missile.h"

namespace Match3Engine {

void MonkeyMissile::GetTargetInterface() {}
void MonkeyMissile::StartFly(const Ref<MonkeyMissileLauncher>&, const ExplosionLaunchStruct&) {}
Vec3 MonkeyMissile::GetTargetItemPosition() const { return {0, 0, 0}; }

} // namespace Match3Engine
