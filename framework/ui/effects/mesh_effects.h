#pragma once

#include "engine/render/mesh.h"
#include "engine/ui/graphic.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Stretches the image on its object onto four free points.
class UIMeshModify final : public Engine::MeshEffect {
public:
    void ModifyMesh(std::vector<Engine::Vertex>& triangles) override;
    // Bottom left, top left, top right and bottom right, in the object's own space.
    void SetBindPos(std::vector<Engine::Vec3> points) { m_BindPos = std::move(points); }

    template <class V> void Fields(V& v) { v("m_BindPos", m_BindPos); }

private:
    std::vector<Engine::Vec3> m_BindPos;
};

// Makes one mesh of all below its object as soon as it appears, each part with its own material and picture,
// so that what never moves by itself is one thing to draw.
class CombineMesh final : public Component {
public:
    template <class V> void Fields(V&) {}

protected:
    void OnFirstFrame() override;
};

} // namespace Tovin
