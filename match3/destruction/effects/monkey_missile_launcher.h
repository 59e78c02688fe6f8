#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// One missile of a launcher. All of these objects may be missing.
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
};

// Fires a monkey's missiles one after another and tells when all have arrived. Gone when all is over.
class MonkeyMissileLauncher final : public Engine::Component {
public:
    // Each missile chooses its target, then they fly. Once.
    void StartFly();

    void ChildReachTarget();
    void ChildReachTargetAndPlayEffectFinished();

    template <class V> void Fields(V& v) { v("launchStartEffectList", launchStartEffectList); }

private:
    std::vector<ExplosionLaunchStruct> launchStartEffectList;
    int monkeyMissileReachTargetAndPlayEffectFinished = 0;
    int monkeyMissileReach = 0;
};

} // namespace Match3Engine
