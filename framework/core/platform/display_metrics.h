#pragma once

#include <optional>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// The display as Android describes it, read once. Elsewhere everything is 0.
class DisplayMetricsAndroid : public TSingleton<DisplayMetricsAndroid> {
public:
    bool IsAndroid = false;
    float Density = 0;
    float DensityDPI = 0;
    int HeightPixels = 0, WidthPixels = 0;
    int ShortSidePixels = 0, LongSidePixels = 0;
    float ScaledDensity = 0;
    float XDPI = 0, YDPI = 0;

protected:
    void OnSingletonInit() override;
};

enum class ResolutionType { ldpi, mdpi, hdpi, xhdpi };
enum class ScreenSize { smartphoneSmall, smartphone, tablet };

// The screen's density and size, and the way between pixels and dp: the length of a pixel at 160 dots per
// inch.
class DisplayMetricsUtil : public TSingleton<DisplayMetricsUtil> {
public:
    static constexpr float DEFAULT_DPI = 160;

    static float GetDPI();
    static float GetScale() { return GetDPI() / DEFAULT_DPI; }
    static ResolutionType GetResolutionType();

    static int DpToPixel(float dp);
    // One less than the rounded value for most lengths, which the sizes of ads count on.
    static int PixelToDp(float px);

    // By the short side, as it was when first asked for.
    static ScreenSize GetScreenSize();
    static bool IsScreenSizeSmartphoneSmall() { return GetScreenSize() == ScreenSize::smartphoneSmall; }
    static bool IsScreenSizeSmartphone() { return GetScreenSize() == ScreenSize::smartphone; }
    static bool IsScreenSizeTablet() { return GetScreenSize() == ScreenSize::tablet; }

    // Of the screen as it is now.
    static int GetShortSide();
    static int GetLongSide();
    static bool isScreenPortrait();
    static float GetShortSideInInch() { return ToInch(GetShortSide()); }
    static float GetLongSideInInch() { return ToInch(GetLongSide()); }
    static float GetShortSideInCentimeters() { return ToCentimeters(GetShortSide()); }
    static float GetLongSideInCentimeters() { return ToCentimeters(GetLongSide()); }
    static int GetShortSideInDP() { return PixelToDp(GetShortSide()); }
    static int GetLongSideInDP() { return PixelToDp(GetLongSide()); }

    static float GetDPI_Debug() { return GetDPI(); }
    static float GetScale_DEBUG() { return GetScale(); }
    // Without finding out: smartphoneSmall until GetScreenSize was asked.
    static ScreenSize GetScreenSize_DEBUG() { return S->m_ScreenSize.value_or(ScreenSize::smartphoneSmall); }

private:
    static float ToInch(int pixels);
    static float ToCentimeters(int pixels);

    std::optional<ScreenSize> m_ScreenSize;
};

} // namespace Tovin
