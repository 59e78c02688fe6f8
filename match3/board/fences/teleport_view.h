/*
 * Declares the component on a teleport's marker that leads back from the scene object to its
 * controller, once Init has set it.
 */
#pragma once

#include "engine/scene/component.h"
#include "match3/board/i_entity_view.h"

namespace Match3Engine {

class TeleportController;

class TeleportView final : public Engine::Component, public IEntityView<TeleportController> {
public:
    void Init(const Ref<TeleportController>& controller);
    Ref<TeleportController> GetController() const override { return m_Controller; }

private:
    Ref<TeleportController> m_Controller;
};

} // namespace Match3Engine
