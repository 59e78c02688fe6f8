/*
 * Fits a rectangle to the board while a skill is being chosen, and places a hint near that skill's
 * picture. Opening sets up the shader control, takes the skill from the second argument and picks
 * the text for the selected booster. Place runs then and in each late frame while open. It fits
 * the rectangle first, because the hint is placed by it. Using or deselecting the skill closes the
 * panel.
 */
#include "game/ui/level/choose_mask_panel.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/boost_mgr.h"
#include "game/ui/world_to_rtrs_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::Vec2;
using Match3Engine::BoostType;
using Match3Engine::Match3EventID;

static const Engine::RegisterComponent<ChooseMaskPanel> registeredChooseMaskPanel;

// Null means no hint of its own; the caller then leaves the text alone.
static const char* HintFor(BoostType skill) {
    switch (skill) {
        case BoostType::CrossClear:
            return "GuideUseCrossClear";
        case BoostType::ExplodeArea:
            return "GuideUseExplodeArea";
        case BoostType::FreeMove:
            return "GuideUseFreeMove";
        default:
            return nullptr;
    }
}

void ChooseMaskPanel::OnOpen() {
    RegisterEvent(Match3EventID::OnDeselectSkill, Tovin::Bind<&ChooseMaskPanel::OnSkillOver>(this));
    RegisterEvent(Match3EventID::OnSkillUsed, Tovin::Bind<&ChooseMaskPanel::OnSkillOver>(this));
}

void ChooseMaskPanel::OnSkillOver(int, Tovin::Args) { CloseSelfPanel(); }

void ChooseMaskPanel::OnPanelOpen(Tovin::Args args) {
    SendEvent(EventID::OnOpenChooseMaskPanel);
    m_RectangleCtrl->Init(m_TempRectTransform);
    m_Skill = args.Count() > 1 ? args.Get<Tovin::Ref<Tovin::SceneObject>>(1) : nullptr;
    m_SmallPop->SetActive(bool(m_Skill));
    Place();
    if (const char* const hint = HintFor(BoostMgr::S->CurSelectedBoostType()))
        m_BoostText->SetText(Tovin::TDLanguageTable::Get(hint));
}

// The window may get another size.
void ChooseMaskPanel::OnLateFrame() {
    if (hasOpen()) Place();
}

void ChooseMaskPanel::Place() {
    WorldToRTrsMgr::GetNeedMaskAreaByGame(m_TempRectTransform);
    if (m_Skill) ShowHintAt(*m_Skill);
}

void ChooseMaskPanel::ShowHintAt(const Tovin::SceneObject& skill) {
    // Set in world space first, so that AnchoredPosition below gives the skill's place in the
    // hint's own coordinates.
    m_SmallPop->SetPosition(skill.Position());
    Engine::RectTransform& hint = *m_SmallPop->Rect();
    const Engine::RectTransform& board = *m_TempRectTransform->Rect();
    const Vec2 size = hint.Size(), skillSize = skill.Rect()->Size();
    Vec2 place = hint.AnchoredPosition() + Vec2(0, 0.6f * skillSize.y);
    // Compares the hint's top with the board's lower edge, counting the hint from its bottom and
    // the board from its middle. A board at y 100, 800 high, ends at -300; a hint at -400, 150
    // high, reaches -250 and has to move.
    const bool coversBoard = place.y + size.y > board.AnchoredPosition().y - board.Size().y / 2;
    if (coversBoard) {
        // On low screens it lies beside the skill, over other ones that can't be used now.
        const float side = place.x > 0 ? -1.0f : 1.0f;
        // Goes towards the middle of the screen. Skill at x 200 and 100 wide, hint 300 wide: 200 -
        // (75 + 150) = -25, which leaves a gap of 25.
        place = hint.AnchoredPosition() + Vec2(side * (0.75f * skillSize.x + size.x / 2), -size.y / 2);
    }
    // A panel 700 wide and a hint of 300 give 200, so x 250 becomes 200. The hint must not be
    // wider than the panel, as std::clamp needs its limits in order.
    const float room = (Node().Rect()->Size().x - size.x) / 2;
    hint.SetAnchoredPosition({std::clamp(place.x, -room, room), place.y});
}

} // namespace Corvanta::Game
