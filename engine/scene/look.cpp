/*
 * Keeps the effects on an object in a linked list that starts at the object, and works out what
 * they come to. Show links or updates an effect, Clear unlinks it, Of sums up one object's list,
 * and ShiftOf combines those sums along the parents. The number of linked effects, s_Count, lets
 * ShiftOf return at once when there are none.
 */
#include "engine/scene/look.h"

#include "engine/scene/scene_object.h"

namespace Engine {

int Look::s_Count = 0;

void Look::Show(SceneObject& object, const Change& change) {
    if (change == Change()) return Clear();
    if (m_Object != &object) {
        Clear();
        m_Object = &object;
        m_Next = std::exchange(object.m_Looks, this);
        ++s_Count;
    }
    m_Change = change;
}

void Look::Clear() {
    if (!m_Object) return;
    Look** link = &std::exchange(m_Object, nullptr)->m_Looks;
    while (*link != this) link = &(*link)->m_Next;
    *link = std::exchange(m_Next, nullptr);
    --s_Count;
}

Look::Sum Look::Of(const SceneObject& object) {
    Change all;
    for (const Look* look = object.m_Looks; look; look = look->m_Next) {
        const Change& change = look->m_Change;
        all.offset += change.offset;
        all.scale *= change.scale;
        all.opacity *= change.opacity;
        all.isTouchable &= change.isTouchable;
        all.contentOffset += change.contentOffset;
    }
    const auto along = [](const SceneObject* space, Vec2 offset) {
        // With w = 0 the matrix turns and scales the offset but leaves out the translation.
        return space && offset != Vec2(0) ? Vec2(space->WorldMatrix() * Vec4(offset, 0, 0)) : offset;
    };
    const Vec2 place(object.Position());
    // Scaling leaves the object's own position in place: at x = 10 with scale 0.5 the shift adds
    // 5, so 10 stays 10 and 14 becomes 12.
    return {{all.scale, place * (1 - all.scale) + along(object.m_Parent, all.offset)},
            {1, along(&object, all.contentOffset)},
            all.opacity,
            all.isTouchable};
}

Shift Look::ShiftOf(const SceneObject& object) {
    if (s_Count == 0) return {};
    Shift shift;
    if (object.HasLook()) shift = Of(object).shift;
    for (const SceneObject* above = object.m_Parent; above; above = above->m_Parent) {
        if (!above->HasLook()) continue;
        const Sum look = Of(*above);
        shift = look.shift * look.contentShift * shift;
    }
    return shift;
}

} // namespace Engine
