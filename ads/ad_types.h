#pragma once

#include "engine/base/maths.h"

namespace Tovin {

// What an ad slot shows, as the ad sheet numbers it.
struct AdType {
    static constexpr int Banner = 0;
    static constexpr int Interstitial = 1;
    static constexpr int RewardedVideo = 2;
    static constexpr int NativeAD = 3;
    static constexpr int SplashAD = 4;
    static constexpr int AppWall = 5;
    static constexpr int MixView = 7;
    static constexpr int MixFullScreen = 8;
};

// Where one ad unit stands.
enum class AdState { NONE, Loading, Loaded, Showing, Failed };

// Of a banner, in dp.
struct AdSize {
    int width = 0, height = 0;

    template <class V> void Fields(V& v) {
        v("m_Width", width);
        v("m_Height", height);
    }

    static const AdSize Banner, MediumRectangle, IABBanner, Leaderboard, WideSkyscraper, SmartBanner;
};
inline constexpr AdSize AdSize::Banner{320, 50};
inline constexpr AdSize AdSize::MediumRectangle{300, 250};
inline constexpr AdSize AdSize::IABBanner{468, 60};
inline constexpr AdSize AdSize::Leaderboard{728, 90};
inline constexpr AdSize AdSize::WideSkyscraper{120, 600};
inline constexpr AdSize AdSize::SmartBanner{-1, -2};

// Layouts that the mediation has for ads made of texts and pictures, as the native-view sheet names them.
struct AdMixViewStyle {
    static constexpr const char* SMALL = "taurusx_ads_nativead_small";
    static constexpr const char* MEDIUM = "taurusx_ads_nativead_medium";
    static constexpr const char* LARGE_1 = "taurusx_ads_nativead_large_1";
    static constexpr const char* LARGE_2 = "taurusx_ads_nativead_large_2";
    static constexpr const char* LARGE_3 = "taurusx_ads_nativead_large_3";
    static constexpr const char* LARGE_4 = "taurusx_ads_nativead_large_4";
    static constexpr const char* CUSTOM = "taurusx_native_layout";
};

enum class AdPosition {
    Top = 0,
    Bottom = 1,
    TopLeft = 2,
    TopRight = 3,
    BottomLeft = 4,
    BottomRight = 5,
    Center = 6,
    CustomDefine = 100, // at the slot's custom place
};

} // namespace Tovin
