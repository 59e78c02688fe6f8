#pragma once

#include "engine/flow/tweens.h"
#include "engine/ui/scroll_view.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// The way in which something scrolls.
enum class Layout { Vertical, Horizontal };

// Turns an object about z as one number, in degrees.
class TransformHandler final : public Object {
public:
    explicit TransformHandler(Ref<SceneObject> target) : m_Target(std::move(target)) {}

    float degreeValue() const { return m_DegreeValue; }
    void SetDegreeValue(float degrees);

private:
    Ref<SceneObject> m_Target;
    float m_DegreeValue = 0;
};

class TweenExtend {
public:
    // To a normalised position, see ScrollView.
    static Engine::Tween DoScrollHorizontal(const Ref<Engine::ScrollView>& view, float end, float duration);
    static Engine::Tween DoScrollVertical(const Ref<Engine::ScrollView>& view, float end, float duration);
    // Ends silently when the handler goes.
    static Engine::Tween DoCustomRotate(const Ref<TransformHandler>& handler, float end, float duration);

    // Brings a view of `count` equal pages to rest on the one nearest to a normalised position. Nothing
    // starts below two pages.
    static Engine::Tween SnapToPage(const Ref<Engine::ScrollView>& view, Layout layout, float percent,
                                    int count);
    static float ScrollPosition(const Ref<Engine::ScrollView>& view, Layout layout);
    // The way from one page to the next; 0 where there is none.
    static float PageStep(int count) { return count > 1 ? 1.0f / static_cast<float>(count - 1) : 0; }
};

} // namespace Tovin
