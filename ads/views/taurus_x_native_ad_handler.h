/*
 * Answers for a native ad out of the content of its last load: texts are given as they came,
 * pictures are loaded by their address when asked for.
 */
#pragma once

#include "ads/taurus_x_handlers.h"
#include "ads/views/native_ad_handler.h"

namespace Tovin {

// Not used by the game yet.
// A native ad of the mediation. Its unit is "m_AdUnitID".
class TaurusXNativeAdHandler final : public NativeAdHandler {
public:
    std::string adTitle() const override { return m_Content.title; }
    std::string socialContext() const override { return m_Content.socialContext; }
    std::string callToAction() const override { return m_Content.callToAction; }
    Ref<Engine::Sprite> iconSprite() const override { return Picture(m_Content.icon); }
    Ref<Engine::Sprite> coverImage() const override { return Picture(m_Content.cover); }

    void RegisterViewForImpression(const Ref<SceneObject>& root,
                                   const std::vector<Ref<Engine::Button>>& buttons) override;
    void UnRegisterViewForImpression() override;

protected:
    void CleanCurrentAD() override;
    void LoadAdInner() override;

private:
    // Gives nothing for an empty address, which a view takes as a picture to hide.
    static Ref<Engine::Sprite> Picture(const std::string& address);
    void OnLoaded();
    void OnClick();

    MediatedAdSlot m_NativeAd;
    // Empty before OnLoaded and again after CleanCurrentAD, so the texts are empty in between.
    Outside::NativeAdContent m_Content;
    // Kept so that the click listener can be taken off the same buttons again.
    std::vector<Ref<Engine::Button>> m_Buttons;
};

} // namespace Tovin
