/*
 * Four small panels that take touches or show a few words while a guide runs, each set up by the
 * arguments it is opened with. TopGuideMaskPanel closes itself through a delayed call to Finish.
 * WorldGuideClickPanel stores a method name when it opens and looks it up when its button is
 * tapped.
 */
#include "guide/panels/small_guide_panels.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/text/helper_text.h"
#include "framework/guide/guide_names.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/helpers/game_extensions.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<GuideMaskPanel> registeredGuideMaskPanel;
static const Engine::RegisterComponent<TopGuideMaskPanel> registeredTopGuideMaskPanel;
static const Engine::RegisterComponent<NoMaskClickPanel> registeredNoMaskClickPanel;
static const Engine::RegisterComponent<WorldGuideClickPanel> registeredWorldGuideClickPanel;

void TopGuideMaskPanel::OnPanelOpen(Tovin::Args args) {
    // The delay is a field: 0.5 s at first, and a time given here replaces it.
    if (args.Count() > 0) m_CloseDelayTime = args.Get<float>(0);
    StopAllRoutines(); // opened again, it stays as long as the last one asks
    GameExtensions::CallWithDelay(Tovin::Ref<Tovin::Component>(this),
                                  Tovin::Bind<&TopGuideMaskPanel::Finish>(this), m_CloseDelayTime);
}

void TopGuideMaskPanel::Finish() {
    CloseSelfPanel();
    Tovin::UIMgr::S->ResetCurrentSelectedObj();
}

void NoMaskClickPanel::OnPanelOpen(Tovin::Args args) {
    // With fewer than three arguments, place and words stay as they were.
    if (args.Count() < 3) return;
    const auto number = [&](int slot) { return Tovin::Helper::String2Float(args.Get<std::string>(slot)); };
    m_HintRect->Rect()->SetAnchoredPosition({number(0), number(1)});
    m_HintContent->SetText(Tovin::TDLanguageTable::Get(args.Get<std::string>(2)));
}

void WorldGuideClickPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_GuideBtn->onClick.Add(Tovin::Bind<&WorldGuideClickPanel::GuideBtnMethod>(this));
}

void WorldGuideClickPanel::OnPanelOpen(Tovin::Args args) {
    if (args.Count() > 0) m_MethodName = args.Get<std::string>(0);
}

void WorldGuideClickPanel::GuideBtnMethod() {
    // The name is resolved at the tap, not at opening. If the lookup finds no method, the tap does
    // nothing.
    if (const auto method = Tovin::GuideNames::S->FindMethod(*this, m_MethodName)) method(*this, {});
}

} // namespace Corvanta::Game
