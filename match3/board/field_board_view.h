#pragma once

#include "engine/flow/tweens.h"
#include "engine/render/material.h"
#include "engine/scene/component.h"
#include "match3/board/i_entity_view.h"

namespace Match3Engine {

class FieldBoardController;

class FieldBoardView final : public Engine::Component, public IEntityView<FieldBoardController> {
public:
    // Makes the materials that pieces are lit up with.
    void Init(const Ref<FieldBoardController>& controller);
    Ref<FieldBoardController> GetController() const override { return m_Controller; }
    Ref<Engine::Material> FlashMaterial() const { return m_FlashMaterial.get(); }
    Ref<Engine::Material> LightMaterial() const { return m_LightMaterial.get(); }

    // Sends a light over the pieces in the targets' colours, one at a time.
    void StartFlashSprites();

private:
    Ref<FieldBoardController> m_Controller;
    std::unique_ptr<Engine::Material> m_LightMaterial;
    std::unique_ptr<Engine::Material> m_FlashMaterial;
    Engine::Tween m_FlashTweener;
};

} // namespace Match3Engine
