#pragma once

#include <string>
#include <vector>

#include "ads/ad_types.h"
#include "engine/render/texture.h"
#include "engine/ui/button.h"
#include "framework/core/types.h"

namespace Tovin {

// An ad of which the game gets the parts and shows them as it likes. They arrive one by one.
class INativeAdHandler {
public:
    using Listener = Run<INativeAdHandler&>;

    virtual ~INativeAdHandler() = default;
    virtual std::string adTitle() const = 0;
    virtual std::string socialContext() const = 0;
    virtual std::string callToAction() const = 0;
    // Nothing while they aren't there.
    virtual Ref<Engine::Sprite> iconSprite() const = 0;
    virtual Ref<Engine::Sprite> coverImage() const = 0;
    virtual AdState adState() const = 0;

    // Counts as seen while the area shows it; the buttons lead to what it advertises.
    virtual void RegisterViewForImpression(const Ref<SceneObject>& root,
                                           const std::vector<Ref<Engine::Button>>& buttons) = 0;
    virtual void UnRegisterViewForImpression() = 0;
    virtual void LoadAd() = 0;
    // Who hears of texts, icon and cover.
    virtual void Bind(const Listener& text, const Listener& icon, const Listener& cover) = 0;
    virtual void UnBind(const Listener& text, const Listener& icon, const Listener& cover) = 0;
};

// Base of those that a service's classes fill in. AdsMgr finds them by their name below the object that
// NativeAdHandlerPanel::Open makes.
class NativeAdHandler : public Component, public INativeAdHandler {
public:
    const std::string& adName() const { return m_AdName; }
    void SetAdName(std::string name) { m_AdName = std::move(name); }

    std::string adTitle() const override { return {}; }
    std::string socialContext() const override { return {}; }
    std::string callToAction() const override { return {}; }
    Ref<Engine::Sprite> iconSprite() const override { return {}; }
    Ref<Engine::Sprite> coverImage() const override { return {}; }
    AdState adState() const override { return m_AdState; }

    void RegisterViewForImpression(const Ref<SceneObject>&,
                                   const std::vector<Ref<Engine::Button>>&) override {}
    void UnRegisterViewForImpression() override {}
    void LoadAd() override;
    void Bind(const Listener& text, const Listener& icon, const Listener& cover) override;
    void UnBind(const Listener& text, const Listener& icon, const Listener& cover) override;

    template <class V> void Fields(V& v) {
        v("m_AdName", m_AdName);
        v("m_AdUnitID", m_AdUnitID);
    }

protected:
    // The steps of a service.
    virtual void CleanCurrentAD() {}
    virtual void LoadAdInner() {}

    // For its answers, on the main thread.
    void OnTextLoadFinish();
    void OnIconLoadFinish() { On_AdIconLoadFinish(*this); }
    void OnCoverImageLoadFinish() { On_AdCoverImageLoadFinsh(*this); }

    void OnGone() override { CleanCurrentAD(); }

    std::string m_AdName, m_AdUnitID;
    AdState m_AdState = AdState::NONE;

private:
    Engine::Signal<INativeAdHandler&> On_AdTextLoadFinish, On_AdIconLoadFinish, On_AdCoverImageLoadFinsh;
};

} // namespace Tovin
