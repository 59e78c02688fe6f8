#pragma once

#include "framework/ui/widgets/motion/tween_extend.h"

namespace Tovin {

// Not used by the game yet.
// Brings a scroll view of equal pages to rest on a whole page after each drag. Stands on the view's object.
class ScrollRectAutoAdjustPosition final : public Component,
                                           public Engine::IBeginDrag,
                                           public Engine::IEndDrag {
public:
    // Tells how many pages there are; until then nothing is adjusted.
    void EnableAutoAdjust(int count) { m_Count = count; }
    void Move2Next();
    void Move2Pre();

    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        v("m_Layout", m_Layout);
        v("m_ScrollRect", m_ScrollRect);
    }

private:
    // To the page nearest to that far from the present position.
    void MoveBy(float way);

    Layout m_Layout = Layout::Vertical;
    Ref<Engine::ScrollView> m_ScrollRect;
    Engine::Tween m_AdjustTween;
    int m_Count = 0;
    Engine::Vec2 m_BeginPosition{0, 0};
};

// Keeps a scroll view from being pulled beyond its edges.
class ScrollRectProtect final : public Component {
public:
    template <class V> void Fields(V& v) { v("m_Rect", m_Rect); }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    Ref<Engine::ScrollView> m_Rect; // by default the one on the same object
};

} // namespace Tovin
