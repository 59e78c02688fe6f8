/*
 * Declares how normal pieces, obstacles, fish and chains answer to what happens to them. The
 * normal piece works from its own colour and place, the others from a config row read through
 * ObstaclePlayEffect. That class supplies the times and the shared steps, and its two subclasses
 * change only the moments where they differ.
 */
#pragma once

#include "match3/board/elements/element_configs.h"
#include "match3/destruction/effects/element_play_effect_base.h"

namespace Match3Engine {

class ElementItemController;

// Bursts in its colour.
class ItemNormalPlayEffect final : public ElementPlayEffectBase {
public:
    explicit ItemNormalPlayEffect(const Ref<ElementController>& element);
    void PlayDestroyEffect() override;

private:
    // The base's element, cast once to the item type; PlayDestroyEffect uses it directly, so the
    // element passed in has to be one.
    Ref<ElementItemController> m_ItemController;
};

// Shows and sounds what its kind's row says.
class ObstaclePlayEffect : public ElementPlayEffectBase {
public:
    ObstaclePlayEffect(const Ref<ElementController>& element, const ElementItemConfigBase& config)
        : ElementPlayEffectBase(element), m_Config(config) {}
    float PressEffectShowTime() const override { return m_Config.pressEffect.showTime; }
    float DestroyEffectShowTime() const override { return m_Config.destroyEffect.showTime; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override;

protected:
    void ShowPress(int layerCount);
    Ref<SceneObject> ShowDestruction() const;

    // Refers to the row and doesn't copy it, so the row must outlive this object.
    const ElementItemConfigBase& m_Config;
};

class ItemFishPlayEffect final : public ObstaclePlayEffect {
public:
    using ObstaclePlayEffect::ObstaclePlayEffect;
    void PlayDestroyEffect() override;
};

// Rattles whenever something happens to it.
class ParasitismChainPlayEffect final : public ObstaclePlayEffect {
public:
    using ObstaclePlayEffect::ObstaclePlayEffect;
    bool IsCanShowShakeEffect() const override { return true; }
    bool IsCanShowPressEffectOnSubLayerDestroy() const override { return true; }
    void PlaySubLayerReduceEffect() override;
};

} // namespace Match3Engine
