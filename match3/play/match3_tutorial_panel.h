/*
 * Declares the panel that holds the tutorial's visible parts and its progress through the steps.
 * Fields offers the five scene references to a visitor by name, after those of the base panel,
 * while the material, the step index and the flags stay out of it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/flow/skeletal_animation.h"
#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Match3Engine {

class SquareController;
struct TutorialData;
struct TutorialDetailData;

// Plays the level's tutorial step by step, once, and then lets the level begin. Every level passes through
// it.
class Match3TutorialPanel final : public Tovin::AbstractPanel {
public:
    Match3TutorialPanel();
    ~Match3TutorialPanel() override;

    int TutorialIndex() const { return m_TutorialIndex; }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TutorialBlackImg", m_TutorialBlackImg);
        v("m_MaskShader", m_MaskShader);
        v("headTra", headTra);
        v("handSkeletonGraphic", handSkeletonGraphic);
        v("promptText", promptText);
    }

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    Tovin::Ref<Engine::Image> m_TutorialBlackImg;
    Tovin::Ref<Engine::Shader> m_MaskShader;
    Tovin::Ref<Tovin::SceneObject> headTra;
    Tovin::Ref<Engine::SkeletalAnimation> handSkeletonGraphic;
    Tovin::Ref<Engine::Text> promptText;

    // Owned by the panel and deleted with it, unlike the image and the shader above, which are
    // only referred to.
    std::unique_ptr<Engine::Material> m_TutorialBlackImgMaterial;
    int m_TutorialIndex = 0;
    bool isGameGuideFinished = false;
    bool isShowAllTutorialFinish = false;
    bool isTutorialing = false;
};

} // namespace Match3Engine
