#pragma once

#include <span>
#include <vector>

#include "engine/render/draw.h"
#include "engine/render/material.h"
#include "engine/scene/component_class.h"

namespace Engine {

class Camera;

// Something to see or touch on a canvas. This base draws nothing: by itself it is an invisible area that
// catches the pointer.
class Graphic : public Component, public IDrawable {
public:
    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }
    float Alpha() const { return m_Color.a; }
    void SetAlpha(float alpha) { m_Color.a = alpha; }

    // Whether the pointer finds it; else what lies behind is hit.
    bool IsRaycastTarget() const { return m_IsRaycastTarget; }
    void SetRaycastTarget(bool isTarget) { m_IsRaycastTarget = isTarget; }

    // Shared with whoever else uses it; nothing: the standard look.
    Ref<Material> GetMaterial() const { return m_Material; }
    void SetMaterial(Ref<Material> material) { m_Material = std::move(material); }

    // The size at which the content looks as it was made.
    virtual Vec2 PreferredSize() const { return {0, 0}; }
    float PreferredWidth() const { return PreferredSize().x; }
    float PreferredHeight() const { return PreferredSize().y; }
    void SetNativeSize();

    // Whether a point of its rectangle counts as touched, in the object's own space.
    virtual bool IsTouchedAt(Vec2) const { return true; }

    // A colour multiplied in by a control, for its pressed and disabled looks.
    void SetControlTint(Color tint) { m_ControlTint = tint; }

    template <class V> void Fields(V& v) {
        v("m_Color", m_Color);
        v("m_IsRaycastTarget", m_IsRaycastTarget);
        v("m_Material", m_Material);
    }

    IDrawable* AsDrawable() override { return IsEnabled() ? this : nullptr; }
    void Draw(DrawList&, const DrawState&) override {}

protected:
    explicit Graphic(bool isRaycastTarget) : m_IsRaycastTarget(isRaycastTarget) {}
    friend struct ComponentClass;
    Graphic() = default;

    Engine::Rect LocalRect() const;
    // The graphic's colour, or another in its place, as vertices take it.
    uint32_t VertexColor() const { return VertexColor(m_Color); }
    uint32_t VertexColor(Color color) const { return Pack(color * m_ControlTint); }
    // Draws quads given in the object's own space, after the mesh effects on the object had their turn.
    void Submit(DrawList& list, const DrawState& state, std::span<Vertex> quads, const Texture* texture);

private:
    Color m_Color;
    Color m_ControlTint;
    bool m_IsRaycastTarget = true;
    Ref<Material> m_Material;
};

// Reshapes what the graphic on the same object draws. The mesh is a stream of separate triangles in the
// object's own space: six vertices a quad, of which 0, 1, 2 and 4 are its corners bottom left, top left, top
// right and bottom right.
class MeshEffect : public Component {
public:
    virtual void ModifyMesh(std::vector<Vertex>& triangles) = 0;

protected:
    MeshEffect() { ++s_Count; }
    ~MeshEffect() override { --s_Count; }

private:
    friend class Graphic;
    static int s_Count; // graphics look for effects only while there are any
};

// Answered by components beside a graphic that let touches through in places, such as the hole of a mask.
class IRaycastFilter {
public:
    virtual ~IRaycastFilter() = default;
    virtual bool IsRaycastLocationValid(Vec2 screenPoint, const Ref<Camera>& camera) = 0;
};

} // namespace Engine
