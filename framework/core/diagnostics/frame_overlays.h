#pragma once

#include "engine/scene/component_class.h"
#include "framework/core/diagnostics/overlay_text.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Shows the frames per second, in the lower right corner.
class ShowFPS final : public Component {
public:
    float fps() const { return f_Fps; }

    template <class V> void Fields(V& v) { v("f_UpdateInterval", f_UpdateInterval); }

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float f_UpdateInterval = 0.5f; // real seconds
    double f_LastInterval = 0;
    int i_Frames = 0;
    float f_Fps = 0;
    OverlayText m_Label{OverlayText::Corner::BottomRight, {-8, 4}, 36};
};

// Shows how many vertices and triangles the screen is made of, in the lower left corner.
class CalculateVertsAndTris final : public Component {
public:
    static inline int verts = 0;
    static inline int tris = 0;

    template <class V> void Fields(V& v) { v("f_UpdateInterval", f_UpdateInterval); }

protected:
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    float f_UpdateInterval = 0.5f; // real seconds
    double f_LastInterval = 0;
    OverlayText m_Verts{OverlayText::Corner::BottomLeft, {8, 4}, 36};
    OverlayText m_Tris{OverlayText::Corner::BottomLeft, {8, 48}, 36};
};

} // namespace Tovin
