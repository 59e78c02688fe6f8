/*
 * Component on a fence's scene object that leads back to its controller, which is empty until the
 * controller's own Init passes itself in.
 */
#pragma once

#include "engine/scene/component.h"
#include "match3/board/i_entity_view.h"

namespace Match3Engine {

class FenceController;

class FenceView final : public Engine::Component, public IEntityView<FenceController> {
public:
    void Init(const Ref<FenceController>& controller);
    Ref<FenceController> GetController() const override { return m_Controller; }
    void SetSpriteOrderLayer(int order);

private:
    Ref<FenceController> m_Controller;
};

} // namespace Match3Engine
