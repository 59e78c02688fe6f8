#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// The bar that fills while something loads. It runs on its own clock and takes what is reported with
// OnUpdateLoadProgress as the least to show. Full, it calls back once and closes.
//
//     UIMgr::S->OpenTopPanel(UIID::LoadingPanel, {}, {whenFull, isReady});
//
// Both may be left out. As long as `isReady` says no, the bar stops short of its end.
class LoadingPanel final : public Tovin::AbstractPanel {
public:
    float Progress() const { return m_Progress; }
    void SetProgress(float progress) { m_Progress = std::min(progress, 1.0f); }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Fill", m_Fill);
        v("m_LoadingTexts", m_LoadingTexts);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;
    void OnFrame() override;

private:
    void OnUpdateLoadProgress(int key, Tovin::Args args);
    void SetFill();
    void PlayCaption(int times);
    bool IsReady() const { return !m_IsReady || m_IsReady(); }

    Tovin::Ref<Engine::Image> m_Fill;
    std::vector<Tovin::Ref<Tovin::SceneObject>> m_LoadingTexts; // the caption's letters

    Tovin::Run<> m_EndedCallBack;
    Tovin::Delegate<bool()> m_IsReady;
    float m_Progress = 0;            // where the bar is heading
    float currentSliderProgress = 0; // what it shows
    float m_Addtime = 0;             // since it is full
    bool m_IsFakeAddprogress = false;
    bool m_IsLoadOver = false;
    bool m_IsCallbackCalled = false;
    float m_TotalDelay = 0; // from one round of the caption to the next
    int m_TimerId = -1;
};

} // namespace Corvanta::Game
