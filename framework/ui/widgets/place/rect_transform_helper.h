#pragma once

#include <array>
#include <span>

#include "engine/scene/component_class.h"
#include "engine/scene/rect_transform.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
class RectTransformHelper {
public:
    // Where the UI camera sees the rectangle's bottom left and top right corners, 0 to 1 over the screen.
    static std::array<Engine::Vec2, 2> GetRectTransformViewPort(const Ref<Engine::RectTransform>& rect);
};

// Lays its rectangle over a place that is given by its corners.
class RectTransformModify final : public Component {
public:
    // In the parent's space. The first and the third of at least four points lie opposite each other.
    void SetLocatingPoints(std::span<const Engine::Vec2> points, Engine::Vec2 sizeOffset = {0, 0},
                           Engine::Vec2 positionOffset = {0, 0});

    template <class V> void Fields(V&) {}

protected:
    void OnWake() override { OwnRect(); }

private:
    // Made where there is none.
    Engine::RectTransform& OwnRect();
};

// Keeps its rectangle as large as another one.
class SizeAdjuster final : public Component {
public:
    template <class V> void Fields(V& v) {
        v("m_Target", m_Target);
        v("m_Offset", m_Offset);
    }

protected:
    void OnFrame() override;

private:
    Ref<Engine::RectTransform> m_Target;
    Engine::Vec2 m_Offset{0, 0};
};

} // namespace Tovin
