#pragma once

#include "ads/ad_mix_ad_interface.h"
#include "ads/ad_placement.h"
#include "engine/scene/component.h"

namespace Tovin {

// Not used by the game yet.
// Shows an ad made of texts and pictures at a place of a screen, on a background of that screen's own. An ad
// that isn't there yet is tried again a few times, and it goes with the component.
//
//     m_Ad->BindAdInterface("ShopCard");
//     if (m_Ad->IsAdTimeShowable()) m_Ad->ShowAd(0, 120, AdMixAdInterface::kCustomPlace);
class AdMixViewView final : public Component {
public:
    void BindAdInterface(const std::string& placementID);
    const std::string& adPlacementID() const { return m_AdPlacementName; }
    // Seconds of game time between tries, none with 0, and their number after the first.
    void SetRetryParams(int duration, int count);

    // Units of the screen from an AdPosition, or with kCustomPlace from the top left.
    void ShowAd(int x, int y, int position);
    void SetMixViewAdPosY(int x, int y, int position);
    void HideAd();
    // Nobody else asks whether the placement's time has come.
    bool IsAdTimeShowable() const { return m_AdPlacement && m_AdPlacement->IsTimeShowAble(); }

    template <class V> void Fields(V& v) { v("m_ObjViewbg", m_ObjViewbg); }

protected:
    void OnGone() override;

private:
    void Place(int x, int y, int position);
    int AppropDifferScreenY(int y) const;
    void DoShowAd();
    bool TryShow();
    void OnRetry(int);
    void CancelRetry();
    void ShowBackground(bool isShown);

    Ref<SceneObject> m_ObjViewbg; // may be missing
    std::string m_AdPlacementName;
    Ref<AdMixAdInterface> m_AdInterface;
    Ref<AdPlacement> m_AdPlacement;
    bool m_IsShowingAd = false;
    int m_RetryTimer = -1;
    int m_RetryDuration = 2;
    int m_RetryCount = 2;
};

} // namespace Tovin
