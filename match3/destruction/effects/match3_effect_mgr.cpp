#include "match3/destruction/effects/match3_effect_mgr.h"

namespace Match3Engine {

void Match3EffectMgr::LoadObjects() {}
void Match3EffectMgr::Destroy() {}
void Match3EffectMgr::UnSpawnExitArrowObj() {}
Ref<SceneObject> Match3EffectMgr::SpawnAEffect(const std::string&, Vec3, float) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnPressEffectWithElementSubType(ElementSubType, int, Vec3, float) {
    return {};
}
Ref<SceneObject> Match3EffectMgr::SpawnDestroyEffectWithElementSubType(ElementSubType, int, Vec3, float) {
    return {};
}
float Match3EffectMgr::PlayExplosionEffect(ExplosionType, Vec3) { return 0; }
float Match3EffectMgr::GetExplosionEffectTime(ExplosionType) const { return 0; }
float Match3EffectMgr::GetHorizontalVerticalDestroyIntervalTime(ExplosionType) const { return 0; }
float Match3EffectMgr::PlayClearAllEffect(Vec3) { return 0; }
void Match3EffectMgr::PlayUmbrellaClearEffect() {}
Match3EffectMgr::Effects Match3EffectMgr::SpawnFloorGlowEffectByExplosionType(ExplosionType, Vec3) {
    return {};
}
void Match3EffectMgr::PlayItemMatchClearEffect(int, Vec3, const Ref<ElementItemController>&) {}
Ref<SceneObject> Match3EffectMgr::SpawnSwitchingEffect(bool, Vec3, float) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnSwithcingEffectLight(Vec3, Vec3, float) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnSwitchingEffectWithTwoObjAngle(Vec3, Vec3, float) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnTwoBombSwtichingEffect(Vec3, Vec3, float) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnTwoUmbrellaSwitchingEffectWithAngle(Vec3, Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnCombinationEndLightEffect(Vec3, const Ref<SceneObject>&) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnMonkeyLauncherEffect(int) { return {}; }
Ref<SceneObject> Match3EffectMgr::PlayMonkeyMissileAimEffect(Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::PlayMonkeyMissileExplodeEndEffect(Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnUmbrellaEndEffect(Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnExitArrowEffect(const Ref<SceneObject>&, Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnIceIdleEffect(int, const Ref<SceneObject>&) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnExchangeItemEffect(const Ref<SceneObject>&) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnUmbrellaCollectEffect(Vec3) { return {}; }
Ref<SceneObject> Match3EffectMgr::SpawnItemMoveToPowerUmbrellaEffect(int) { return {}; }
const std::string& Match3EffectMgr::GetItemMoveToPowerUmbrellaEffectName(int) {
    static const std::string none;
    return none;
}
const std::string& Match3EffectMgr::GetTrailByColor(int) {
    static const std::string none;
    return none;
}

} // namespace Match3Engine
