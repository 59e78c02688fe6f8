#pragma once

#include <string>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;
enum class ElementSubType;
enum class ExplosionType;

// All effects of the board. They are taken from pools, shown at a place in the world, and go back by
// themselves where nothing else is said. Spawning answers nothing where there is no such effect.
class Match3EffectMgr final : public Tovin::TSingleton<Match3EffectMgr>, public IMatch3Mgr {
public:
    using Effects = std::vector<Ref<SceneObject>>;

    // Once, at start-up: takes all templates and fills the pools.
    void LoadObjects();
    void Init() override {}
    void OnUpdate() override {}
    // The level's scene goes: everything that is still shown goes back to its pool.
    void Destroy() override;
    void UnSpawnExitArrowObj();

    Ref<SceneObject> SpawnAEffect(const std::string& poolName, Vec3 position, float destroyTime);
    Ref<SceneObject> SpawnPressEffectWithElementSubType(ElementSubType subType, int layerCount, Vec3 position,
                                                        float recycleTime);
    Ref<SceneObject> SpawnDestroyEffectWithElementSubType(ElementSubType subType, int layerCount,
                                                          Vec3 position, float recycleTime);

    // --- explosions and cleared pieces ---

    // Shows it and stops the falling meanwhile. Returns how long it takes, in seconds.
    float PlayExplosionEffect(ExplosionType explosionType, Vec3 position);
    float GetExplosionEffectTime(ExplosionType explosionType) const;
    // How much later the second half of an explosion in two steps comes.
    float GetHorizontalVerticalDestroyIntervalTime(ExplosionType explosionType) const;
    float PlayClearAllEffect(Vec3 position);
    // Only stops the falling for a moment.
    void PlayUmbrellaClearEffect();
    // The caller recycles them.
    Effects SpawnFloorGlowEffectByExplosionType(ExplosionType explosionType, Vec3 position);
    void PlayItemMatchClearEffect(int color, Vec3 position, const Ref<ElementItemController>& item);

    // --- swaps and new bonus pieces ---

    Ref<SceneObject> SpawnSwitchingEffect(bool isHorizontal, Vec3 position, float recycleTime);
    Ref<SceneObject> SpawnSwithcingEffectLight(Vec3 a, Vec3 b, float recycleTime);
    // Flies from one to the other.
    Ref<SceneObject> SpawnSwitchingEffectWithTwoObjAngle(Vec3 start, Vec3 target, float recycleTime);
    Ref<SceneObject> SpawnTwoBombSwtichingEffect(Vec3 start, Vec3 target, float recycleTime);
    Ref<SceneObject> SpawnTwoUmbrellaSwitchingEffectWithAngle(Vec3 start, Vec3 target);
    Ref<SceneObject> SpawnCombinationEndLightEffect(Vec3 position, const Ref<SceneObject>& parent = {});

    // --- single pieces ---

    // A template of as many missiles, to be instantiated.
    Ref<SceneObject> SpawnMonkeyLauncherEffect(int layerCount);
    Ref<SceneObject> PlayMonkeyMissileAimEffect(Vec3 position);
    Ref<SceneObject> PlayMonkeyMissileExplodeEndEffect(Vec3 position);
    Ref<SceneObject> SpawnUmbrellaEndEffect(Vec3 position);
    Ref<SceneObject> SpawnExitArrowEffect(const Ref<SceneObject>& parent, Vec3 localPosition);
    // The caller recycles these.
    Ref<SceneObject> SpawnIceIdleEffect(int layerCount, const Ref<SceneObject>& parent);
    Ref<SceneObject> SpawnExchangeItemEffect(const Ref<SceneObject>& item);

    // --- the level's screen ---

    Ref<SceneObject> SpawnUmbrellaCollectEffect(Vec3 position);
    // The caller moves and recycles it.
    Ref<SceneObject> SpawnItemMoveToPowerUmbrellaEffect(int color);
    // Pools by a piece's colour; empty for colours that there aren't.
    static const std::string& GetItemMoveToPowerUmbrellaEffectName(int color);
    static const std::string& GetTrailByColor(int color);
};

} // namespace Match3Engine
