#pragma once

#include <memory>
#include <string>

#include "engine/base/recycled.h"
#include "engine/render/sprite_renderer.h"
#include "match3/board/elements/element_view.h"

namespace Match3Engine {

class ElementController;

class IElementBody {
public:
    virtual ~IElementBody() = default;
    // Shows what the element has become.
    virtual void Refresh() = 0;
    virtual void OnSubLayer() = 0;
    virtual void OnDestroyed() = 0;
};

// What draws an element. The plain one draws nothing.
class ElementBody : public Engine::Recycled, public IElementBody {
public:
    explicit ElementBody(ElementView& view) : m_ElementView(&view) {}

    void Refresh() override {}
    void OnDestroyed() override {}
    void OnSubLayer() override {}
    virtual void SetSortingLayer(const std::string& /*name*/) {}
    virtual void HideBody() {}
    virtual void ShowBody() {}
    // Where what is collected in that colour flies off.
    virtual Vec3 GetElementPositionByColor(int color) const;

protected:
    Ref<ElementView> m_ElementView;
};

// A sprite, which shows kind, colour and layers.
class ElementSpriteBody final : public ElementBody {
public:
    explicit ElementSpriteBody(ElementView& view);

    void Refresh() override { SetSprite(); }
    void OnDestroyed() override { SetNormalMaterial(); }
    void OnSubLayer() override { Refresh(); }
    void SetSortingLayer(const std::string& name) override;
    void HideBody() override;
    void ShowBody() override;

    void SetSprite();
    // The hint of a move lights up pieces, and the board lets a light sweep over those that are wanted.
    Ref<Engine::Material> GetSharedMaterial() const;
    void SetLightMaterial();
    void SetFlashMaterial();
    void SetNormalMaterial();

private:
    Ref<Engine::SpriteRenderer> m_SpriterRenderer;
    Ref<Engine::Material> m_NormalMaterial;
};

class ElementSkeletonBody final : public ElementBody {
public:
    using ElementBody::ElementBody;
};

} // namespace Match3Engine
