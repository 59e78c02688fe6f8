#include "game/ui/level/skill_use_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_utils.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

using Match3Engine::Match3EngineMgr;

static const Engine::RegisterComponent<SkillUsePanel> registeredSkillUsePanel;

void SkillUsePanel::OnPanelOpen(Tovin::Args args) {
    m_MaskMaterial = std::make_unique<Engine::Material>(m_Shader);
    m_MaskMaterial->SetFloat("_TransitionRange", 0.1f);
    m_Mask->SetMaterial(m_MaskMaterial.get());
    m_SkillName->SetText(Engine::EnumName(args.Get<Match3Engine::BoostType>(0)));
    m_PropImg = args.Count() > 1 ? args.Get<Tovin::Ref<Tovin::SceneObject>>(1) : nullptr;
    ShowMask();
    // A tutorial darkens the screen in its own way.
    m_Mask->Node().SetActive(!Match3EngineMgr::S->Match3LevelMgr()->IsLevelTutorial());
}

// The window may get another size, and the board another place.
void SkillUsePanel::OnLateFrame() {
    if (hasOpen()) ShowMask();
}

void SkillUsePanel::ShowMask() {
    std::vector<Match3Engine::TutorialMaskStruct> holes;
    if (m_PropImg) {
        const auto canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas();
        holes.push_back({canvas->Node().ToLocal(m_PropImg->Position()), 1.3f, 1.3f, true, 0.35f});
    }
    const Match3Engine::FieldBoardController& board = *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    holes.insert(holes.end(), board.TutorialMaskDataList().begin(), board.TutorialMaskDataList().end());
    // The arrows at the exits belong to the board, but lie below its edge.
    constexpr float kArrowWidth = 0.42f, kArrowLength = 0.54f;
    for (const auto& square : board.SquareArray()) {
        if (!square->IsDrinkExitPoint()) continue;
        const Engine::Vec3 edge = square->GetPosition() - Engine::Vec3(0, board.SquareSize().y / 2, 0);
        holes.push_back({edge - Engine::Vec3(0, 0.1f, 0), kArrowWidth, kArrowLength, false, kArrowWidth / 2});
    }
    Match3Engine::Match3Utils::SetTutorialRectMaterialData(holes, *m_MaskMaterial);
}

void SkillUsePanel::OnClose() {
    m_Mask->SetMaterial(nullptr);
    m_MaskMaterial.reset();
}

} // namespace Corvanta::Game
