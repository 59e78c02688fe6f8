#pragma once

#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
enum class ScreenType { None, Normal, IPhoneX };

// Tells long, narrow screens from others, whichever way they are held.
class ScreenAdjustMgr final : public Tovin::TSingleton<ScreenAdjustMgr> {
public:
    ScreenType GetScreenType() const { return m_ScreenType; }
    // The long side to the short one.
    float GetWedthHeightRatio() const { return WedthHeightRatio; }
    // To be called after the window's shape has changed.
    void SetScreenType();

protected:
    void OnSingletonInit() override { SetScreenType(); }

private:
    static constexpr float JudgeVaule = 2;
    ScreenType m_ScreenType = ScreenType::None;
    float WedthHeightRatio = 0;
};

} // namespace Corvanta::Game
