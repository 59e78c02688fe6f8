#include "game/start/ui_data_module.h"

#include "framework/ui/panel_ids.h"
#include "framework/ui/ui_data.h"

namespace Corvanta::Game {
namespace {

using Tovin::EngineUI;
using Tovin::SDKUI;
using Tovin::UIID;

enum class Source { BuiltIn, Bundle };
enum class Instances { Single, Many }; // opened again, a single one is reused

struct Panel {
    Tovin::AnyUIID id;
    const char* name;
    Source source;
    Instances instances;
    int cacheCount;
};

// clang-format off
constexpr Panel kStaticPanels[]{
    {UIID::LoadingPanel, "LoadingPanel/LoadingPanel", Source::BuiltIn, Instances::Single, 0},
    {EngineUI::FloatMessagePanel, "FloatMessagePanel/FloatMessagePanel", Source::BuiltIn, Instances::Single, 0},
    {SDKUI::DisconnectPanel, "DisconnectPanel/DisconnectPanel", Source::BuiltIn, Instances::Single, 0},
};

constexpr Panel kPanels[]{
    {EngineUI::MsgBoxPanel, "Common/MsgBoxPanel", Source::Bundle, Instances::Single, 1},
    {EngineUI::HighlightMaskPanel, "Guide/HighlightMaskPanel", Source::Bundle, Instances::Single, 0},
    {EngineUI::GuideHandPanel, "Guide/GuideHandPanel", Source::Bundle, Instances::Single, 0},
    {EngineUI::MaskPanel, "Common/MaskPanel", Source::Bundle, Instances::Single, 1},
    {EngineUI::ColorFadeTransition, "Common/ColorFadeTransition", Source::Bundle, Instances::Single, 1},
    {SDKUI::AdDisplayer, "Common/AdDisplayer", Source::Bundle, Instances::Many, 1},
    {SDKUI::OfficialVersionAdPanel, "OfficialVersionAdPanel", Source::Bundle, Instances::Single, 0},
    {UIID::UIParticalPanel, "Common/UIParticalPanel", Source::Bundle, Instances::Single, 0},
    {UIID::MainGamePanel, "GamePanels/MainGamePanel/MainGamePanel", Source::BuiltIn, Instances::Single, 0},
    {UIID::TopPartPanel, "GamePanels/TopPartPanel/TopPartPanel", Source::BuiltIn, Instances::Many, 0},
    {UIID::PlayingPanel, "GamePanels/PlayingPanel/PlayingPanel", Source::BuiltIn, Instances::Single, 1},
    {UIID::MyGuidePanel, "GuidePanel/MyGuidePanel", Source::Bundle, Instances::Single, 0},
    {UIID::MyGuidePanelTwoHighlightTarget, "GuidePanel/MyGuidePanelTwoHighlightTarget", Source::Bundle, Instances::Single, 0},
    {UIID::TopPanel, "GamePanels/TopPanel/TopPanel", Source::Bundle, Instances::Single, 1},
    {UIID::GameOverPanel, "GamePanels/GameOverPanel/GameOverPanel", Source::Bundle, Instances::Single, 1},
    {UIID::GameSuccessPanel, "GamePanels/GameSuccessPanel/GameSuccessPanel", Source::Bundle, Instances::Single, 1},
    {UIID::GameStartShowPanel, "GamePanels/GameStartShowPanel/GameStartShowPanel", Source::Bundle, Instances::Single, 1},
    {UIID::BoostBuyPanel, "GamePanels/BoostBuyPanel/BoostBuyPanel", Source::Bundle, Instances::Single, 1},
    {UIID::ChooseMaskPanel, "GamePanels/ChooseMaskPanel/ChooseMaskPanel", Source::Bundle, Instances::Single, 1},
    {UIID::FloatMsgPanel, "GamePanels/FloatMsgPanel/FloatMsgPanel", Source::Bundle, Instances::Single, 1},
    {UIID::TopMaskPanel, "GamePanels/TopMaskPanel/TopMaskPanel", Source::Bundle, Instances::Single, 1},
    {UIID::TopGuideMaskPanel, "GamePanels/TopGuideMaskPanel/TopGuideMaskPanel", Source::Bundle, Instances::Single, 1},
    {UIID::MyGuideTipsPanel, "GuidePanel/MyGuideTipsPanel", Source::Bundle, Instances::Single, 0},
    {UIID::WorldGuideClickPanel, "GuidePanel/WorldGuideClickPanel", Source::Bundle, Instances::Single, 0},
    {UIID::GuideMaskPanel, "GuidePanel/GuideMaskPanel", Source::Bundle, Instances::Single, 0},
    {UIID::NoMaskClickPanel, "GuidePanel/NoMaskClickPanel", Source::Bundle, Instances::Many, 0},
    {UIID::GetRewardPanel, "GamePanels/GetRewardPanel/GetRewardPanel", Source::Bundle, Instances::Many, 0},
    {UIID::LevelOverPanel, "GamePanels/LevelOverPanel/LevelOverPanel", Source::Bundle, Instances::Many, 0},
    {UIID::Match3TutorialPanel, "GamePanels/Match3TutorialPanel/Match3TutorialPanel", Source::Bundle, Instances::Many, 0},
    {UIID::PausePanel, "GamePanels/PausePanel/PausePanel", Source::Bundle, Instances::Many, 0},
    {UIID::LevelStartPanel, "GamePanels/LevelStartPanel/LevelStartPanel", Source::Bundle, Instances::Many, 0},
    {UIID::GameOverNoLimitsPanel, "GamePanels/GameOverNoLimitsPanel/GameOverNoLimitsPanel", Source::Bundle, Instances::Many, 0},
    {UIID::BlurMaskPanel, "GamePanels/BlurMaskPanel/BlurMaskPanel", Source::Bundle, Instances::Many, 0},
    {UIID::FillUpLifePanel, "GamePanels/FillUpLifePanel/FillUpLifePanel", Source::Bundle, Instances::Many, 0},
    {UIID::SettingPanel, "GamePanels/SettingPanel/SettingPanel", Source::Bundle, Instances::Many, 0},
    {UIID::TargetFinishedTipPanel, "GamePanels/TargetFinishedTipPanel/TargetFinishedTipPanel", Source::Bundle, Instances::Many, 0},
    {UIID::SkillUsePanel, "GamePanels/SkillUsePanel/SkillUsePanel", Source::Bundle, Instances::Many, 0},
    {UIID::ReviewPanel, "GamePanels/ReviewPanel/ReviewPanel", Source::Bundle, Instances::Single, 0},
    {UIID::GuideStoreLinkPanel, "GamePanels/GuideStoreLinkPanel/GuideStoreLinkPanel", Source::Bundle, Instances::Single, 0},
    {SDKUI::CashoutPanelDanaOvo, "GamePanels/CashoutPanel/CashoutPanelDanaOvo", Source::Bundle, Instances::Single, 0},
    {SDKUI::CashoutPanelPaypal, "GamePanels/CashoutPanel/CashoutPanelPaypal", Source::Bundle, Instances::Single, 0},
    {SDKUI::CashOutAccoutSuccessPanel, "GamePanels/CashOutSuccessPanel/CashOutSuccessPanel", Source::Bundle, Instances::Single, 0},
    {SDKUI::WalletPagePanel, "GamePanels/WalletPagePanel/WalletPagePanel", Source::Bundle, Instances::Single, 0},
    {UIID::RewardDiamondPanel, "GamePanels/RewardDiamondPanel/RewardDiamondPanel", Source::Bundle, Instances::Single, 0},
    {UIID::PiggyBankPanel, "GamePanels/PiggyBankPanel/PiggyBankPanel", Source::Bundle, Instances::Single, 0},
    {UIID::RewardCashPanel, "GamePanels/RewardCashPanel/RewardCashPanel", Source::Bundle, Instances::Single, 0},
    {UIID::SmallPaymentPanel, "GamePanels/SmallPaymentPanel/SmallPaymentPanel", Source::Bundle, Instances::Single, 0},
};
// clang-format on

template <size_t N> void Register(const Panel (&panels)[N]) {
    for (const Panel& panel : panels) {
        Tovin::UIDataTable::SetABMode(panel.source == Source::Bundle);
        Tovin::UIDataTable::AddPanelData(panel.id, nullptr, panel.name, panel.instances == Instances::Single,
                                         panel.cacheCount);
    }
}

} // namespace

void UIDataModule::RegisterStaticPanel() {
    InitUIPath();
    Register(kStaticPanels);
}

void UIDataModule::OnComAwake() {
    InitUIPath();
    RegisterAllPanel();
}

void UIDataModule::InitUIPath() {
    Tovin::PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
    Tovin::PageData::PREFIX_PATH = "Resources/UI/Panels/{0}";
}

void UIDataModule::RegisterAllPanel() { Register(kPanels); }

} // namespace Corvanta::Game
