#pragma once

#include "ads/views/native_ad_handler.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Tovin {

// Lays the parts of a native ad into texts and pictures of a screen, any of which may be missing, and loads
// another one every half minute.
class NativeAdView final : public Component {
public:
    // Nothing for an empty name. An unknown one is logged, and the view stays as it is.
    void ShowAd(const std::string& adName, bool load);
    const std::string& adName() const { return m_AdName; }

    template <class V> void Fields(V& v) {
        v("m_AdName", m_AdName);
        v("m_AutoShowOnEnable", m_AutoShowOnEnable);
        v("m_TitleLabel", m_TitleLabel);
        v("m_SocialContextLabel", m_SocialContextLabel);
        v("m_CallToActionLabel", m_CallToActionLabel);
        v("m_CoverImage", m_CoverImage);
        v("m_IconImage", m_IconImage);
        v("m_Root", m_Root);
        v("m_ActionButton", m_ActionButton);
        v("m_LoadingAnim", m_LoadingAnim);
        v("m_RefreshTime", m_RefreshTime);
    }

protected:
    void OnWake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnGone() override;

private:
    void OnRefresh(int) { ShowAd(m_AdName, true); }
    void BindTo(const Ref<INativeAdHandler>& handler);
    void Register();

    void OnAdTextLoadFinish(INativeAdHandler&);
    void OnAdIconLoadFinish(INativeAdHandler& handler) { ShowPicture(m_IconImage, handler.iconSprite()); }
    void OnAdCoverImageLoadFinish(INativeAdHandler& handler) {
        ShowPicture(m_CoverImage, handler.coverImage());
    }

    void ShowParts();
    void HideParts();
    void ShowTexts();
    void ShowLoading(bool isShown);
    static void ShowPicture(const Ref<Engine::Image>& image, const Ref<Engine::Sprite>& picture);

    std::string m_AdName;
    bool m_AutoShowOnEnable = true;
    Ref<Engine::Text> m_TitleLabel, m_SocialContextLabel, m_CallToActionLabel;
    Ref<Engine::Image> m_CoverImage, m_IconImage;
    Ref<SceneObject> m_Root; // what counts as the ad
    Ref<Engine::Button> m_ActionButton;
    Ref<SceneObject> m_LoadingAnim;
    float m_RefreshTime = 30;

    int m_Timer = -1;
    Ref<INativeAdHandler> m_AdHandler;
};

} // namespace Tovin
