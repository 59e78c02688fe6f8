/*
 * Shows an element through the sprite renderer found below its view; without one, the sprite
 * methods do nothing. SetSprite derives order and picture from the controller's present state, so
 * it must run again whenever kind, sub id or layers change. The material is separate: light and
 * flash replace it, and the one noted at construction brings the normal look back.
 */
#include "match3/board/elements/element_body.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

// Any colour gives the place of the view itself.
Vec3 ElementBody::GetElementPositionByColor(int) const { return m_ElementView->Node().Position(); }

ElementSpriteBody::ElementSpriteBody(ElementView& view)
    : ElementBody(view),
      m_SpriterRenderer(view.Node().GetInChildren<Engine::SpriteRenderer>(Engine::Inactive::Include)) {
    // Taken before light or flash can replace it, as SetNormalMaterial has no other source.
    if (m_SpriterRenderer) m_NormalMaterial = m_SpriterRenderer->SharedMaterial();
}

void ElementSpriteBody::SetSprite() {
    if (!m_SpriterRenderer) return;
    const Ref<ElementController> element = m_ElementView->GetController();
    const ElementSubType type = element->GetElementSubType();
    m_SpriterRenderer->SetSortingOrder(ElementConfigMgr::S->GetPriority(element->GetElementType(), type));
    const auto& sprites = ElementConfigMgr::S->GetElementSpriteConfig();
    // Where no sprite is found the old picture stays, though the sorting order is set by then.
    if (const auto sprite = sprites->GetElementSprite(type, element->GetSubId(), element->GetLayerCount()))
        m_SpriterRenderer->SetSprite(sprite);
}

void ElementSpriteBody::SetSortingLayer(const std::string& name) {
    if (m_SpriterRenderer && m_SpriterRenderer->SortingLayer() != name)
        m_SpriterRenderer->SetSortingLayer(name);
}
void ElementSpriteBody::HideBody() {
    if (m_SpriterRenderer) m_SpriterRenderer->SetEnabled(false);
}
void ElementSpriteBody::ShowBody() {
    if (m_SpriterRenderer) m_SpriterRenderer->SetEnabled(true);
}

// --- materials ---

static Ref<FieldBoardView> BoardView() {
    // Asked anew each time, so there must be a current board when a material is changed.
    return Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetFieldBoardView();
}

Ref<Engine::Material> ElementSpriteBody::GetSharedMaterial() const {
    return m_SpriterRenderer ? m_SpriterRenderer->SharedMaterial() : nullptr;
}
void ElementSpriteBody::SetLightMaterial() {
    if (m_SpriterRenderer) m_SpriterRenderer->SetMaterial(BoardView()->LightMaterial());
}
void ElementSpriteBody::SetFlashMaterial() {
    if (m_SpriterRenderer) m_SpriterRenderer->SetMaterial(BoardView()->FlashMaterial());
}
void ElementSpriteBody::SetNormalMaterial() {
    if (m_SpriterRenderer) m_SpriterRenderer->SetMaterial(m_NormalMaterial);
}

} // namespace Match3Engine
