/*
 * Answers questions about positions, the pointer and moving bodies, and offers a repeated call and
 * a decimal power. IsInRect and IsInSector are the exact tests that the header's CheckInRect and
 * CheckInTriangle apply after a rough sphere search. Both take their heading from Direction, so
 * they share its answer for equal points.
 */
#include "game/helpers/engine_extensions.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/input/input.h"
#include "engine/ui/raycaster.h"
#include "framework/core/text/helper_text.h"

namespace Corvanta::Game::EngineExtensions {
namespace {

constexpr Vec3 kUp{0, 1, 0}, kForward{0, 0, 1};

// Takes its arguments by value, since they must outlive the caller's while the routine is
// suspended. It waits before the first call too, and a totalCount of 0 or less never calls.
Engine::Routine RepeatedCall(Tovin::Run<> call, float delay, int totalCount) {
    for (int count = 0; count < totalCount; ++count) {
        co_await (delay > 0 ? Engine::RealSeconds(delay) : Engine::NextFrame());
        if (call) call();
    }
}

// Normalizing a zero vector gives no usable direction, so equal points count as facing forward.
Vec3 Direction(Vec3 from, Vec3 to) { return from == to ? kForward : glm::normalize(to - from); }

// Half the cross product of two sides in x and z; height plays no part.
float TriangleArea(Vec3 a, Vec3 b, Vec3 c) {
    return std::abs((b.x - a.x) * (c.z - a.z) - (c.x - a.x) * (b.z - a.z)) / 2;
}
// From above, with some leeway.
bool IsINTriangle(Vec3 point, Vec3 a, Vec3 b, Vec3 c) {
    // A point inside splits the triangle into three parts that add up to its area; outside, they
    // add up to more. For corners (0,0), (2,0), (0,2) and the point (2,2) the parts make 6 against
    // 2.
    const float parts = TriangleArea(a, b, point) + TriangleArea(a, point, c) + TriangleArea(point, b, c);
    return std::abs(TriangleArea(a, b, c) - parts) <= 0.01f;
}

} // namespace

Engine::RoutineHandle DoMultiTimeWithDelay(const Ref<Component>& obj, Tovin::Run<> call, float delay,
                                           int totalCount) {
    return obj->StartRoutine(RepeatedCall(std::move(call), delay, totalCount));
}

double GetPowNumber(float x, int y) {
    using Tovin::Helper::String2Double;
    const double factor =
        String2Double(Tovin::Format("{0}", x)); // 1.2 is meant, not its nearest binary number
    double product = 1;
    for (int i = 0; i < y; ++i) product *= factor;
    // Rounds once at the end, so the steps before keep full precision.
    return String2Double(Tovin::Format("{0:F2}", product));
}

bool IsInRect(Vec3 point, Vec3 startPos, Vec3 endPos, float width) {
    const Vec3 forward = Direction(startPos, endPos);
    const Vec3 across = glm::cross(kUp, forward);
    // For a vertical direction the cross product vanishes and can't be normalized, so the x axis
    // steps in.
    const Vec3 right = glm::length(across) < 1e-5f ? Vec3(1, 0, 0) : glm::normalize(across); // upright
    // Seen from the middle of each side but the last, the point lies no further out than the start does.
    const Vec3 sides[] = {startPos - right * (width / 2), startPos + right * (width / 2), endPos};
    // From (0,0,0) to (0,0,10) with width 4, the point (3,0,5) fails at the side (2,0,0): (1,0,5)
    // times (-2,0,0) is -2. With x = 1 it passes all tests.
    return glm::dot(forward, point - startPos) >= 0 && std::ranges::all_of(sides, [&](Vec3 side) {
               return glm::dot(point - side, startPos - side) >= 0;
           });
}

bool IsInSector(Vec3 point, Vec3 startPos, Vec3 endPos, float angle) {
    const float half = glm::radians(angle) / 2, radius = glm::distance(startPos, endPos);
    const glm::quat turn(kForward, Direction(startPos, endPos));
    const auto tip = [&](float side) {
        // Swings a forward vector half the angle to one side, then turns it towards the end. At 90
        // degrees and radius 10, the tips lie about 7.07 ahead and 7.07 aside.
        return startPos + turn * Vec3(side * std::sin(half), 0, std::cos(half)) * radius;
    };
    return IsINTriangle(point, tip(-1), endPos, startPos) || IsINTriangle(point, tip(1), endPos, startPos);
}

bool CheckClickOn(const Ref<SceneObject>& target) {
    const Ref<SceneObject> parent = target->Parent();
    // The search starts at the parent, so a target without one gives false.
    const auto raycaster = parent ? parent->GetInParents<Engine::Raycaster>() : Ref<Engine::Raycaster>();
    if (!raycaster) return false;
    std::vector<Engine::RaycastHit> hits;
    raycaster->Raycast(Engine::Input::PointerPosition(), hits);
    // Only the last hit counts: if it lies outside the target, the answer is false even when the
    // target was hit too.
    return !hits.empty() && hits.back().Node().IsInside(*target);
}

bool IsAllRigidBodyQuiet(const Ref<SceneObject>& obj) {
    constexpr float kQuiet = 0.5f;
    for (const auto& body : obj->GetAllInChildren<Engine::RigidBody>()) {
        for (int axis = 0; axis < 3; ++axis) {
            // Axes are judged one by one, so (0.4, 0.4, 0.4) is quiet though its speed is about
            // 0.69.
            if (std::abs(body->velocity[axis]) > kQuiet) return false;
        }
    }
    return true;
}

} // namespace Corvanta::Game::EngineExtensions
