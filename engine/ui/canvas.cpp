/*
 * Keeps a root canvas fitted to its camera's view and passes sorting and visibility down while
 * drawing. Fit runs when the canvas is enabled, late in each frame, and after a change of camera
 * or reference resolution; it takes the size from the CanvasScaler and then scales the object to
 * fill the view. Enter changes the draw state for what stands below.
 */
#include "engine/ui/canvas.h"

#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Canvas> canvasRegistered;
static const RegisterComponent<CanvasScaler> scalerRegistered;
static const RegisterComponent<CanvasGroup> registeredCanvasGroup;

// In front of its camera, with room on both sides for what stands out of the canvas.
static constexpr float kDistance = 100;

Ref<Canvas> Canvas::Root() const {
    Ref<Canvas> root;
    // Goes on to the top and keeps the last canvas found, so one in between doesn't end the
    // search.
    for (const SceneObject* node = &Node(); node; node = node->Parent().Get()) {
        if (const auto canvas = node->Get<Canvas>()) root = canvas;
    }
    return root;
}

Ref<Camera> Canvas::GetCamera() const {
    const auto root = Root();
    return root ? root->m_Camera : m_Camera;
}

void Canvas::SetCamera(Ref<Camera> camera) {
    m_Camera = std::move(camera);
    Fit();
}

void Canvas::Fit() {
    RectTransform* rect = Node().Rect();
    const Vec2 screen = Renderer::ScreenSize();
    // A nested canvas keeps its place, and an empty screen would lead to a division by zero below.
    if (!m_Camera || !rect || screen.x <= 0 || screen.y <= 0 || !IsRoot()) return;

    const auto scaler = Node().Get<CanvasScaler>();
    const Vec2 size = screen / (scaler ? scaler->ScaleFactor() : 1);
    rect->SetPivot({0.5f, 0.5f});
    rect->SetSize(size);

    SceneObject& node = Node();
    const SceneObject& view = m_Camera->Node();
    const Vec3 position = view.Position() + view.Rotation() * Vec3(0, 0, kDistance);
    // The view is twice the orthographic size high. With a size of 10 and a canvas 1000 high, a
    // unit becomes 0.02.
    const float scale = 2 * m_Camera->OrthographicSize() / size.y;
    // Only what differs, as everything below has to be placed anew after a change.
    if (node.Rotation() != view.Rotation()) node.SetRotation(view.Rotation());
    if (node.LocalScale() != Vec3(scale)) node.SetLocalScale(scale);
    if (node.Position() != position) node.SetPosition(position);
}

void Canvas::OnEnabled() { Fit(); }
void Canvas::OnLateFrame() { Fit(); }

DrawOrder Canvas::OrderBelow(const DrawOrder& above, bool isRoot) const {
    if (!isRoot && !m_OverridesSorting) return above;
    return {SortingLayerRank(m_SortingLayer), m_SortingOrder, 0};
}

void Canvas::Enter(DrawList&, DrawState& state) {
    // No canvas entered yet means this is the root. To be asked before the next line fills it in.
    state.order = OrderBelow(state.order, state.canvas == nullptr);
    state.canvas = this;
    // Hiding is only ever added, so an enabled canvas below a disabled one stays hidden.
    state.isHidden = state.isHidden || !IsEnabled();
}

void CanvasScaler::SetReferenceResolution(Vec2 resolution) {
    m_ReferenceResolution = resolution;
    if (const auto canvas = Node().Get<Canvas>()) canvas->Fit();
}

float CanvasScaler::ScaleFactor() const {
    const float width = Renderer::ScreenSize().x;
    // Only the width counts: 1500 pixels at a reference of 750 give 2. The fallback of 1 keeps Fit
    // from dividing by zero.
    return width > 0 && m_ReferenceResolution.x > 0 ? width / m_ReferenceResolution.x : 1;
}

} // namespace Engine
