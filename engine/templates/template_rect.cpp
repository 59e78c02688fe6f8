/*
 * Turns the JSON form of a rectangle into the anchors, pivot, position and size of a
 * RectTransform. Read stores the fields and notes in m_Measured which point of the rectangle the
 * position refers to; ApplyTo converts that to a position of the pivot. Faults gathered by the
 * reader are thrown only at the end, so what could be read is already stored and ApplyTo still has
 * something to work with. An unknown anchor name throws at once, before the margin is taken.
 */
#include "engine/templates/template_rect.h"

#include <stdexcept>

#include "engine/scene/rect_transform.h"
#include "engine/storage/field_reader.h"

namespace Engine {
namespace {

struct NamedAnchor {
    const char* name;
    Vec2 min, max;
};

constexpr float kHalf = 0.5f;
// Fractions of the parent, with y pointing up. Where min and max differ on an axis, the rectangle
// stretches along it.
const NamedAnchor kAnchors[] = {
    {"center", {kHalf, kHalf}, {kHalf, kHalf}},
    {"top", {kHalf, 1}, {kHalf, 1}},
    {"bottom", {kHalf, 0}, {kHalf, 0}},
    {"left", {0, kHalf}, {0, kHalf}},
    {"right", {1, kHalf}, {1, kHalf}},
    {"top-left", {0, 1}, {0, 1}},
    {"top-right", {1, 1}, {1, 1}},
    {"bottom-left", {0, 0}, {0, 0}},
    {"bottom-right", {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}},
    {"stretch-top", {0, 1}, {1, 1}},
    {"stretch-middle", {0, kHalf}, {1, kHalf}},
    {"stretch-bottom", {0, 0}, {1, 0}},
    {"stretch-left", {0, 0}, {0, 1}},
    {"stretch-center", {kHalf, 0}, {kHalf, 1}},
    {"stretch-right", {1, 0}, {1, 1}},
};

const NamedAnchor& FindAnchor(const std::string& name) {
    for (const NamedAnchor& anchor : kAnchors)
        if (name == anchor.name) return anchor;
    throw std::runtime_error("anchor: unknown name '" + name + "'");
}

} // namespace

void TemplateRect::Read(JsonView data) {
    std::vector<std::string> faults;
    FieldReader reader(data, nullptr, &faults);
    // Both come in more than one form, so they are taken as raw JSON first and read by their kind
    // below.
    JsonDocument anchor, margin;
    reader("anchor", anchor);
    reader("margin", margin);
    reader("pivot", m_Pivot);
    reader("pos", m_Position);
    reader("size", m_Size);
    for (const std::string& name : reader.UnknownNames()) faults.push_back("unknown field '" + name + "'");
    if (!data.IsObject()) faults.push_back("expected an object, found " + data.Dump());

    if (const JsonView value = anchor.Root(); value.IsText()) {
        const NamedAnchor& named = FindAnchor(value.Text());
        m_AnchorMin = named.min;
        m_AnchorMax = named.max;
        // A named anchor also names the point that is measured. With "top", pos [0, -20] puts the
        // top edge 20 below the parent's, whatever the pivot.
        m_Measured = named.min;
    } else if (value.Exists()) {
        Vec4 numbers;
        // Two numbers are one point for both anchors; otherwise four are read as min x, min y, max
        // x, max y.
        if (value.Size() == 2) {
            reader("anchor", m_AnchorMin);
            m_AnchorMax = m_AnchorMin;
        } else {
            reader("anchor", numbers);
            m_AnchorMin = {numbers.x, numbers.y};
            m_AnchorMax = {numbers.z, numbers.w};
        }
        // With anchors in numbers the position is that of the pivot, so ApplyTo adds no offset.
        m_Measured.reset();
    }
    // A single number serves all four sides.
    if (margin.Root().IsNumber()) m_Margin = Vec4(static_cast<float>(margin.Root().Number()));
    else reader("margin", m_Margin);
    if (!faults.empty()) throw std::runtime_error(faults.front());
}

void TemplateRect::ApplyTo(RectTransform& rect) const {
    Vec2 position = m_Position, size = m_Size;
    const Vec2 measured = m_Measured.value_or(m_Pivot);
    // Margins below and at the left push the rectangle up and right, the others down and left.
    const Vec2 low{m_Margin.x, m_Margin.w}, high{m_Margin.z, m_Margin.y};
    for (int axis = 0; axis < 2; ++axis) {
        // Decided for each axis by itself: "stretch-top" stretches across and keeps its height.
        // For "top" with height 120 and a centred pivot, y -20 becomes -20 + (0.5 - 1) * 120 =
        // -80.
        if (m_AnchorMin[axis] == m_AnchorMax[axis]) {
            position[axis] += (m_Pivot[axis] - measured[axis]) * size[axis];
        } else {
            // The size here is relative to the span of the anchors, so the one from the data is
            // dropped. Margins of 10 at the left and 30 at the right give a size of -40 and, with
            // a centred pivot, a shift of -10.
            size[axis] = -low[axis] - high[axis];
            position[axis] += low[axis] * (1 - m_Pivot[axis]) - high[axis] * m_Pivot[axis];
        }
    }
    rect.SetAnchors(m_AnchorMin, m_AnchorMax);
    rect.SetPivot(m_Pivot);
    rect.SetAnchoredPosition(position);
    rect.SetSizeDelta(size);
}

} // namespace Engine
