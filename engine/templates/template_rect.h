#pragma once

#include <optional>

#include "engine/base/maths.h"
#include "engine/storage/json.h"

namespace Engine {

class RectTransform;

// A rectangle as templates write it: {"anchor": "top", "pos": [0, -20], "size": [600, 120]}.
class TemplateRect {
public:
    // What the data doesn't name stays. Throws std::runtime_error that names the faulty field.
    void Read(JsonView data);
    void ApplyTo(RectTransform& rect) const;

private:
    Vec2 m_AnchorMin{0.5f, 0.5f}, m_AnchorMax{0.5f, 0.5f};
    Vec2 m_Pivot{0.5f, 0.5f};
    Vec2 m_Position{0, 0};
    Vec2 m_Size{100, 100};
    Vec4 m_Margin{0, 0, 0, 0}; // left, top, right, bottom
    // The point of the rectangle that the position is measured to; its pivot where there is none.
    std::optional<Vec2> m_Measured{Vec2(0.5f, 0.5f)};
};

} // namespace Engine
