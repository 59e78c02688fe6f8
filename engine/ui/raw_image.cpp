/*
 * Draws one texture as a single quad over the element's rectangle, showing only the part chosen by
 * m_UvRect.
 */
#include "engine/ui/raw_image.h"

namespace Engine {

static const RegisterComponent<RawImage> registeredRawImage;

Vec2 RawImage::PreferredSize() const {
    if (!m_Texture) return {0, 0};
    // The size is that of the shown part: a 200 by 100 texture with m_UvRect {0, 0, 0.5, 1}
    // prefers 100 by 100.
    return Vec2(m_Texture->Width(), m_Texture->Height()) * Vec2(m_UvRect.z, m_UvRect.w);
}

void RawImage::Draw(DrawList& list, const DrawState& state) {
    const Engine::Rect rect = LocalRect();
    const Vec2 min = rect.min, max = rect.Max();
    const Vec2 uvMin(m_UvRect.x, m_UvRect.y), uvMax = uvMin + Vec2(m_UvRect.z, m_UvRect.w);
    const uint32_t color = VertexColor();
    Vertex quad[]{{{min, 0}, uvMin, color},
                  {{min.x, max.y, 0}, {uvMin.x, uvMax.y}, color},
                  {{max, 0}, uvMax, color},
                  {{max.x, min.y, 0}, {uvMax.x, uvMin.y}, color}};
    Submit(list, state, quad, m_Texture.Get());
}

} // namespace Engine
