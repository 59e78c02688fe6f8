#pragma once

#include "match3/destruction/effects/i_element_play_effect.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementController;

// Does nothing but remember that it is being pressed; each kind of element adds what it shows. Times are real
// seconds.
class ElementPlayEffectBase : public Object, public IElementPlayEffect {
public:
    explicit ElementPlayEffectBase(const Ref<ElementController>& element) : m_ElementController(element) {}
    ~ElementPlayEffectBase() override { ShowElement(); }

    virtual bool IsCanShowShakeEffect() const { return false; }
    virtual bool IsCanShowPressEffectOnSubLayerDestroy() const { return false; }
    int GetLayerCount() const;
    // Zero without a view.
    Vec3 GetElementViewPos() const;
    virtual float PressEffectShowTime() const { return 0; }
    virtual float DestroyEffectShowTime() const { return 0; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override {}
    void PlayShakeEffect() override;
    void PlaySubLayerReduceEffect() override;

    // While it is, a further press is only heard.
    bool IsShowingEffect() const { return m_IsShowingEffect; }

protected:
    // For an effect that plays in the element's place.
    void HiddleElementAfterSecShow(float seconds);

    Ref<ElementController> m_ElementController;

private:
    void ShowElement();

    bool m_IsShowingEffect = false;
    Ref<SceneObject> m_HiddenView;
};

} // namespace Match3Engine
