#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

class MonkeyMissile;

// One missile of a launcher. Any of these objects may be missing.
struct ExplosionLaunchStruct {
    Ref<SceneObject> prepareObj;   // shown while the missile waits for its turn
    Ref<SceneObject> lightObj;     // shown when it is fired
    Ref<SceneObject> hiddeObj;     // hidden when its turn comes
    Ref<SceneObject> launchObj;    // the missile itself
    Ref<SceneObject> endEffectObj; // hidden when it has arrived

    template <class V> void Fields(V& v) {
        v("prepareObj", prepareObj);
        v("lightObj", lightObj);
        v("hiddeObj", hiddeObj);
        v("launchObj", launchObj);
        v("endEffectObj", endEffectObj);
    }
    void HiddleEndEffect() const;
    // Nothing without one.
    Ref<MonkeyMissile> Missile() const;
};

// Fires a monkey's missiles one after another. From the first to the last arrival the board neither falls nor
// can be played. Gone when all is over.
class MonkeyMissileLauncher final : public Component {
public:
    // Each missile chooses its target, then they fly. Once.
    void StartFly();

    // Each missile tells both, once.
    void ChildReachTarget();
    void ChildReachTargetAndPlayEffectFinished();

    template <class V> void Fields(V& v) { v("launchStartEffectList", launchStartEffectList); }

protected:
    void OnDisabled() override;

private:
    void FindTarget() const;
    Engine::Routine LaunchMissile();

    std::vector<ExplosionLaunchStruct> launchStartEffectList;
    int monkeyMissileReachTargetAndPlayEffectFinished = 0;
    int monkeyMissileReach = 0;
    bool m_IsBoardHeld = false;
};

} // namespace Match3Engine
