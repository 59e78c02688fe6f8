#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/scene/routine.h"
#include "framework/core/actors/singleton.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/effects/effect_pool.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;
enum class ElementSubType : int;
enum class ExplosionType : int;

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

    // The time is real, as everywhere here.
    Ref<SceneObject> SpawnAEffect(std::string_view poolName, Vec3 position, float destroyTime);
    Ref<SceneObject> SpawnPressEffectWithElementSubType(ElementSubType subType, int layerCount, Vec3 position,
                                                        float recycleTime);
    Ref<SceneObject> SpawnDestroyEffectWithElementSubType(ElementSubType subType, int layerCount,
                                                          Vec3 position, float recycleTime);

    // For those that are the caller's. Sooner if the level ends.
    void RecycleLater(const Ref<SceneObject>& effect, float seconds) { m_Pool.RecycleLater(effect, seconds); }
    // Those that hang on an object which is about to serve something else.
    void RecycleUnder(const Ref<SceneObject>& object) { m_Pool.RecycleUnder(object); }

    // --- explosions and cleared pieces ---

    // Shows it and stops the falling meanwhile. Returns how long it takes, in seconds.
    float PlayExplosionEffect(ExplosionType explosionType, Vec3 position);
    float GetExplosionEffectTime(ExplosionType explosionType) const;
    // How much later the second half of an explosion in two steps comes.
    float GetHorizontalVerticalDestroyIntervalTime(ExplosionType explosionType) const;
    float PlayClearAllEffect(Vec3 position);
    // Only stops the falling for a moment.
    void PlayUmbrellaClearEffect();
    Effects SpawnFloorGlowEffectByExplosionType(ExplosionType explosionType, Vec3 position);
    void PlayItemMatchClearEffect(int color, Vec3 position, const Ref<ElementItemController>& item);
    // The pool of what a cleared piece leaves behind: more where the level collects such pieces.
    static const std::string& GetPoolNameByColor(int color, const ElementItemController& item);

    // --- swaps and new bonus pieces ---

    Ref<SceneObject> SpawnSwitchingEffect(bool isHorizontal, Vec3 position, float recycleTime);
    Ref<SceneObject> SpawnSwithcingEffectLight(Vec3 a, Vec3 b, float recycleTime);
    // Flies from one to the other.
    Ref<SceneObject> SpawnSwitchingEffectWithTwoObjAngle(Vec3 start, Vec3 target, float recycleTime);
    Ref<SceneObject> SpawnTwoBombSwtichingEffect(Vec3 start, Vec3 target, float recycleTime);
    Ref<SceneObject> SpawnTwoUmbrellaSwitchingEffectWithAngle(Vec3 start, Vec3 target);
    Ref<SceneObject> SpawnCombinationEndLightEffect(Vec3 position, const Ref<SceneObject>& parent = {});
    // 0 or 180 side by side, 90 one above the other; diagonally 45 and 225, or 135 and 315. Cells that aren't
    // neighbours give whatever lies between.
    static int GetAngleBetweenTwoObjAndHorizontalDir(Vec2 item, Vec2 target);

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
    // The caller recycles these.
    Ref<SceneObject> SpawnTargetTrail(int color, const Ref<SceneObject>& flyer);
    Ref<SceneObject> SpawnItemMoveToPowerUmbrellaEffect(int color);
    // Pools by a piece's colour; empty for colours that there aren't.
    static const std::string& GetItemMoveToPowerUmbrellaEffectName(int color);
    static const std::string& GetTrailByColor(int color);

private:
    using Names = std::span<const std::string>;

    Ref<SceneObject> SpawnUnder(const Ref<SceneObject>& parent, std::string_view poolName);
    Ref<SceneObject> SpawnOnCanvas(std::string_view poolName, Vec3 position);
    Ref<SceneObject> SpawnDestroyOrPressEffect(int layerCount, Vec3 position, float recycleTime, Names names);
    // One after the other; all go back together.
    Engine::Routine PlayExplosionEffectIE(Names poolNames, Vec3 position, float intervalWaitTime);

    EffectPool m_Pool;
    Ref<SceneObject> m_EffectRoot;
    std::vector<Ref<SceneObject>> m_MonkeyMissileExplodeLauncherEffectObjList;
    std::vector<Ref<SceneObject>> m_ExitArrowCatchObjList;
};

} // namespace Match3Engine
