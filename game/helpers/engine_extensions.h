#pragma once

#include <string>
#include <vector>

#include "engine/physics/collider.h"
#include "engine/render/mesh.h"
#include "game/helpers/game_extensions.h"

// More short forms. Beware of the time stamps: unlike GameExtensions, these count the true UTC.
namespace Corvanta::Game::EngineExtensions {

// All that isn't declared here works as there.
using namespace GameExtensions;
using Engine::Vec3;
using Tovin::Component;
using Tovin::Ref;
using Tovin::SceneObject;

// --- time ---

// To the nearest one, as decimal text.
inline std::string GetTimeStamp() { return Tovin::CustomExtensions::GetTimeStampUni(); } // milliseconds
inline std::string GetTimeSecondsStamp() { return Tovin::CustomExtensions::GetTimeStampUniSec(); }

// Calls so often, each time after so many real seconds; with 0 or less once a frame.
Engine::RoutineHandle DoMultiTimeWithDelay(const Ref<Component>& obj, Tovin::Run<> call, float delay,
                                           int totalCount);

// --- values ---

// x to the power of y, with two decimals. 1 for a y below 1.
double GetPowNumber(float x, int y);

// --- what lies where; each once per collider ---

// Whether a point lies on a strip of that width from start to end.
bool IsInRect(Vec3 point, Vec3 startPos, Vec3 endPos, float width);
// Whether a point, seen from above, lies in the sector that opens by that angle from start towards end, with
// its arc cut straight to the end point.
bool IsInSector(Vec3 point, Vec3 startPos, Vec3 endPos, float angle);

template <class T> std::vector<Ref<T>> CheckInSphere(Vec3 startPos, float radius) {
    std::vector<Ref<T>> found;
    for (const auto& collider : Engine::Physics::OverlapSphere(startPos, radius)) {
        if (const Ref<T> component = collider->Node().template Get<T>()) found.push_back(component);
    }
    return found;
}
// The last one first.
template <class T> std::vector<Ref<T>> CheckInRect(Vec3 startPos, Vec3 endPos, float width) {
    const float length = glm::distance(startPos, endPos);
    auto found =
        CheckInSphere<T>((startPos + endPos) * 0.5f, 2 * std::sqrt(length * length + width * width / 4));
    std::erase_if(found, [&](const Ref<T>& component) {
        return !IsInRect(component->Node().Position(), startPos, endPos, width);
    });
    std::reverse(found.begin(), found.end());
    return found;
}
template <class T> std::vector<Ref<T>> CheckInTriangle(Vec3 startPos, Vec3 endPos, float angle) {
    auto found = CheckInSphere<T>(startPos, 2 * glm::distance(startPos, endPos));
    std::erase_if(found, [&](const Ref<T>& component) {
        return !IsInSector(component->Node().Position(), startPos, endPos, angle);
    });
    return found;
}

// --- scene objects ---

// Whether the pointer is over the element or one below it, as its canvas sees it.
bool CheckClickOn(const Ref<SceneObject>& target);

// --- bodies and what is seen ---

// Whether nothing on the object and its active descendants moves faster than 0.5 along any axis.
bool IsAllRigidBodyQuiet(const Ref<SceneObject>& obj);

// Shared with others that look the same.
inline Ref<Engine::Material> GetMaterial(const Ref<Engine::WorldRenderer>& renderer) {
    return renderer->SharedMaterial();
}
inline std::shared_ptr<const Engine::Mesh> GetMesh(const Ref<Engine::MeshFilter>& filter) {
    return filter->SharedMesh();
}

} // namespace Corvanta::Game::EngineExtensions
