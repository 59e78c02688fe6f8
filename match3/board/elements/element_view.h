#pragma once

#include <memory>
#include <string>

#include "engine/flow/animator.h"
#include "engine/scene/component.h"
#include "match3/board/i_entity_view.h"

namespace Match3Engine {

class ElementBody;
class ElementController;

// Stands on the template of every element and shows it through a body that suits its kind. Pooled: each
// element that takes it gives it a new body.
class ElementView final : public Component, public IEntityView<ElementController> {
public:
    ElementView();
    ~ElementView() override;

    void Init(ElementController& controller);
    Ref<ElementController> GetController() const override;
    // Nothing for a kind that is drawn in no known way.
    Match3Engine::ElementBody* GetElementBody() const { return m_ElementBody.get(); }

    void SetColor(int color);
    void OnSubLayer();
    void OnDestroyed();
    // The bounce of a landing.
    void PlayStopAni();
    // A finger lies on it.
    void PlayPressAni();
    void SetBodyLayer(const std::string& name);
    void HideBody();
    void ShowBody();
    bool IsBodyHided() const { return m_IsBodyHided; }

    template <class V> void Fields(V&) {}

private:
    std::unique_ptr<ElementBody> CreateBody();

    Ref<Engine::Animator> m_Animator;
    Ref<ElementController> m_Controller;
    std::unique_ptr<ElementBody> m_ElementBody;
    bool m_IsBodyHided = false;
};

} // namespace Match3Engine
