#pragma once

#include <memory>

#include "engine/render/material.h"
#include "engine/ui/raw_image.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Makes a picture that fills the screen a black mask with a hole over a node, in a material of the shader
// "HighlightHole". Inside a scroll view the hole shows no more than that does.
class GuideHighlightMask final : public Component {
public:
    enum class Shape { NONE, Square, Circle, CircleSquare };

    Shape shape() const { return m_Shape; }
    void SetShape(Shape shape) { m_Shape = shape; }
    Ref<SceneObject> target() const { return m_Target; }
    void SetTarget(const Ref<SceneObject>& target);
    // Of round corners: the radius as a share of the hole's shorter side.
    float radiumRadio() const { return m_RadiumRadio; }
    void SetRadiumRadio(float ratio) { m_RadiumRadio = ratio; }

    template <class V> void Fields(V& v) {
        v("m_Shape", m_Shape);
        v("m_Target", m_Target);
        v("m_Material", m_Material);
        v("m_RawImage", m_RawImage);
        v("m_RadiumRadio", m_RadiumRadio);
    }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    Shape m_Shape = Shape::Square;
    Ref<SceneObject> m_Target;
    Ref<Engine::Material> m_Material;
    Ref<Engine::RawImage> m_RawImage; // by default the one on the same object
    float m_RadiumRadio = 1;

    std::unique_ptr<Engine::Material> m_OwnMaterial;
    bool m_IsDirty = true;
    Ref<SceneObject> m_ScrollView; // around the target
};

} // namespace Tovin
