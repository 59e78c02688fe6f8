/*
 * Builds the body that draws an element and passes the controller's calls on to it. Init comes
 * first: it stores the controller, from which CreateBody reads layer and kind to choose the body
 * class. Calls about colour, layer, hiding and destruction then go to that body, while the stop
 * and press animations go to the Animator on the same node. Body and Animator may each be missing,
 * and calls meant for a missing one do nothing.
 */
#include "match3/board/elements/element_view.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_controller.h"
#include "match3/board/elements/element_scene_object_bodies.h"
#include "match3/board/match3_define.h"

namespace Match3Engine {

static const Engine::RegisterComponent<ElementView> registeredElementView;

// Defined here and not in the header, where ElementBody is only declared: the unique_ptr needs the
// full type to delete it.
ElementView::ElementView() = default;
ElementView::~ElementView() = default;

void ElementView::Init(ElementController& controller) {
    m_Animator = Node().Get<Engine::Animator>();
    m_Controller = &controller;
    // A pooled view may still carry the flag from an element that was hidden.
    m_IsBodyHided = false;
    // Needs m_Controller set above. The assignment also deletes the body of the previous element.
    m_ElementBody = CreateBody();
    if (m_ElementBody) m_ElementBody->Refresh();
}

Ref<ElementController> ElementView::GetController() const { return m_Controller; }

std::unique_ptr<ElementBody> ElementView::CreateBody() {
    const ElementSubType type = m_Controller->GetElementSubType();
    switch (ElementConfigMgr::S->GetBodyType(m_Controller->GetElementType(), type)) {
        case ElementBodyType::Sprite:
            return std::make_unique<ElementSpriteBody>(*this);
        case ElementBodyType::Skeleton:
            return std::make_unique<ElementSkeletonBody>(*this);
        case ElementBodyType::SceneObject:
            // Leaves the first switch only; the kind then decides which scene object body is made.
            break;
        default:
            return nullptr;
    }
    switch (type) {
        case ElementSubType::Item_VendingMachine:
            return std::make_unique<ElementVMSceneObjectBody>(*this);
        case ElementSubType::Item_PenContainer:
            return std::make_unique<ElementPCSceneObjectBody>(*this);
        case ElementSubType::Item_GoldfishBowl:
            return std::make_unique<ElementGFBSceneObjectBody>(*this);
        default:
            return std::make_unique<ElementSceneObjectBody>(*this);
    }
}

// The colour passed in is not used here; the call only makes the body refresh.
void ElementView::SetColor(int) {
    if (m_ElementBody) m_ElementBody->Refresh();
}
void ElementView::OnSubLayer() {
    if (m_ElementBody) m_ElementBody->OnSubLayer();
}
void ElementView::OnDestroyed() {
    if (m_ElementBody) m_ElementBody->OnDestroyed();
}
void ElementView::PlayStopAni() {
    if (m_Animator) m_Animator->SetTrigger(Match3Define::ITEM_STOP_ANIM_Name);
}
void ElementView::PlayPressAni() {
    if (m_Animator) m_Animator->SetTrigger("press");
}
void ElementView::SetBodyLayer(const std::string& name) {
    if (m_ElementBody) m_ElementBody->SetSortingLayer(name);
}
void ElementView::HideBody() {
    m_IsBodyHided = true;
    if (m_ElementBody) m_ElementBody->HideBody();
}
void ElementView::ShowBody() {
    m_IsBodyHided = false;
    if (m_ElementBody) m_ElementBody->ShowBody();
}

} // namespace Match3Engine
