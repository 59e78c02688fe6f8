#pragma once

#include "engine/render/texture.h"
#include "engine/ui/graphic.h"

namespace Engine {

// Shows a sprite, or a plain rectangle without one.
class Image final : public Graphic {
public:
    enum class Type {
        Simple, // stretched to the rectangle
        Sliced, // corners keep their size, see Sprite::Border
        Filled, // only the part that FillAmount tells
    };
    enum class Fill { Horizontal, Vertical, Radial };

    Ref<Sprite> GetSprite() const { return m_Sprite; }
    void SetSprite(Ref<Sprite> sprite) { m_Sprite = std::move(sprite); }
    // Shown in the sprite's place until it is taken back with nothing.
    void SetOverrideSprite(Ref<Sprite> sprite) { m_OverrideSprite = std::move(sprite); }

    Type GetType() const { return m_Type; }
    void SetType(Type type) { m_Type = type; }
    // From the left, from the bottom, or clockwise from the top; reversed: the other way round.
    void SetFill(Fill fill, bool isReversed = false);
    float FillAmount() const { return m_FillAmount; }
    // Kept within 0 to 1. No number, as the share of nothing, is 0.
    void SetFillAmount(float amount) { m_FillAmount = amount > 0 ? std::min(amount, 1.0f) : 0; }
    // Fits the sprite into the rectangle without distorting it.
    void SetPreserveAspect(bool preserve) { m_PreservesAspect = preserve; }
    // Touches count only where the sprite is at least this opaque; 0: anywhere in the rectangle.
    void SetAlphaHitThreshold(float threshold) { m_AlphaHitThreshold = threshold; }

    Vec2 PreferredSize() const override;
    bool IsTouchedAt(Vec2 point) const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        Graphic::Fields(v);
        v("m_Sprite", m_Sprite);
        v("m_Type", m_Type);
        v("m_Fill", m_Fill);
        v("m_IsFillReversed", m_IsFillReversed);
        v("m_FillAmount", m_FillAmount);
        v("m_PreservesAspect", m_PreservesAspect);
        v("m_AlphaHitThreshold", m_AlphaHitThreshold);
    }

private:
    const Sprite* Shown() const;
    Engine::Rect DrawnRect() const;

    Ref<Sprite> m_Sprite;
    Ref<Sprite> m_OverrideSprite;
    Type m_Type = Type::Simple;
    Fill m_Fill = Fill::Horizontal;
    bool m_IsFillReversed = false;
    float m_FillAmount = 1;
    bool m_PreservesAspect = false;
    float m_AlphaHitThreshold = 0;
};

} // namespace Engine
