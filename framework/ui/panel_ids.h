#pragma once

#include <cstdint>
#include <type_traits>

#include "engine/base/enum_name.h"

namespace Tovin {

// Every screen is a panel with an id. The three ranges share one space of integers.

// The game's own.
enum class UIID : uint8_t {
    LogPanel,
    LogoPanel,
    TopPanel,
    MainGamePanel,
    UIParticalPanel,
    GuideWordsPanel,
    UIClipPanel,
    SkipGuidePanel,
    PlayingPanel,
    PausePanel,
    GameOverPanel,
    GameSuccessPanel,
    GameStartShowPanel,
    BoostBuyPanel,
    SkillUsePanel,
    LevelStartPanel,
    GameOverNoLimitsPanel,
    SettingPanel,
    LevelOverPanel,
    LoadingPanel,
    ChooseMaskPanel,
    BlurMaskPanel, // whoever opens it sets its sorting order
    FillUpLifePanel,
    Match3TutorialPanel,
    GetRewardPanel,
    FloatMsgPanel,
    WorldGuideClickPanel,
    MyGuidePanel,
    MyGuidePanelTwoHighlightTarget,
    MyGuideTipsPanel,
    GuideMaskPanel,
    TargetFinishedTipPanel,
    NoMaskClickPanel,
    TopMaskPanel, // opened by the panel manager whenever the player selects another control
    TopGuideMaskPanel,
    TopPartPanel,
    LobbyPanel,
    SmallPaymentPanel,
    PiggyBankPanel,
    RewardDiamondPanel,
    RewardCashPanel,
    GuideStoreLinkPanel,
    ReviewPanel,
};

// The framework's.
enum class EngineUI : int {
    Engine = 100000, // no panel
    FloatMessagePanel,
    LightMessagePanel,
    MsgBoxPanel,
    TransitionPanel,
    HighlightMaskPanel,
    GuideHandPanel,
    GuidePanel,
    MaskPanel,
    ColorFadeTransition,
    ExitPanel,
    RatePanel,
};
constexpr Engine::EnumRange RangeOf(EngineUI*) { return {100000, 100011}; }

// Those of ads, cash rewards and tests.
enum class SDKUI : int {
    MIN = 200000, // no panel
    AdTestPanel,
    FBTestPanel,
    NativeBannerTestPanel,
    AdDisplayer,
    NativeAdPanel,
    FBLoginPanel,
    FBLogoutPanel,
    FBPlayerInfoPanel,
    FBRankPanel,
    CrossExtensionPanel,
    NativeAdHandlerPanel,
    OfficialVersionAdPanel,
    PromotePanel,
    VideoADPanel,
    DisconnectPanel,
    CashoutPanelDanaOvo,
    CashoutPanelPaypal,
    CashOutAccoutSuccessPanel,
};

// A panel's id from any of them, or a plain integer.
class AnyUIID {
public:
    template <class Id>
    requires(std::is_enum_v<Id> || std::is_integral_v<Id>) constexpr AnyUIID(Id id)
        : m_Value(static_cast<int>(id)) {}
    constexpr operator int() const { return m_Value; }

private:
    int m_Value;
};

} // namespace Tovin
