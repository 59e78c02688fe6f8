#pragma once

#include "ads/ad_full_screen_interface.h"

namespace Tovin {

// A slot for ads made of texts and pictures, with its layout from the sheet.
class AdMixAdInterface final : public AdFullScreenInterface {
public:
    static constexpr int kCustomPlace = -1;

    // kCustomPlace: at the custom place; else an AdPosition from which that place counts.
    int adMixPos() const { return m_AdMixPos; }
    void SetAdMixPos(int position) { m_AdMixPos = position; }
    const std::string& adStyle() const { return m_AdStyle; }
    // What of it can be clicked.
    const std::vector<std::string>& adInteractAreas() const { return m_AdInteractAreas; }
    // In pixels; 0: as the layout has it.
    int width() const { return m_Width; }
    int height() const { return m_Height; }

    void HideAd() override;
    void SyncAdPosition() override;

protected:
    void InitInterfaceView() override;

private:
    int m_AdMixPos = 0;
    std::string m_AdStyle;
    std::vector<std::string> m_AdInteractAreas;
    int m_Width = 0, m_Height = 0;
};

} // namespace Tovin
