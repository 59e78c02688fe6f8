#pragma once

#include "match3/destruction/effects/element_play_effect_base.h"

namespace Match3Engine {

class ElementItemController;

// Bursts in its colour.
class ItemNormalPlayEffect final : public ElementPlayEffectBase {
public:
    explicit ItemNormalPlayEffect(const Ref<ElementController>& element);
    void PlayDestroyEffect() override;

private:
    Ref<ElementItemController> m_ItemController;
};

class ItemFishPlayEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    float PressEffectShowTime() const override { return 1; }
    float DestroyEffectShowTime() const override { return 1; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override;
};

class MetalBoxPlayEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    float DestroyEffectShowTime() const override { return 5; }
    void PlayDestroyEffect() override;
};

class BaseBoardNormalDestroyEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    float DestroyEffectShowTime() const override { return 1; }
    void PlayDestroyEffect() override;
};

class ParasitismIcePlayEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    float PressEffectShowTime() const override { return 1.5f; }
    float DestroyEffectShowTime() const override { return 5; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override;
};

// Rattles whenever something happens to it.
class ParasitismChainPlayEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    bool IsCanShowShakeEffect() const override { return true; }
    bool IsCanShowPressEffectOnSubLayerDestroy() const override { return true; }
    float PressEffectShowTime() const override { return 0.8f; }
    float DestroyEffectShowTime() const override { return 5; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override;
    void PlaySubLayerReduceEffect() override;

private:
    void Rattle(int layerCount);
};

class ParasitismPaperBoxPlayEffect final : public ElementPlayEffectBase {
public:
    using ElementPlayEffectBase::ElementPlayEffectBase;
    float PressEffectShowTime() const override { return 0.5f; }
    float DestroyEffectShowTime() const override { return 2; }
    void PlayPressEffect() override;
    void PlayDestroyEffect() override;
};

} // namespace Match3Engine
