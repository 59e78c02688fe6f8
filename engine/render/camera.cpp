/*
 * Keeps the list of switched-on cameras and converts points between the world, the viewport and
 * the screen. The screen conversions go through the viewport ones, which take the camera's
 * position, rotation, orthographic size and aspect as they are at the time of the call. The free
 * functions at the end add an object's own space and the shift that effects give it.
 */
#include "engine/render/camera.h"

#include "engine/render/render_texture.h"
#include "engine/render/renderer.h"
#include "engine/scene/look.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Camera> registeredCamera;

namespace {
std::vector<Camera*> s_Cameras;
}

void Camera::OnEnabled() { s_Cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(s_Cameras, this); }

// Sorts the list in place by insertion, so depths 0, 2, 1 take a single swap. The span looks into
// the list itself and is no longer valid once a camera is switched on or off.
std::span<Camera* const> Camera::All() {
    // Almost always in order already. Equal ones stay in the order they were switched on in.
    for (size_t i = 1; i < s_Cameras.size(); ++i) {
        for (size_t k = i; k > 0 && s_Cameras[k]->m_Depth < s_Cameras[k - 1]->m_Depth; --k) {
            std::swap(s_Cameras[k], s_Cameras[k - 1]);
        }
    }
    return s_Cameras;
}

Ref<Camera> Camera::Main() {
    const auto all = All();
    const auto isMain = [](Camera* camera) { return camera->Node().Tag() == "MainCamera"; };
    const auto tagged = std::find_if(all.begin(), all.end(), isMain);
    if (tagged != all.end()) return *tagged;
    const auto first =
        std::find_if(all.begin(), all.end(), [](Camera* camera) { return !camera->CoversWindow(); });
    return first == all.end() ? nullptr : *first;
}

Vec2 Camera::PixelSize() const {
    if (m_Target) return {m_Target->Width(), m_Target->Height()};
    return m_CoversWindow ? Renderer::WindowSize() : Renderer::ScreenSize();
}

float Camera::Aspect() const {
    const Vec2 size = PixelSize();
    return size.x / size.y;
}

// Applied from right to left: move the camera to the origin, undo its rotation, then scale. With a
// size of 5 and an aspect of 2, a point 10 units to the camera's right lands at x 1. The distance
// in z stays in world units.
Mat4 Camera::WorldToView() const {
    // Its scale doesn't matter, as a camera's never does.
    const Mat4 turn = glm::mat4_cast(glm::conjugate(Node().Rotation()));
    Mat4 zoom(1);
    zoom[0][0] = 1 / (m_OrthographicSize * Aspect());
    zoom[1][1] = 1 / m_OrthographicSize;
    Mat4 move(1);
    move[3] = Vec4(-Node().Position(), 1);
    return zoom * turn * move;
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
    const Vec3 view(WorldToView() * Vec4(world, 1));
    return {view.x * 0.5f + 0.5f, view.y * 0.5f + 0.5f, view.z};
}

// Undoes WorldToViewport: with a size of 5 and an aspect of 2, a viewport x of 0.75 lies 5 units
// right of the camera.
Vec3 Camera::ViewportToWorld(Vec3 viewport) const {
    const Vec3 view((viewport.x * 2 - 1) * m_OrthographicSize * Aspect(),
                    (viewport.y * 2 - 1) * m_OrthographicSize, viewport.z);
    return Node().Position() + Node().Rotation() * view;
}

Vec3 Camera::ScreenToViewport(Vec3 screen) const { return screen / Vec3(PixelSize(), 1); }
Vec3 Camera::ViewportToScreen(Vec3 viewport) const { return viewport * Vec3(PixelSize(), 1); }
Vec3 Camera::WorldToScreen(Vec3 world) const { return ViewportToScreen(WorldToViewport(world)); }
Vec3 Camera::ScreenToWorld(Vec3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }
float Camera::DistanceTo(Vec3 world) const { return WorldToViewport(world).z; }
void Camera::Render() { Renderer::DrawInto(*this); }

Vec2 ToScreen(Vec3 world, const Ref<Camera>& camera) {
    return camera ? Vec2(camera->WorldToScreen(world)) : Vec2(world);
}

Vec2 ToScreen(const RectTransform& rect, Vec2 local, const Ref<Camera>& camera) {
    return ToScreen(Look::ShiftOf(rect.Node())(rect.Node().ToWorld({local, 0})), camera);
}

std::optional<Vec2> FromScreen(const RectTransform& rect, Vec2 screenPoint, const Ref<Camera>& camera) {
    // How far the object's own axes reach on the screen, and from that back. Measured over a long way, as a
    // unit may be less than a pixel and lie far from the screen's corner.
    constexpr float kFar = 1024;
    const SceneObject& node = rect.Node();
    const Shift shift = Look::ShiftOf(node);
    const auto seenAt = [&](Vec3 local) { return ToScreen(shift(node.ToWorld(local)), camera); };
    const Vec2 origin = seenAt({0, 0, 0});
    const Vec2 x = (seenAt({kFar, 0, 0}) - origin) / kFar;
    const Vec2 y = (seenAt({0, kFar, 0}) - origin) / kFar;
    // Solves to = a * x + b * y for a and b, taking the way to the screen as linear. For x = (2,
    // 0), y = (0, 2) and to = (10, 6) the area is 4 and the result (5, 3). An area near zero means
    // that the axes fall onto one line, which has no way back.
    const float area = x.x * y.y - x.y * y.x;
    if (std::abs(area) < 1e-6f) return {};
    const Vec2 to = screenPoint - origin;
    return Vec2(to.x * y.y - to.y * y.x, x.x * to.y - x.y * to.x) / area;
}

} // namespace Engine
