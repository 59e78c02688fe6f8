/*
 * Adds a sprite, a colour and two flip flags to the base's sorting and material. The setters only
 * store their values.
 */
#pragma once

#include "engine/render/world_renderer.h"

namespace Engine {

// Shows a sprite at its object's place in the world.
class SpriteRenderer final : public WorldRenderer {
public:
    Ref<Sprite> GetSprite() const { return m_Sprite; }
    void SetSprite(const Ref<Sprite>& sprite) { m_Sprite = sprite; }
    Color GetColor() const { return m_Color; }
    void SetColor(Color color) { m_Color = color; }
    float Alpha() const { return m_Color.a; }
    // Changes the opacity alone, whereas SetColor replaces it together with the colour.
    void SetAlpha(float alpha) { m_Color.a = alpha; }
    void SetFlip(bool x, bool y) { m_FlipX = x, m_FlipY = y; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    // Visits the base's fields first, then its own, handing the visitor each member by name.
    template <class V> void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("m_Sprite", m_Sprite);
        v("m_Color", m_Color);
        v("m_FlipX", m_FlipX);
        v("m_FlipY", m_FlipY);
    }

private:
    // Around the object, in its own space.
    Rect LocalRect() const;

    Ref<Sprite> m_Sprite;
    Color m_Color;
    bool m_FlipX = false, m_FlipY = false;
};

} // namespace Engine
