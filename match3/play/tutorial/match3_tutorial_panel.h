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
#include "match3/play/tutorial/wait_all_tutorial_finish.h"

namespace Match3Engine {

class SquareController;
struct TutorialData;
struct TutorialDetailData;

// Plays the level's tutorial step by step, once, and then lets the level begin. Every level passes through
// it.
class Match3TutorialPanel final : public Tovin::AbstractPanel {
public:
    int TutorialIndex() const { return m_TutorialIndex; }
    // A guide of the game's comes before the level's own lesson.
    bool IsWaitingForGuide() const { return m_IsWaitingForGuide; }

    // Whatever there was to teach is over.
    static void LetLevelBegin();
    // Where an install remembers that a level's tutorial was shown.
    static std::string GetGuideKeyByLevel(int level);
    static bool CheckIsShowedMatchGuide(int level);
    // Whether there is anything to show.
    static bool IsSetTutorialData(const TutorialData& data);

    using Squares = std::vector<Tovin::Ref<SquareController>>;
    // From the second cell back to the first, as swaps are told; zero without a second one.
    static Engine::Vec3 GetHandDir(const Squares& squares);

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TutorialBlackImg", m_TutorialBlackImg);
        v("m_MaskShader", m_MaskShader);
        v("headTra", headTra);
        v("handSkeletonGraphic", handSkeletonGraphic);
        v("promptText", promptText);
        v("m_TapOnText", m_TapOnText);
    }

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnLateFrame() override;

private:
    void StartTutorial();
    Engine::Routine CheckTutorial();
    void TutorialEnd();
    // Some levels begin with a guide of the game's.
    static bool CheckCurrentLevelIsExcutedGameGuide();
    bool IsGuideOver();
    void OnGameGuideFinishedMethod(int key, Tovin::Args args);

    // --- one step ---
    void ShowTutorialMaskAndHeadHandPos(const TutorialDetailData& step);
    // On the board, wherever that is. The speaker gives way to what is lit.
    void PlaceStep();
    void HideStep();
    void UpdateHeadPosAndPromptStr(const TutorialDetailData& step);
    void ShowMask(const TutorialDetailData& step);
    void ShowHandMoveAni(const TutorialDetailData& step);
    void SetHandMoveAni(const Squares& squares);
    const char* GetHandSkeletonName(Engine::Vec3 direction) const;
    static Squares GetSquares(const std::vector<Engine::Vec2>& cells);

    Tovin::Ref<Engine::Image> m_TutorialBlackImg;
    Tovin::Ref<Engine::Shader> m_MaskShader;
    Tovin::Ref<Tovin::SceneObject> headTra;
    Tovin::Ref<Engine::SkeletalAnimation> handSkeletonGraphic;
    Tovin::Ref<Engine::Text> promptText;
    Tovin::Ref<Engine::Text> m_TapOnText; // on a badge, for steps that any tap ends

    Squares m_PointedAt; // by the hand: a cell, and perhaps the one that its piece is to go to
    std::unique_ptr<Engine::Material> m_TutorialBlackImgMaterial;
    int m_TutorialIndex = 0;
    TutorialType m_TutorialType = TutorialType::Tap;
    bool m_IsWaitingForGuide = false;
    float m_SecondsWithoutGuide = 0;
    bool isGameGuideFinished = false;
    bool isShowAllTutorialFinish = false;
    bool isTutorialing = false;
};

} // namespace Match3Engine
