/*
 * Spreads one progress value over several images by the share of the bar that each covers. The
 * shares are either set or measured once on waking; replaced images or shares take effect at the
 * next SetProgress.
 */
#include "framework/ui/widgets/multi_step_progress_bar.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<MultiStepProgressBar> registeredMultiStepProgressBar;

void MultiStepProgressBar::OnWake() {
    if (m_AutoBiild) {
        if (m_TargetImages.empty()) {
            for (SceneObject* const child : Node().Children())
                m_TargetImages.push_back(child->Get<Engine::Image>());
        }
        m_Precents.clear();
        const float width = Node().Rect()->Size().x;
        // A missing image still gets a share, 0, which keeps both lists in step.
        for (const auto& image : m_TargetImages)
            m_Precents.push_back(image ? image->Node().Rect()->Size().x / width : 0);
    }
    Refresh();
}

void MultiStepProgressBar::SetProgress(float progress) {
    m_Progress = Engine::Clamp01(progress);
    Refresh();
}

void MultiStepProgressBar::Refresh() {
    float before = 0;
    for (size_t i = 0; i < std::min(m_TargetImages.size(), m_Precents.size()); ++i) {
        // With shares 0.5, 0.3 and 0.2 and a progress of 0.6, the first gets 1.2, the second about
        // 0.33 and the third -1: past 1 is already filled, below 0 not yet reached.
        if (m_TargetImages[i]) m_TargetImages[i]->SetFillAmount((m_Progress - before) / m_Precents[i]);
        before += m_Precents[i];
    }
}

} // namespace Tovin
