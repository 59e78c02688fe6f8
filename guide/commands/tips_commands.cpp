/*
 * Shows a step's hint texts in three ways: in a panel with pages, as words inside an open
 * MyGuidePanel, or in a panel that a press dismisses. The first two share ReadTips and look their
 * text up by language key when they show it. The last waits for the opening event through
 * OpenedCommand and ends its step itself.
 */
#include "guide/commands/tips_commands.h"

#include "engine/input/input.h"
#include "framework/core/events/event_system.h"
#include "framework/core/helper_args.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "guide/panels/my_guide_panel.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::TDLanguageTable;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

static void ReadTips(const Tovin::GuideParams& params, const char* command, std::string& key,
                     Engine::Vec3& place) {
    // Key and place then keep their defaults, and the step still runs.
    if (params.Count() == 0) return Tovin::Log::w("{0} Init With Invalid Param.", command);
    key = params.Text(0);
    if (params.Count() > 1) place = params.Vector(1);
}

// --- the monkey ---

void GuideTipsCommand::SetParam(const Tovin::GuideParams& params) {
    ReadTips(params, "GuideTipsCommand", m_TipsKey, m_Offset);
}

void GuideTipsCommand::OnStart() {
    // A text "a;b" gives two pages, "a" and "b".
    const std::vector<std::string> pages =
        Tovin::Helper::String2ListString(TDLanguageTable::Get(m_TipsKey), ";");
    // The function handed over does nothing, so the panel can't end the step through it.
    UIMgr::S->OpenTopPanel(UIID::MyGuideTipsPanel, {}, {pages, Tovin::Run<>([] {}), m_Offset});
}

void GuideTipsCommand::OnFinish(bool) { UIMgrExtend::S->TryClosePanel(UIID::MyGuideTipsPanel); }

// --- the bubble ---

void NormalTipsCommand::SetParam(const Tovin::GuideParams& params) {
    ReadTips(params, "NormalTipsCommand", m_TipsKey, m_Offset);
}

void NormalTipsCommand::OnStart() {
    // The words can only be placed once the panel is there, so showing them waits for its event.
    EventSystem::S->Register(EventID::OnGuidePanelOpen, Bind<&NormalTipsCommand::StartCommand>(this));
    EventSystem::S->Register(Tovin::EngineEventID::OnLanguageTableSwitchFinish,
                             Bind<&NormalTipsCommand::OnLanguageSwitched>(this));
}

void NormalTipsCommand::OnFinish(bool) {
    EventSystem::S->UnRegister(EventID::OnGuidePanelOpen, Bind<&NormalTipsCommand::StartCommand>(this));
    EventSystem::S->UnRegister(Tovin::EngineEventID::OnLanguageTableSwitchFinish,
                               Bind<&NormalTipsCommand::OnLanguageSwitched>(this));
}

void NormalTipsCommand::StartCommand(int, Tovin::Args args) {
    if (Tovin::Helper::QueryIntArgs(args, 0) == stepID()) ShowTips();
}

void NormalTipsCommand::OnLanguageSwitched(int, Tovin::Args) {
    const auto panel = UIMgr::S->FindPanel<MyGuidePanel>(UIID::MyGuidePanel);
    // The panel may be showing another step by now, whose words must stay.
    if (panel && panel->GuideStepId() == stepID()) ShowTips();
}

void NormalTipsCommand::ShowTips() const {
    // Looked up anew at each call, which is how a switch of language reaches the bubble.
    if (const auto panel = UIMgr::S->FindPanel<MyGuidePanel>(UIID::MyGuidePanel))
        panel->LocateMyGuideTips(TDLanguageTable::Get(m_TipsKey), m_Offset);
}

// --- without a mask ---

void NoMaskClickCommand::OnOpened() { UIMgr::S->OpenTopPanel(UIID::NoMaskClickPanel, {}, values); }

void NoMaskClickCommand::OnFrame() {
    if (Engine::Input::PointerWentDown()) FinishStep();
}

void NoMaskClickCommand::OnFinish(bool forceClean) {
    // Without the base's part the frame and event hooks would outlive the step.
    OpenedCommand::OnFinish(forceClean);
    UIMgrExtend::S->TryClosePanel(UIID::NoMaskClickPanel);
}

} // namespace Corvanta::Game
