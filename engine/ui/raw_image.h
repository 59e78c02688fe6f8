#pragma once

#include "engine/render/texture.h"
#include "engine/ui/graphic.h"

namespace Engine {

// Shows a texture as it is, such as a downloaded picture or what a camera drew.
class RawImage final : public Graphic {
public:
    Ref<Texture> GetTexture() const { return m_Texture; }
    void SetTexture(Ref<Texture> texture) { m_Texture = std::move(texture); }
    // Left, bottom, width and height of the part that is shown, as fractions of the texture.
    Vec4 UvRect() const { return m_UvRect; }
    void SetUvRect(Vec4 rect) { m_UvRect = rect; }

    Vec2 PreferredSize() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        Graphic::Fields(v);
        v("m_Texture", m_Texture);
        v("m_UvRect", m_UvRect);
    }

private:
    Ref<Texture> m_Texture;
    Vec4 m_UvRect{0, 0, 1, 1};
};

} // namespace Engine
