/*
 * The last step of drawing that graphics share. Submit takes quads in the object's space, lets the
 * mesh effects beside the graphic reshape them, moves them to world space and adds them to the
 * draw list.
 */
#include "engine/ui/graphic.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Graphic> registeredGraphic;

int MeshEffect::s_Count = 0;

void Graphic::SetNativeSize() {
    const Vec2 size = PreferredSize();
    // A preferred size of zero means there is none, and the rectangle is kept.
    if (Node().Rect() && size.x > 0 && size.y > 0) Node().Rect()->SetSize(size);
}

Rect Graphic::LocalRect() const { return Node().Rect() ? Node().Rect()->LocalRect() : Engine::Rect{}; }

void Graphic::Submit(DrawList& list, const DrawState& state, std::span<Vertex> quads,
                     const Texture* texture) {
    // The first vertex speaks for all of them; alpha is the top byte.
    if (quads.empty()) return;
    // A material may show something without looking at the colour.
    const bool isTransparent = quads[0].color >> 24 == 0;
    if (state.opacity <= 0 || (isTransparent && !m_Material)) return;

    const Mat4& world = Node().WorldMatrix();
    const auto place = [&](std::span<Vertex> vertices) {
        // Works in place: the caller's quads hold world positions afterwards and have to be built
        // anew for the next draw.
        for (Vertex& vertex : vertices) vertex.position = Vec3(world * Vec4(vertex.position, 1));
    };

    static std::vector<Vertex> s_Triangles;
    s_Triangles.clear();
    // Effects run in component order, each on the result of the one before. Quads become triangles
    // only once an enabled effect is found.
    for (size_t i = 0; MeshEffect::s_Count > 0 && i < Node().Components().size(); ++i) {
        auto* effect = dynamic_cast<MeshEffect*>(Node().Components()[i]);
        if (!effect || !effect->IsEnabled() || effect->IsGone()) continue;
        if (s_Triangles.empty()) {
            for (size_t quad = 0; quad + 3 < quads.size(); quad += 4) {
                for (size_t corner : {0, 1, 2, 2, 3, 0}) s_Triangles.push_back(quads[quad + corner]);
            }
        }
        effect->ModifyMesh(s_Triangles);
        // An effect may leave nothing to draw. Going on would take the empty list for "no effect"
        // and draw the plain quads.
        if (s_Triangles.empty()) return;
    }

    if (s_Triangles.empty()) {
        place(quads);
        list.AddQuads(state, quads, texture, m_Material.Get());
    } else {
        place(s_Triangles);
        list.AddTriangles(state, s_Triangles, texture, m_Material.Get());
    }
}

} // namespace Engine
