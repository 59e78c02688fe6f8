#include "engine/ui/mask.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace Engine {

static const RegisterComponent<Mask> registeredMask;

namespace {

// From the world to fractions of the rectangle. Worked out from its edges, as a node scaled flat in depth has
// no inverse.
Mat4 ToFractions(const RectTransform& rect, const Shift& shift) {
    auto corners = rect.WorldCorners();
    for (Vec3& corner : corners) corner = shift(corner);
    const Vec3 origin = corners[0], right = corners[3] - origin, up = corners[1] - origin;
    const float rr = glm::dot(right, right), uu = glm::dot(up, up), ru = glm::dot(right, up);
    const float area = rr * uu - ru * ru;
    Mat4 matrix(0);
    // Without an area nothing is inside.
    Vec4 x(0, 0, 0, -1), y(0, 0, 0, -1);
    if (area > 0) {
        const Vec3 alongX = (right * uu - up * ru) / area, alongY = (up * rr - right * ru) / area;
        x = Vec4(alongX, -glm::dot(alongX, origin));
        y = Vec4(alongY, -glm::dot(alongY, origin));
    }
    for (int column = 0; column < 4; ++column) matrix[column] = Vec4(x[column], y[column], 0, column == 3);
    return matrix;
}

} // namespace

void Mask::Enter(DrawList& list, DrawState& state) {
    const RectTransform* rect = Node().Rect();
    if (!rect) return;
    Clip clip{ToFractions(*rect, state.shift)};
    clip.outer = state.clip;
    const auto image = Node().Get<Image>();
    if (const Ref<Sprite> sprite = image ? image->GetSprite() : nullptr) {
        clip.picture = sprite->Picture();
        clip.pictureArea = sprite->Area();
    }
    state.clip = list.AddClip(clip);
}

} // namespace Engine
