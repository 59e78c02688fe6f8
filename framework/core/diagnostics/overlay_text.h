#pragma once

#include <string>

#include "engine/base/maths.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A line over everything on the screen, for developers: shows nothing unless the game was started with
// developer keys.
class OverlayText {
public:
    enum class Corner { TopLeft, BottomLeft, BottomRight };

    // The offset leads from the corner to the line's own, in units of the screen.
    OverlayText(Corner corner, Engine::Vec2 offset, float size)
        : m_Corner(corner), m_Offset(offset), m_Size(size) {}
    ~OverlayText();
    OverlayText(const OverlayText&) = delete;
    OverlayText& operator=(const OverlayText&) = delete;

    void Show(const std::string& text);
    void Hide();
    // Makes the line that is shown a button.
    void SetOnClick(Run<> callback);

private:
    Corner m_Corner;
    Engine::Vec2 m_Offset;
    float m_Size;
    Ref<SceneObject> m_Line;
};

} // namespace Tovin
