#pragma once

#include <string>

#include "engine/render/draw.h"
#include "engine/render/material.h"
#include "engine/scene/component.h"

namespace Engine {

// Base of what is drawn in the world without a rectangle: sprites, lines, particles. Under a canvas it takes
// the canvas's place in the drawing order until it is given an order of its own.
class WorldRenderer : public Component, public IDrawable {
public:
    const std::string& SortingLayer() const { return m_SortingLayer; }
    void SetSortingLayer(std::string name) { m_SortingLayer = std::move(name); }
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

    // Shared with everything else that has it. None: plain.
    Ref<Material> SharedMaterial() const { return m_Material; }
    void SetMaterial(const Ref<Material>& material);
    // A copy that only this renderer shows, made when first asked for; empty without a material.
    Ref<Material> OwnMaterial();

    // The box around what it shows, in the world.
    struct Bounds {
        Vec3 min{0, 0, 0}, max{0, 0, 0};
        Vec3 Center() const { return (min + max) * 0.5f; }
        Vec3 Size() const { return max - min; }
    };
    virtual Bounds WorldBounds() const = 0;

    IDrawable* AsDrawable() override { return this; }

    template <class V> void Fields(V& v) {
        v("m_SortingLayer", m_SortingLayer);
        v("m_SortingOrder", m_SortingOrder);
        v("m_Material", m_Material);
    }

protected:
    DrawState Placed(const DrawState& state) const;

private:
    std::string m_SortingLayer = "Default";
    int m_SortingOrder = 0;
    Ref<Material> m_Material;
    std::unique_ptr<Material> m_OwnMaterial;
};

} // namespace Engine
