#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A progress bar of several filled images that fill up one after the other.
class MultiStepProgressBar final : public Component {
public:
    float progress() const { return m_Progress; }
    // Of the whole bar, kept within 0 to 1.
    void SetProgress(float progress);
    const std::vector<Ref<Engine::Image>>& targetImages() const { return m_TargetImages; }
    void SetTargetImages(std::vector<Ref<Engine::Image>> images) { m_TargetImages = std::move(images); }
    // Which part of the bar each image covers.
    const std::vector<float>& precents() const { return m_Precents; }
    void SetPrecents(std::vector<float> precents) { m_Precents = std::move(precents); }

    template <class V> void Fields(V& v) {
        v("m_AutoBiild", m_AutoBiild);
        v("m_TargetImages", m_TargetImages);
        v("m_Progress", m_Progress);
        v("m_Precents", m_Precents);
    }

protected:
    void OnWake() override;

private:
    void Refresh();

    bool m_AutoBiild = false; // the shares follow from the images' widths; by default those of the children
    std::vector<Ref<Engine::Image>> m_TargetImages;
    float m_Progress = 0;
    std::vector<float> m_Precents;
};

} // namespace Tovin
