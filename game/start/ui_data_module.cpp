/*
 * Holds two constant tables of panels and writes them row by row into UIDataTable.
 * RegisterStaticPanel enters the small table and needs no module; OnComAwake enters the large one
 * when the module is added. Both set the path prefix first and end in Register, which turns a
 * row's enums into what UIDataTable takes. HomePreloader looks up two of the panels there and
 * passes over one that has no entry, so the large table has to be in before it starts.
 */
#include "game/start/ui_data_module.h"

#include "framework/ui/panel_ids.h"
#include "framework/ui/ui_data.h"

namespace Corvanta::Game {
namespace {

using Role = Tovin::PanelRole;
using Tovin::EngineUI;
using Tovin::SDKUI;
using Tovin::UIID;

// Decides the AB mode under which a row is entered: off for BuiltIn, on for Bundle.
enum class Source { BuiltIn, Bundle };
// Single reaches AddPanelData as true, Many as false.
enum class Instances { Single, Many }; // opened again, a single one is reused

// One row of the tables. The rows are filled by position, so a field added or moved here means
// changing the rows of both tables.
struct Panel {
    // Takes an id from UIID, EngineUI or SDKUI, so that the three enums can share a table.
    Tovin::AnyUIID id;
    // The path below the prefix that InitUIPath sets: "Common/MaskPanel" stands for
    // Resources/UI/Panels/Common/MaskPanel. It need not repeat the id, as the row of
    // CashOutAccoutSuccessPanel shows, so renaming an id doesn't move its template.
    const char* name;
    Source source;
    Instances instances;
    // Either 0 or 1 in these tables, and independent of instances: AdDisplayer is Many with 1,
    // LoadingPanel is Single with 0.
    int cacheCount;
    Role role;
};

// Of the templates in bundles, those marked so are still to be drawn; nothing opens them.
// clang-format off
constexpr Panel kStaticPanels[]{
    {UIID::LoadingPanel, "LoadingPanel/LoadingPanel", Source::BuiltIn, Instances::Single, 0, Role::Screen},
    {EngineUI::FloatMessagePanel, "FloatMessagePanel/FloatMessagePanel", Source::BuiltIn, Instances::Single, 0, Role::Passing},
    {SDKUI::DisconnectPanel, "DisconnectPanel/DisconnectPanel", Source::BuiltIn, Instances::Single, 0, Role::Window},
};

// The panels of kStaticPanels are left out here, so that no id is entered twice when both tables
// are registered. BuiltIn isn't confined to that other table: MainGamePanel, TopPartPanel and
// PlayingPanel have it too.
constexpr Panel kPanels[]{
    {EngineUI::MsgBoxPanel, "Common/MsgBoxPanel", Source::Bundle, Instances::Single, 1, Role::Window},
    {EngineUI::HighlightMaskPanel, "Guide/HighlightMaskPanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {EngineUI::GuideHandPanel, "Guide/GuideHandPanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {EngineUI::MaskPanel, "Common/MaskPanel", Source::Bundle, Instances::Single, 1, Role::Screen},
    {EngineUI::ColorFadeTransition, "Common/ColorFadeTransition", Source::Bundle, Instances::Single, 1, Role::Screen},
    {SDKUI::AdDisplayer, "Common/AdDisplayer", Source::Bundle, Instances::Many, 1, Role::Window},
    {SDKUI::OfficialVersionAdPanel, "OfficialVersionAdPanel", Source::Bundle, Instances::Single, 0, Role::Window}, // no template
    {UIID::UIParticalPanel, "Common/UIParticalPanel", Source::Bundle, Instances::Single, 0, Role::Passing},
    {UIID::MainGamePanel, "GamePanels/MainGamePanel/MainGamePanel", Source::BuiltIn, Instances::Single, 0, Role::Screen},
    {UIID::TopPartPanel, "GamePanels/TopPartPanel/TopPartPanel", Source::BuiltIn, Instances::Many, 0, Role::Passing},
    {UIID::PlayingPanel, "GamePanels/PlayingPanel/PlayingPanel", Source::BuiltIn, Instances::Single, 1, Role::Screen},
    {UIID::MyGuidePanel, "GuidePanel/MyGuidePanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {UIID::MyGuidePanelTwoHighlightTarget, "GuidePanel/MyGuidePanelTwoHighlightTarget", Source::Bundle, Instances::Single, 0, Role::Guide},
    {UIID::TopPanel, "GamePanels/TopPanel/TopPanel", Source::Bundle, Instances::Single, 1, Role::Screen}, // no template
    {UIID::GameOverPanel, "GamePanels/GameOverPanel/GameOverPanel", Source::Bundle, Instances::Single, 1, Role::Window}, // no template
    {UIID::GameSuccessPanel, "GamePanels/GameSuccessPanel/GameSuccessPanel", Source::Bundle, Instances::Single, 1, Role::Window},
    {UIID::GameStartShowPanel, "GamePanels/GameStartShowPanel/GameStartShowPanel", Source::Bundle, Instances::Single, 1, Role::Window},
    {UIID::BoostBuyPanel, "GamePanels/BoostBuyPanel/BoostBuyPanel", Source::Bundle, Instances::Single, 1, Role::Errand},
    {UIID::ChooseMaskPanel, "GamePanels/ChooseMaskPanel/ChooseMaskPanel", Source::Bundle, Instances::Single, 1, Role::Board},
    {UIID::FloatMsgPanel, "GamePanels/FloatMsgPanel/FloatMsgPanel", Source::Bundle, Instances::Single, 1, Role::Passing}, // no template
    {UIID::TopMaskPanel, "GamePanels/TopMaskPanel/TopMaskPanel", Source::Bundle, Instances::Single, 1, Role::Passing},
    {UIID::TopGuideMaskPanel, "GamePanels/TopGuideMaskPanel/TopGuideMaskPanel", Source::Bundle, Instances::Single, 1, Role::Guide},
    {UIID::MyGuideTipsPanel, "GuidePanel/MyGuideTipsPanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {UIID::WorldGuideClickPanel, "GuidePanel/WorldGuideClickPanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {UIID::GuideMaskPanel, "GuidePanel/GuideMaskPanel", Source::Bundle, Instances::Single, 0, Role::Guide},
    {UIID::NoMaskClickPanel, "GuidePanel/NoMaskClickPanel", Source::Bundle, Instances::Many, 0, Role::Guide},
    {UIID::GetRewardPanel, "GamePanels/GetRewardPanel/GetRewardPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::LevelOverPanel, "GamePanels/LevelOverPanel/LevelOverPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::Match3TutorialPanel, "GamePanels/Match3TutorialPanel/Match3TutorialPanel", Source::Bundle, Instances::Many, 0, Role::Board},
    {UIID::PausePanel, "GamePanels/PausePanel/PausePanel", Source::Bundle, Instances::Many, 0, Role::Errand},
    {UIID::LevelStartPanel, "GamePanels/LevelStartPanel/LevelStartPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::GameOverNoLimitsPanel, "GamePanels/GameOverNoLimitsPanel/GameOverNoLimitsPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::BlurMaskPanel, "GamePanels/BlurMaskPanel/BlurMaskPanel", Source::Bundle, Instances::Many, 0, Role::Passing},
    {UIID::FillUpLifePanel, "GamePanels/FillUpLifePanel/FillUpLifePanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::SettingPanel, "GamePanels/SettingPanel/SettingPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::TargetFinishedTipPanel, "GamePanels/TargetFinishedTipPanel/TargetFinishedTipPanel", Source::Bundle, Instances::Many, 0, Role::Window},
    {UIID::SkillUsePanel, "GamePanels/SkillUsePanel/SkillUsePanel", Source::Bundle, Instances::Many, 0, Role::Board},
    {UIID::ReviewPanel, "GamePanels/ReviewPanel/ReviewPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {UIID::GuideStoreLinkPanel, "GamePanels/GuideStoreLinkPanel/GuideStoreLinkPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {SDKUI::CashoutPanelDanaOvo, "GamePanels/CashoutPanel/CashoutPanelDanaOvo", Source::Bundle, Instances::Single, 0, Role::Errand},
    {SDKUI::CashoutPanelPaypal, "GamePanels/CashoutPanel/CashoutPanelPaypal", Source::Bundle, Instances::Single, 0, Role::Errand},
    {SDKUI::CashOutAccoutSuccessPanel, "GamePanels/CashOutSuccessPanel/CashOutSuccessPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {SDKUI::WalletPagePanel, "GamePanels/WalletPagePanel/WalletPagePanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {UIID::RewardDiamondPanel, "GamePanels/RewardDiamondPanel/RewardDiamondPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {UIID::PiggyBankPanel, "GamePanels/PiggyBankPanel/PiggyBankPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
    {UIID::RewardCashPanel, "GamePanels/RewardCashPanel/RewardCashPanel", Source::Bundle, Instances::Single, 0, Role::Window},
    {UIID::SmallPaymentPanel, "GamePanels/SmallPaymentPanel/SmallPaymentPanel", Source::Bundle, Instances::Single, 0, Role::Errand},
};
// clang-format on

template <size_t N> void Register(const Panel (&panels)[N]) {
    // The array's length is part of its type, so a new row is registered without a count to
    // adjust.
    for (const Panel& panel : panels) {
        // The mode is a switch of the whole table and names no panel, so it has to be set before
        // each row is added. PlayingPanel switches it off and MyGuidePanel, the next row, switches
        // it on again; set once for all rows, it would be wrong for one kind or the other.
        Tovin::UIDataTable::SetABMode(panel.source == Source::Bundle);
        Tovin::UIDataTable::AddPanelData(panel.id, nullptr, panel.name, panel.instances == Instances::Single,
                                         panel.cacheCount, panel.role);
    }
}

} // namespace

// Static, so that it can run before there is a module. It enters only the small table, and
// OnComAwake doesn't repeat it.
void UIDataModule::RegisterStaticPanel() {
    // The names in the rows are relative, so the prefix has to be there before a full path is
    // asked for.
    InitUIPath();
    Register(kStaticPanels);
}

// Runs when InitModuleNode adds the module, a step that comes after the tables are loaded.
void UIDataModule::OnComAwake() {
    InitUIPath();
    RegisterAllPanel();
}

// Both ways in call this. It assigns the same constants each time, so neither depends on the other
// having run first.
void UIDataModule::InitUIPath() {
    // The {0} is the place for a row's name.
    Tovin::PanelData::PREFIX_PATH = "Resources/UI/Panels/{0}";
    Tovin::PageData::PREFIX_PATH = "Resources/UI/Panels/{0}";
}

void UIDataModule::RegisterAllPanel() { Register(kPanels); }

} // namespace Corvanta::Game
