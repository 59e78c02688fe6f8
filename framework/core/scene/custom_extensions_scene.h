#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/animation.h"
#include "engine/flow/animator.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/camera.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/toggle.h"
#include "framework/core/scene/helper_scene.h"

namespace Tovin {
class ResLoader;
}

// Short forms for chores on scene objects, for the main thread. The objects must be there.
namespace Tovin::CustomExtensions {

// Calls once, after so many real seconds, whatever the time scale; with 0 or less in the next frame. The call
// is lost when the component's object is deactivated or destroyed before.
Engine::RoutineHandle CallWithDelay(const Ref<Component>& obj, Run<> call, float delay);

// --- placement ---

void ResetTrans(const Ref<SceneObject>& trans, float scaleRate = 1);
void ResetTrs(const Ref<SceneObject>& go);
void ResetLocalAngle(const Ref<SceneObject>& go);
void ResetLocalPos(const Ref<SceneObject>& go);
void SetLocalPos(const Ref<SceneObject>& obj, Engine::Vec3 pos);
void SetPos(const Ref<SceneObject>& obj, Engine::Vec3 pos);
void SetAngle(const Ref<SceneObject>& obj, Engine::Vec3 angle);
// One coordinate in the world, or in the parent.
void SetX(const Ref<SceneObject>& trans, float value);
void SetY(const Ref<SceneObject>& trans, float value);
void SetZ(const Ref<SceneObject>& trans, float value);
void SetLocalX(const Ref<SceneObject>& trans, float value);
void SetLocalY(const Ref<SceneObject>& trans, float value);
void SetLocalZ(const Ref<SceneObject>& trans, float value);
// Turns its z axis to the target, about the vertical only.
void LookAtXZ(const Ref<SceneObject>& trans, Engine::Vec3 target);

// --- the tree ---

// Level by level from the object itself down, inactive ones included.
void IterateSceneObject(const Ref<SceneObject>& go,
                        const std::function<void(const Ref<SceneObject>&)>& handle);
void SetAllLayer(const Ref<SceneObject>& go, int layer);
std::vector<Ref<SceneObject>> GetChildTrsList(const Ref<SceneObject>& trsRoot);
// A descendant by name or path: among the children, then among the first child's own, and so on.
Ref<SceneObject> FindFunc(const Ref<SceneObject>& transform, std::string_view name);
template <class T> Ref<T> FindWithSubString(const Ref<SceneObject>& transform, std::string_view name) {
    const Ref<SceneObject> found = FindFunc(transform, name);
    return found ? found->template Get<T>() : Ref<T>();
}
template <class T> Ref<T> AddMissingComponent(const Ref<SceneObject>& go) {
    return Helper::AddComponent<T>(go);
}
// The one that is on; nothing when all are off.
inline Ref<Engine::Toggle> GetActive(const Ref<Engine::ToggleGroup>& group) { return group->Active(); }

// --- between the board's camera and that of the panels ---

// Places the target where the point appears on the screen.
void ScreenPosition2UIPosition(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                               Engine::Vec3 posInScreen, const Ref<SceneObject>& uiTarget);
void ScenePosition2UIPosition(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                              Engine::Vec3 posInScene, const Ref<SceneObject>& uiTarget);
// The point of the scene, at z 0, below one of the panels.
Engine::Vec3 UIPosToScenePos(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                             Engine::Vec3 uiPos);

// --- looks ---

// Of what the object itself shows; zero when it shows nothing.
Engine::Vec3 GetMeshSize(const Ref<SceneObject>& objRoot);
// Of all that the object and its active descendants show. Throws std::invalid_argument when that is nothing.
Engine::Vec3 GetMeshCenter(const Ref<SceneObject>& objRoot);
// A sprite by its own resource name, else out of the set of sprites that the asset is.
Ref<Engine::Sprite> FindSprite(const Ref<ResLoader>& loader, const std::string& assetName,
                               const std::string& spriteName);
// What a camera has drawn into the texture by now, in the lower left corner of a square picture.
Ref<Engine::Texture> toTexture2D(const Ref<Engine::Texture>& rTex, int size);

// --- animations ---

// Shows that moment of a clip, 0 for its start and 1 for its end, and stays there.
void SampleAnim(const Ref<Engine::Animator>& animator, std::string_view stateName, float normalizedTime);
void SampleAnim(const Ref<Engine::Animation>& animation, std::string_view stateName, float normalizedTime);
void PlayAnim(const Ref<Engine::Animation>& animation, std::string_view stateName);
// At its end the clip will call that function of the components beside the animation. Doesn't start it, in
// spite of its name.
void AddAnimationEventAndPlay(const Ref<Engine::Animation>& animation, const std::string& clipName,
                              const std::string& eventFunction);

// --- bodies, of the object and its active descendants ---

// One tagged "StayKinematic" always is.
void SetRigidBodiesKinematic(const Ref<SceneObject>& obj, bool state);
void SetColliderEnable(const Ref<SceneObject>& obj, bool state);
void AddRigidBodiesForce(const Ref<SceneObject>& obj, Engine::Vec3 force, Engine::ForceMode mode);
void SetRigidBodiesDrag(const Ref<SceneObject>& obj, float dragVal);
void SetRigidBodiesAngularDrag(const Ref<SceneObject>& obj, float dragVal);

} // namespace Tovin::CustomExtensions
