#include "engine/render/camera.h"

#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Camera> registered;

static Vec2 ViewSize(float orthographicSize) {
    const Vec2 screen = Renderer::ScreenSize();
    return Vec2(screen.x / screen.y, 1) * 2.0f * orthographicSize;
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
    // The camera's own scale doesn't change what it sees.
    const Vec3 local = glm::inverse(Node().Rotation()) * (world - Node().Position());
    return {Vec2(local) / ViewSize(m_OrthographicSize) + 0.5f, local.z};
}

Vec3 Camera::ViewportToWorld(Vec3 viewport) const {
    const Vec3 local((Vec2(viewport) - 0.5f) * ViewSize(m_OrthographicSize), viewport.z);
    return Node().Position() + Node().Rotation() * local;
}

Vec3 Camera::ScreenToViewport(Vec3 screen) const { return {Vec2(screen) / Renderer::ScreenSize(), screen.z}; }
Vec3 Camera::ViewportToScreen(Vec3 viewport) const { return {Vec2(viewport) * Renderer::ScreenSize(), viewport.z}; }
Vec3 Camera::WorldToScreen(Vec3 world) const { return ViewportToScreen(WorldToViewport(world)); }
Vec3 Camera::ScreenToWorld(Vec3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }

} // namespace Engine
