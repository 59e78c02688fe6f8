#pragma once

#include "engine/base/maths.h"
#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// These place the active children of their object once, when they are asked to. The object hangs from the
// middle of its upper edge afterwards.

// In rows from left to right. Children keep their width.
class GrideLayout final : public Component {
public:
    void BuildChild();

    template <class V> void Fields(V& v) {
        v("m_Spacing", m_Spacing);
        v("m_Row", m_Row);
        v("m_Col", m_Col);
        v("m_CellSize", m_CellSize);
    }

private:
    float m_Spacing = 0;
    int m_Row = 0;
    int m_Col = 0; // in a row
    Engine::Vec2 m_CellSize{0, 0};
};

// One below the other, each of its own height.
class VerticalLayout final : public Component {
public:
    void BuildChild();

    template <class V> void Fields(V& v) { v("spacing", spacing); }

private:
    float spacing = 0;
};

} // namespace Tovin
