/*
 * Runs tutorial steps that end when the player taps or drags one piece on the board. The base
 * stores cell and words, finds the booster's button, arms the booster and opens the panel with the
 * hint. The two subclasses then watch the finger frame by frame and pass the gesture to the skill
 * or the piece before they finish the step. The cell is kept as coordinates and looked up afresh
 * at each use, since its piece can change meanwhile. SetParam has to come before OnOpened, which
 * uses what it stored.
 */
#include "guide/commands/guide_board_command.h"

#include <cmath>

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "framework/ui/ui_mgr.h"
#include "game/ui/playing/ui_props_items.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/skill_mgr.h"

namespace Corvanta::Game {

using Engine::Input;
using Engine::Vec3;
using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
namespace SquareUtil = Match3Engine::SquareUtil;
using Tovin::EventSystem;
using Tovin::UIID;

static Vec3 GetMousePosition() {
    const auto camera = Engine::Camera::Main();
    return camera ? camera->ScreenToWorld(Vec3(Input::PointerPosition(), 0)) : Vec3(0, 0, 0);
}

// --- what both have in common ---

void GuideBoardCommand::ReadCell(const Tovin::GuideParams& params) {
    if (params.Count() > 0) m_Finder = params.Finder(0);
    // The sheet gives row before column: 4 in slot 1 and 2 in slot 2 become the cell {2, 4}.
    if (params.Count() > 2) m_Cell = {params.Int(2), params.Int(1)};
}

void GuideBoardCommand::ReadTip(const Tovin::GuideParams& params, int slot) {
    // All three slots or none: from slot 3 on, at least 6 parameters are needed.
    if (params.Count() <= slot + 2) return;
    m_TipMessagePos = {params.Float(slot), params.Float(slot + 1), 0};
    m_TipMessage = params.Text(slot + 2);
}

void GuideBoardCommand::OnOpened() {
    m_TargetNode = m_Finder ? m_Finder->FindNode(false) : nullptr;
    if (!m_TargetNode || !m_TargetNode->Rect()) return Tovin::Log::e("引导按钮为空{0}", stepID());
    WatchTarget(m_TargetNode);
    ArmSkill();
    std::vector<Tovin::Arg> args{m_Cell, Skill()};
    if (!m_TipMessage.empty()) {
        const Vec3& place = m_TipMessagePos;
        args.insert(args.end(), {m_TipMessage, Tovin::Format("{0},{1},{2}", place.x, place.y, place.z)});
        // These follow the words and their place, so a drag's direction is at index 4; without
        // words it isn't passed at all.
        for (Tovin::Arg& further : FurtherArgs()) args.push_back(std::move(further));
    }
    Tovin::UIMgr::S->OpenTopPanel(UIID::MyGuidePanelTwoHighlightTarget, {}, std::move(args));
}

// The player picked it up in the step before. But that may have been before the level was left and entered
// again.
void GuideBoardCommand::ArmSkill() const {
    const auto skills = Match3EngineMgr::S ? Match3EngineMgr::S->SkillMgr() : nullptr;
    const auto button = m_TargetNode->Get<UIPropsItems>();
    // A booster already in use is left as it is, and a hint of kind None arms nothing.
    if (skills && button && !skills->IsUsingSkill() && Skill() != BoostType::None) button->OnSelectSkill();
}

void GuideBoardCommand::OnFinish(bool forceClean) {
    Tovin::UIMgrExtend::S->TryClosePanel(UIID::MyGuidePanelTwoHighlightTarget);
    OpenedCommand::OnFinish(forceClean);
}

GuideBoardCommand::Square GuideBoardCommand::Cell() const {
    const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    return level ? level->GetSquare(m_Cell.x, m_Cell.y) : nullptr;
}

bool GuideBoardCommand::IsPossible() const {
    const Square cell = Cell();
    return cell && cell->ItemController();
}

bool GuideBoardCommand::IsCellPressed() const {
    if (!Input::PointerWentDown()) return false;
    // Looks for the piece itself in the world, on the layer of the items, then goes from its view
    // to the square it belongs to. Coordinates are compared, not pieces, so whichever piece has
    // come to stand in the cell counts.
    const auto hit = Engine::Physics::OverlapPoint(Engine::Vec2(GetMousePosition()), Engine::Layers::kItem);
    const auto view = hit ? hit->Node().GetInParents<Match3Engine::ElementView>() : nullptr;
    const auto element = view ? view->GetController() : nullptr;
    const Square cell = element ? element->GetSquareController() : nullptr;
    return cell && cell->GetCoord() == m_Cell;
}

// --- a tap ---

void GuideTwoButtonClickCommand::SetParam(const Tovin::GuideParams& params) {
    ReadCell(params);
    ReadTip(params, 3);
    if (params.Count() > 6 && params.Int(6) == 0) m_BoostType = BoostType::ExplodeArea;
    if (params.Count() > 6 && params.Int(6) == 1) m_BoostType = BoostType::CrossClear;
}

void GuideTwoButtonClickCommand::OnFrame() {
    if (!IsCellPressed()) return;
    if (const auto item = Cell()->ItemController()) Match3EngineMgr::S->SkillMgr()->OnClickItem(item);
    FinishStep();
}

void GuideTwoButtonClickCommand::OnFinish(bool forceClean) {
    GuideBoardCommand::OnFinish(forceClean);
    EventSystem::S->Send(EventID::OnClosePlayingPanelMask);
}

// --- a drag ---

void GuideTouchMoveButtonCommand::SetParam(const Tovin::GuideParams& params) {
    ReadCell(params);
    // The number is the place in Dir: 1 top, 2 right, 3 bottom, 4 left. With 0 there is no
    // neighbour to drag to, and IsPossible stays false.
    if (params.Count() > 3) m_Dir = static_cast<Dir>(params.Int(3));
    ReadTip(params, 6);
}

void GuideTouchMoveButtonCommand::OnOpened() {
    GuideBoardCommand::OnOpened();
    // Comes after the base, which finds the target and arms the booster on it; the button then
    // stays disabled until OnFinish.
    ShowOrHiddeBtnFunction(false);
}

std::vector<Tovin::Arg> GuideTouchMoveButtonCommand::FurtherArgs() const {
    return m_Dir == Dir::None ? std::vector<Tovin::Arg>() : std::vector<Tovin::Arg>{m_Dir};
}

GuideTouchMoveButtonCommand::Way GuideTouchMoveButtonCommand::WantedWay() const {
    const Square cell = Cell();
    switch (m_Dir) {
        case Dir::left:
            // The way back from the neighbour is opposite to the drag: for the left neighbour it
            // is +x.
            return {SquareUtil::GetNeighborLeft(cell), {1, 0, 0}};
        case Dir::right:
            return {SquareUtil::GetNeighborRight(cell), {-1, 0, 0}};
        case Dir::bottom:
            return {SquareUtil::GetNeighborBottom(cell), {0, 1, 0}};
        case Dir::top:
            return {SquareUtil::GetNeighborTop(cell), {0, -1, 0}};
        default:
            return {};
    }
}

bool GuideTouchMoveButtonCommand::IsPossible() const {
    const Square neighbor = WantedWay().neighbor;
    return GuideBoardCommand::IsPossible() && neighbor && neighbor->IsSquareEnabled();
}

GuideTouchMoveButtonCommand::Dir GuideTouchMoveButtonCommand::DirOf(Vec3 back) {
    constexpr float kLeast = 0.1f;
    const float x = std::abs(back.x), y = std::abs(back.y);
    // Nothing counts up to a distance of 0.1, and an exact diagonal has no direction.
    if (glm::length(Engine::Vec2(back)) <= kLeast || x == y) return Dir::None;
    // The vector runs from the finger back to where it came down: a drag by 0.3 to the right and
    // 0.1 up gives (-0.3, -0.1), so x wins and the answer is right.
    if (x > y) return back.x > 0 ? Dir::left : Dir::right;
    return back.y > 0 ? Dir::bottom : Dir::top;
}

void GuideTouchMoveButtonCommand::OnFrame() {
    if (IsCellPressed()) {
        isMoveStart = true;
        clickDownPos = GetMousePosition();
    }
    // Read before the flag is cleared below, so that the frame in which the finger lifts still
    // counts.
    const Dir dir = isMoveStart ? DirOf(clickDownPos - GetMousePosition()) : Dir::None;
    if (Input::PointerWentUp() || !Input::PointerIsDown()) isMoveStart = false;
    // IsPossible also makes sure of cell, piece and neighbour, which are used unchecked below.
    // Only the partner may be missing.
    if (dir == Dir::None || dir != m_Dir || !IsPossible()) return;

    const Way way = WantedWay();
    const auto item = Cell()->ItemController(), partner = way.neighbor->ItemController();
    if (!item->IsIdle() || (partner && !partner->IsIdle())) return; // it goes on as soon as they are
    isMoveStart = false;
    item->StartSwitching(way.neighbor, partner, way.back);
    FinishStep();
}

void GuideTouchMoveButtonCommand::OnFinish(bool forceClean) {
    isMoveStart = false;
    ShowOrHiddeBtnFunction(true);
    GuideBoardCommand::OnFinish(forceClean);
    constexpr float kUntilSwapped = 2;
    // The lambda takes nothing of the command along, so it can run after the command is gone. A
    // tap sends the same event at once.
    Tovin::Timer::S->Post2Really([](int) { EventSystem::S->Send(EventID::OnClosePlayingPanelMask); },
                                 kUntilSwapped);
}

void GuideTouchMoveButtonCommand::ShowOrHiddeBtnFunction(bool isEnabled) const {
    const auto button = TargetNode() ? TargetNode()->Get<Engine::Button>() : nullptr;
    if (button) button->SetEnabled(isEnabled);
}

} // namespace Corvanta::Game
