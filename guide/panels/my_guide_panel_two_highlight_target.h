#pragma once

#include <memory>

#include "engine/flow/skeletal_animation.h"
#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/maths/int_vectors.h"
#include "framework/ui/abstract_panel.h"
#include "guide/commands/guide_board_command.h"

namespace Corvanta::Game {

// Darkens all of the screen but the cells of the board that a booster is shown on, and catches every touch.
// Opened with the cell and the booster; perhaps the words and where they stand; perhaps the way that the
// piece goes.
class MyGuidePanelTwoHighlightTarget final : public Tovin::AbstractPanel {
public:
    using Dir = GuideTouchMoveButtonCommand::Dir;

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_MaskImg", m_MaskImg);
        v("m_MaskShader", m_MaskShader);
        v("m_HandBgObj", m_HandBgObj);
        v("m_HandSpine", m_HandSpine);
        v("m_HintObj", m_HintObj);
        v("m_TipText", m_TipText);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;
    void OnLateFrame() override;
    void OnClose() override;

private:
    void ShowWay(Dir way);
    void Place();

    Tovin::Ref<Engine::Image> m_MaskImg;
    Tovin::Ref<Engine::Shader> m_MaskShader;
    Tovin::Ref<Tovin::SceneObject> m_HandBgObj; // the words stand here
    Tovin::Ref<Engine::SkeletalAnimation> m_HandSpine;
    Tovin::Ref<Tovin::SceneObject> m_HintObj;
    Tovin::Ref<Engine::Text> m_TipText;

    Engine::Vec3 m_WordsPlace{0, 0, 0};
    std::unique_ptr<Engine::Material> m_MaskMaterial;
    Tovin::Vector2Int m_FirstTargetRect{0, 0}; // column, row
    Tovin::Vector2Int secondHightSquare{-1, -1};
    Match3Engine::BoostType m_BoostType = Match3Engine::BoostType::None;
    Engine::Vec2 m_Shown{0, 0}; // where the cell was when the mask was cut
};

} // namespace Corvanta::Game
