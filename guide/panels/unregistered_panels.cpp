/*
 * Two guide panels: one shows a text from the language table and can open a mask along with it,
 * the other logs that it opened and lets its text pulse without end.
 */
#include "guide/panels/unregistered_panels.h"

#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_language_table.h"

static const Engine::RegisterComponent<GuideWordsPanel> registeredGuideWordsPanel;
static const Engine::RegisterComponent<SkipGuidePanel> registeredSkipGuidePanel;

void GuideWordsPanel::OnPanelOpen(Tovin::Args args) {
    if (args.Count() > 1) m_DisText->SetText(Tovin::TDLanguageTable::Get(args.Get<std::string>(1)));
    // The flag comes as text, and without it no mask is opened.
    if (args.Count() > 0 && Tovin::Helper::String2Bool(args.Get<std::string>(0)))
        OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
}

void SkipGuidePanel::OnOpen() {
    Tovin::Log::w("=====skip guide=====");
    using Engine::Tweens;
    // One round takes 2.5 s: down to 0.1 in 1 s, back to full in 1.5 s.
    Tweens::Sequence()
        .Append(Tweens::Fade(m_Text0, 0.1f, 1))
        .Append(Tweens::Fade(m_Text0, 1, 1.5f))
        .SetLoops(Engine::Tween::kEndless);
}
