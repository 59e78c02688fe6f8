#include "engine/render/rect_grid.h"

namespace Engine {

Vector2Int RectGrid::CellAt(Vec2 place) const {
    // Clamped before it is cut, as places may lie beyond all whole numbers.
    return Vector2Int(glm::clamp((place - m_Min) / m_CellSize, Vec2(0), Vec2(m_Size - 1)));
}

template <class Visit> void RectGrid::ForEachCell(const Rect& rect, Visit visit) const {
    const Vector2Int first = CellAt(rect.min), last = CellAt(rect.Max());
    for (int y = first.y; y <= last.y; ++y)
        for (int x = first.x; x <= last.x; ++x) visit(static_cast<size_t>(y * m_Size.x + x));
}

void RectGrid::Index(std::span<const Rect> rects) {
    m_Rects = rects;
    m_LastSearch.assign(rects.size(), m_Search);
    if (rects.empty()) return;

    Vec2 max = rects[0].Max(), sum(0);
    m_Min = rects[0].min;
    for (const Rect& rect : rects) {
        m_Min = glm::min(m_Min, rect.min);
        max = glm::max(max, rect.Max());
        sum += rect.size;
    }
    // About as large as the rectangles, but no more cells than a few for each of them.
    const auto count = static_cast<float>(rects.size());
    const Vec2 whole = max - m_Min;
    const Vec2 wanted = whole / glm::max(sum / count, whole / (2 * std::sqrt(count) + 1));
    m_Size = Vector2Int(glm::max(glm::ceil(wanted), Vec2(1)));
    m_CellSize = whole / Vec2(m_Size);

    m_Starts.assign(static_cast<size_t>(m_Size.x * m_Size.y) + 1, 0);
    for (const Rect& rect : rects) ForEachCell(rect, [&](size_t cell) { ++m_Starts[cell + 1]; });
    for (size_t cell = 1; cell < m_Starts.size(); ++cell) m_Starts[cell] += m_Starts[cell - 1];
    m_Found.resize(m_Starts.back());
    // Filled from behind: each cell's end moves down to its beginning.
    for (size_t i = rects.size(); i-- > 0;)
        ForEachCell(rects[i], [&](size_t cell) { m_Found[--m_Starts[cell + 1]] = i; });
    for (size_t cell = 1; cell < m_Starts.size(); ++cell) m_Starts[cell - 1] = m_Starts[cell];
    m_Starts.back() = m_Found.size();
}

} // namespace Engine
