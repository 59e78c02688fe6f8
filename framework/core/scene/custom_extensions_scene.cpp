/*
 * Free functions that place, walk, measure and animate scene objects, and set up their bodies.
 * Much of the work goes to the engine or to Helper; what is added here is mostly order, such as
 * which match wins in a search or which animation setting comes last. No state is kept between
 * calls. Most functions use their objects without a check, so a caller has to pass ones that
 * exist.
 */
#include "framework/core/scene/custom_extensions_scene.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/physics/collider.h"
#include "engine/render/world_renderer.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/widgets/sprites_data.h"

namespace Tovin::CustomExtensions {
namespace {

using Engine::RigidBody;
using Engine::Vec3;

Engine::Routine DelayedCall(Run<> call, float delay) {
    co_await (delay > 0 ? Engine::RealSeconds(delay) : Engine::NextFrame());
    // An empty call is allowed and just lets the time pass.
    if (call) call();
}

// Works on a copy, so the setters below read the whole position, change one axis (0 is x, 1 is y,
// 2 is z) and write it back.
Vec3 With(Vec3 v, int axis, float value) {
    v[axis] = value;
    return v;
}

} // namespace

Engine::RoutineHandle CallWithDelay(const Ref<Component>& obj, Run<> call, float delay) {
    return obj->StartRoutine(DelayedCall(std::move(call), delay));
}

void ResetTrans(const Ref<SceneObject>& trans, float scaleRate) {
    ResetTrs(trans);
    // Must follow the reset, which puts the scale back to 1.
    trans->SetLocalScale(scaleRate);
}
void ResetTrs(const Ref<SceneObject>& go) { Helper::ResetTransform(go); }
void ResetLocalAngle(const Ref<SceneObject>& go) { go->SetLocalEuler(Vec3(0)); }
void ResetLocalPos(const Ref<SceneObject>& go) { go->SetLocalPosition(Vec3(0)); }
void SetLocalPos(const Ref<SceneObject>& obj, Vec3 pos) { obj->SetLocalPosition(pos); }
void SetPos(const Ref<SceneObject>& obj, Vec3 pos) { obj->SetPosition(pos); }
void SetAngle(const Ref<SceneObject>& obj, Vec3 angle) { obj->SetLocalEuler(angle); }
void SetX(const Ref<SceneObject>& trans, float value) {
    trans->SetPosition(With(trans->Position(), 0, value));
}
void SetY(const Ref<SceneObject>& trans, float value) {
    trans->SetPosition(With(trans->Position(), 1, value));
}
void SetZ(const Ref<SceneObject>& trans, float value) {
    trans->SetPosition(With(trans->Position(), 2, value));
}
void SetLocalX(const Ref<SceneObject>& trans, float value) {
    trans->SetLocalPosition(With(trans->LocalPosition(), 0, value));
}
void SetLocalY(const Ref<SceneObject>& trans, float value) {
    trans->SetLocalPosition(With(trans->LocalPosition(), 1, value));
}
void SetLocalZ(const Ref<SceneObject>& trans, float value) {
    trans->SetLocalPosition(With(trans->LocalPosition(), 2, value));
}

// The height difference is ignored, and the rotation is replaced as a whole, so an earlier tilt is
// lost. With x before z in atan2, a target straight along z gives 0 degrees and one along x gives
// 90. A target right above or below has no direction, and the object keeps its rotation.
void LookAtXZ(const Ref<SceneObject>& trans, Vec3 target) {
    const Vec3 way = target - trans->Position();
    if (way.x == 0 && way.z == 0) return;
    trans->SetRotation(Engine::FromEuler({0, Helper::Radian2Angle(std::atan2(way.x, way.z)), 0}));
}

void IterateSceneObject(const Ref<SceneObject>& go,
                        const std::function<void(const Ref<SceneObject>&)>& handle) {
    std::vector<Ref<SceneObject>> level{go};
    while (!level.empty()) {
        std::vector<Ref<SceneObject>> next;
        for (const Ref<SceneObject>& object : level) {
            if (handle) handle(object);
            // Checked after the handler, which may have destroyed the object. Children are read
            // after it too, so those it adds are visited in the next round.
            if (!object) continue;
            const auto children = GetChildTrsList(object);
            next.insert(next.end(), children.begin(), children.end());
        }
        level = std::move(next);
    }
}

void SetAllLayer(const Ref<SceneObject>& go, int layer) { Helper::SetLayerRecursively(go, layer); }

// Returns a list of its own, so the caller may move or destroy children while going through it.
std::vector<Ref<SceneObject>> GetChildTrsList(const Ref<SceneObject>& trsRoot) {
    std::vector<Ref<SceneObject>> children;
    for (SceneObject* child : trsRoot->Children())
        if (!child->IsGone()) children.push_back(child);
    return children;
}

// Each object asks its own children before it descends, and one branch is finished before the
// next. With A/B/Title and C/Title, a search for "Title" from the root gives the one in A/B,
// though the other is less deep. Nothing is returned when no branch has it.
Ref<SceneObject> FindFunc(const Ref<SceneObject>& transform, std::string_view name) {
    Ref<SceneObject> found = transform->Find(name);
    for (const Ref<SceneObject>& child : GetChildTrsList(transform)) {
        if (found) break;
        found = FindFunc(child, name);
    }
    return found;
}

void ScreenPosition2UIPosition(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                               Vec3 posInScreen, const Ref<SceneObject>& uiTarget) {
    // Viewport coordinates are relative to a camera's own view, which lets a point pass between
    // two cameras with different positions and sizes.
    uiTarget->SetPosition(uiCamera->ViewportToWorld(sceneCamera->ScreenToViewport(posInScreen)));
    // The converted point brings a depth from the scene camera. Local z 0 puts the target level
    // with its parent again.
    SetLocalZ(uiTarget, 0);
}

void ScenePosition2UIPosition(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                              Vec3 posInScene, const Ref<SceneObject>& uiTarget) {
    uiTarget->SetPosition(uiCamera->ViewportToWorld(sceneCamera->WorldToViewport(posInScene)));
    SetLocalZ(uiTarget, 0);
}

Vec3 UIPosToScenePos(const Ref<Engine::Camera>& sceneCamera, const Ref<Engine::Camera>& uiCamera,
                     Vec3 uiPos) {
    return With(sceneCamera->ViewportToWorld(uiCamera->WorldToViewport(uiPos)), 2, 0);
}

Vec3 GetMeshSize(const Ref<SceneObject>& objRoot) {
    const auto renderer = objRoot->Get<Engine::WorldRenderer>();
    return renderer ? renderer->WorldBounds().Size() : Vec3(0);
}

// The plain average of the renderers' centers, each with the same weight whatever its size, and
// not the middle of their joint bounds: centers at x 0, 0 and 9 give 3. The throw also keeps the
// division from meeting a count of 0.
Vec3 GetMeshCenter(const Ref<SceneObject>& objRoot) {
    const auto renderers = objRoot->GetAllInChildren<Engine::WorldRenderer>();
    if (renderers.empty()) throw std::invalid_argument("Shows nothing: " + objRoot->Name());
    Vec3 sum(0);
    for (const auto& renderer : renderers) sum += renderer->WorldBounds().Center();
    return sum / static_cast<float>(renderers.size());
}

Ref<Engine::Sprite> FindSprite(const Ref<ResLoader>& loader, const std::string& assetName,
                               const std::string& spriteName) {
    // A resource of another type under this name counts as not found, and the search goes on in
    // the set.
    if (const auto sprite = loader->LoadSync(spriteName).As<Engine::Sprite>()) return sprite;
    const auto set = loader->LoadSync(assetName).As<SpritesData>();
    return set ? set->Find(spriteName) : nullptr;
}

Ref<Engine::Texture> toTexture2D(const Ref<Engine::Texture>& rTex, int size) {
    const Engine::Pixels from = rTex->Read();
    const int width = std::min(from.size.x, size);
    const int height =
        from.rgba.empty() ? 0 : std::min(from.size.y, size); // empty when nothing was drawn yet
    std::vector<uint8_t> pixels(static_cast<size_t>(size) * static_cast<size_t>(size) * 4);
    for (int row = 0; row < height; ++row) { // from the lowest, which comes last
        const auto source = from.rgba.begin() + (from.size.y - 1 - row) * from.size.x * 4;
        std::copy_n(source, width * 4, pixels.begin() + (size - 1 - row) * size * 4);
    }
    return Engine::Assets::Keep(std::make_unique<Engine::Texture>(size, size, pixels));
}

void SampleAnim(const Ref<Engine::Animator>& animator, std::string_view stateName, float normalizedTime) {
    animator->Hold(stateName, normalizedTime);
}
void SampleAnim(const Ref<Engine::Animation>& animation, std::string_view stateName, float normalizedTime) {
    PlayAnim(animation, stateName);
    animation->SetNormalizedTime(normalizedTime);
    // Must come last, since PlayAnim sets the speed to 1.
    animation->SetSpeed(0);
}
void PlayAnim(const Ref<Engine::Animation>& animation, std::string_view stateName) {
    // SampleAnim may have left the speed at 0, and the clip would then stand still.
    animation->SetSpeed(1);
    animation->Play(stateName);
}
void AddAnimationEventAndPlay(const Ref<Engine::Animation>& animation, const std::string& clipName,
                              const std::string& eventFunction) {
    animation->AddEndEvent(clipName, eventFunction);
}

void SetRigidBodiesKinematic(const Ref<SceneObject>& obj, bool state) {
    for (const auto& body : obj->GetAllInChildren<RigidBody>()) {
        // The tag wins over the argument: with state false, a tagged body is still set to
        // kinematic.
        body->isKinematic = state || body->Node().Tag() == "StayKinematic";
    }
}
void SetColliderEnable(const Ref<SceneObject>& obj, bool state) { Helper::SetCollider(obj, state); }
void AddRigidBodiesForce(const Ref<SceneObject>& obj, Vec3 force, Engine::ForceMode mode) {
    // Each body gets the full force, not a share of it.
    for (const auto& body : obj->GetAllInChildren<RigidBody>()) body->AddForce(force, mode);
}
void SetRigidBodiesDrag(const Ref<SceneObject>& obj, float dragVal) {
    for (const auto& body : obj->GetAllInChildren<RigidBody>()) body->drag = dragVal;
}
void SetRigidBodiesAngularDrag(const Ref<SceneObject>& obj, float dragVal) {
    for (const auto& body : obj->GetAllInChildren<RigidBody>()) body->angularDrag = dragVal;
}

} // namespace Tovin::CustomExtensions
