#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Keeps touches off everything until a guide's step opens.
class GuideMaskPanel final : public Tovin::AbstractPanel {};

// The same for a while, between two steps. May be opened with the seconds.
class TopGuideMaskPanel final : public Tovin::AbstractPanel {
protected:
    void OnPanelOpen(Tovin::Args args) override;

private:
    void Finish();

    float m_CloseDelayTime = 0.5f;
};

// A few words that darken nothing. Opened with their place, x and y, as texts, and their language key.
class NoMaskClickPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_HintRect", m_HintRect);
        v("m_HintContent", m_HintContent);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;

private:
    Tovin::Ref<Tovin::SceneObject> m_HintRect;
    Tovin::Ref<Engine::Text> m_HintContent;
};

// A tap anywhere counts as one on something in the scene: it calls the method of this class that the panel
// was opened with. GuideModule tells which ones may be named.
class WorldGuideClickPanel final : public Tovin::AbstractPanel {
public:
    void CloseGuide() { CloseSelfPanel(); }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_GuideBtn", m_GuideBtn);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void GuideBtnMethod();

    Tovin::Ref<Engine::Button> m_GuideBtn;
    std::string m_MethodName;
};

} // namespace Corvanta::Game
