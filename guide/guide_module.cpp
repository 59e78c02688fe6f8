/*
 * Makes the game's own triggers, commands, events, panels and methods known to the guide engine,
 * then starts it. StartGuide is the way in and runs the other three in turn. They keep nothing
 * here: all goes to GameGuideTrigger, GuideMgr and GuideNames.
 */
#include "guide/guide_module.h"

#include "framework/core/config/app_config.h"
#include "framework/guide/guide_mgr.h"
#include "framework/guide/guide_names.h"
#include "guide/commands/guide_board_command.h"
#include "guide/commands/guide_control_command.h"
#include "guide/commands/my_delay_command.h"
#include "guide/commands/tips_commands.h"
#include "guide/game_guide_trigger.h"
#include "guide/guide_stage.h"
#include "guide/panels/small_guide_panels.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::GuideMgr;
using Tovin::GuideNames;

void GuideModule::StartGuide() {
    if (!Tovin::AppConfig::S || !Tovin::AppConfig::S->isGuideActive()) return;
    if (!GuideMgr::S) return; // the framework's own come first
    // What the sheets name has to be known before the track starts, so StartGuideTrack stays last.
    InitCustomTrigger();
    InitCustomCommand();
    AllowNames();
    GuideMgr::S->StartGuideTrack();
}

void GuideModule::InitCustomTrigger() { GameGuideTrigger::RegisterAll(); }

// Commands are registered by type, so a new command class needs a line here before a sheet can use
// it.
void GuideModule::InitCustomCommand() {
    GuideMgr::S->RegisterGuideCommand<MyDelayCommand>();
    GuideMgr::S->RegisterGuideCommand<GuideButtonCommand>();
    GuideMgr::S->RegisterGuideCommand<GuideTwoButtonClickCommand>();
    GuideMgr::S->RegisterGuideCommand<GuideTouchMoveButtonCommand>();
    GuideMgr::S->RegisterGuideCommand<GuideTipsCommand>();
    GuideMgr::S->RegisterGuideCommand<NormalTipsCommand>();
    GuideMgr::S->RegisterGuideCommand<NoMaskClickCommand>();
    GuideMgr::S->RegisterGuideCommand<GuideToggleCommand>();
}

void GuideModule::AllowNames() {
    GuideNames::S->AllowEvents<EventID>();
    GuideNames::S->AllowPanels<Tovin::UIID>({Tovin::UIID::SettingPanel});
    // The text is the name that a sheet writes, so renaming the method in C++ leaves the sheets
    // working as long as the text stays.
    GuideNames::S->AllowMethod<&GuideStage::Find>("Find");
    GuideNames::S->AllowMethod<&WorldGuideClickPanel::CloseGuide>("CloseGuide");
}

} // namespace Corvanta::Game
