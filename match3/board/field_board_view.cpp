/*
 * Owns the two materials that pieces are lit up with and runs the flash over the pieces in the
 * targets' colours. All flashing pieces share one material, so a single tween that moves its
 * _WorldPosX sweeps the light over them together. Init has to run before a flash, since it makes
 * the materials and sets the controller whose pieces are searched.
 */
#include "match3/board/field_board_view.h"

#include <algorithm>

#include "engine/render/shader.h"
#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_body.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/target_data.h"

namespace Match3Engine {

static const Engine::RegisterComponent<FieldBoardView> registeredFieldBoardView;

void FieldBoardView::Init(const Ref<FieldBoardController>& controller) {
    m_Controller = controller;
    m_LightMaterial =
        std::make_unique<Engine::Material>(Engine::Shader::Find(Match3Define::LIGHT_SPRITE_SHADER));
    m_FlashMaterial =
        std::make_unique<Engine::Material>(Engine::Shader::Find(Match3Define::FLASH_SPRITE_SHADER));
    m_FlashMaterial->SetFloat("_Width", 0.5f);
    m_FlashMaterial->SetFloat("_Intensity", 0.15f);
    m_FlashMaterial->SetFloat("_Angle", -45);
    m_FlashMaterial->SetFloat("_L", 0.7f);
}

static ElementSpriteBody* SpriteBodyOf(const Ref<ElementView>& view) {
    // Null both for a missing view and for a body that is not a sprite, so callers need one check
    // only.
    return view ? dynamic_cast<ElementSpriteBody*>(view->GetElementBody()) : nullptr;
}

void FieldBoardView::StartFlashSprites() {
    // One flash at a time, because a second tween would move the same material.
    if (m_FlashTweener.IsPlaying()) return;
    const auto& targets = Match3EngineMgr::S->Match3LevelMgr()->GetTargetList();
    std::vector<Ref<ElementView>> flashing;
    for (const Ref<ElementItemController>& item : m_Controller->GetItemList()) {
        const bool isWanted = std::any_of(targets.begin(), targets.end(), [&](const auto& target) {
            return target.subId == item->GetColor();
        });
        ElementSpriteBody* const body = isWanted ? SpriteBodyOf(item->GetElementView()) : nullptr;
        // A hint of a move shines on.
        if (!body || body->GetSharedMaterial() == LightMaterial()) continue;
        body->SetFlashMaterial();
        flashing.push_back(item->GetElementView());
    }

    const auto move = [self = Ref<FieldBoardView>(this)](float x) {
        if (self) self->m_FlashMaterial->SetFloat("_WorldPosX", x);
    };
    // Set at once, since the last flash left the value at 11 and the pieces already wear the
    // material.
    m_FlashMaterial->SetFloat("_WorldPosX", 1);
    m_FlashTweener = Engine::Tweens::Value(1, 11, 3, move);
    m_FlashTweener.SetEase(Engine::Ease::Linear)
        .SetTarget(Ref<Engine::Object>(this))
        .OnComplete([self = Ref<FieldBoardView>(this), flashing = std::move(flashing)] {
            for (const Ref<ElementView>& view : flashing) {
                ElementSpriteBody* const body = SpriteBodyOf(view);
                // A piece that was given another material during the flash, such as the light of a
                // hint, keeps it.
                if (body && body->GetSharedMaterial() == self->FlashMaterial()) body->SetNormalMaterial();
            }
        });
}

} // namespace Match3Engine
