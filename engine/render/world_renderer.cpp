/*
 * Manages a renderer's shared or own material and works out its place in the drawing order.
 */
#include "engine/render/world_renderer.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"

namespace Engine {

void WorldRenderer::SetMaterial(const Ref<Material>& material) {
    // Setting the own copy again must not go on to the reset, which would destroy it.
    if (material && material == m_OwnMaterial.get()) return;
    m_Material = material;
    m_OwnMaterial.reset();
}

Ref<Material> WorldRenderer::OwnMaterial() {
    if (!m_OwnMaterial && m_Material) {
        m_OwnMaterial = m_Material->Copy();
        // From now on SharedMaterial returns the copy as well.
        m_Material = m_OwnMaterial.get();
    }
    return m_OwnMaterial.get();
}

DrawState WorldRenderer::Placed(const DrawState& state) const {
    DrawState placed = state;
    const int layer = SortingLayerRank(m_SortingLayer);
    // Default sorting under a canvas keeps the order that was passed in.
    if (state.canvas && layer == 0 && m_SortingOrder == 0) return placed;
    placed.order = {layer, m_SortingOrder, 0};
    const Camera* camera = Renderer::DrawingCamera();
    // In steps, as equal places differ by rounding and must keep the hierarchy's order.
    if (camera && !state.canvas)
        placed.order.depth = std::round(camera->DistanceTo(Node().Position()) * 1000) / 1000;
    return placed;
}

} // namespace Engine
