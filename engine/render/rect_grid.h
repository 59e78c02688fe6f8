#pragma once

#include <span>
#include <utility>
#include <vector>

#include "engine/base/maths.h"

namespace Engine {

// Finds those of many rectangles that lie in a place, without looking at all of them.
class RectGrid {
public:
    // The rectangles have a size, and stay in memory until the next call.
    void Index(std::span<const Rect> rects);

    // Calls once for each rectangle of which a part lies between the corners.
    template <class Visit> void ForEachIn(Vec2 min, Vec2 max, Visit&& visit) {
        if (m_Rects.empty()) return;
        const Vector2Int first = CellAt(min), last = CellAt(max);
        ++m_Search;
        for (int y = first.y; y <= last.y; ++y) {
            for (int x = first.x; x <= last.x; ++x) {
                const size_t cell = static_cast<size_t>(y * m_Size.x + x);
                for (size_t i = m_Starts[cell]; i < m_Starts[cell + 1]; ++i) {
                    const size_t found = m_Found[i];
                    const Rect& rect = m_Rects[found];
                    const Vec2 end = rect.Max();
                    if (min.x >= end.x || min.y >= end.y || max.x <= rect.min.x || max.y <= rect.min.y)
                        continue;
                    if (std::exchange(m_LastSearch[found], m_Search) != m_Search) visit(rect);
                }
            }
        }
    }

private:
    Vector2Int CellAt(Vec2 place) const;
    template <class Visit> void ForEachCell(const Rect& rect, Visit visit) const;

    std::span<const Rect> m_Rects;
    Vec2 m_Min{0, 0}, m_CellSize{1, 1};
    Vector2Int m_Size{1, 1};
    // The rectangles in each cell, one cell after the other, and where each cell's begin.
    std::vector<size_t> m_Found, m_Starts{0, 0};
    std::vector<uint32_t> m_LastSearch; // that came by each rectangle
    uint32_t m_Search = 0;
};

} // namespace Engine
