#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

// Not used by the game yet.
// Panels of guide commands that no guide uses yet.

// What a character says. Opened with "true" to cover the rest, and the words' language key.
class GuideWordsPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_DisText", m_DisText);
        v("m_Body", m_Body);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;

private:
    Tovin::Ref<Engine::Text> m_DisText;
    Tovin::Ref<Tovin::SceneObject> m_Body;
};

// Has a "SkipButton", and a "BgButton" behind it.
class SkipGuidePanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_SkipButton", m_SkipButton);
        v("m_Text0", m_Text0);
    }

protected:
    void OnOpen() override;

private:
    Tovin::Ref<Engine::Button> m_SkipButton;
    Tovin::Ref<Engine::Text> m_Text0;
};
