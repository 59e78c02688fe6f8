/*
 * Builds one slot for each target of the current level, lines them up, and finds the place of a
 * slot for the pieces that fly to it.
 */
#include "game/ui/playing/playing_panel_target_group.h"

#include "framework/ui/ui_mgr.h"
#include "game/ui/playing/playing_panel.h"
#include "game/ui/row_of_children.h"
#include "match3/board/ui_pos_util.h"

namespace Corvanta::Game {

void PlayingPanel_TargetGroup::Init() {
    constexpr float kGap = 12;
    // The panel may open again without closing, and the old slots would otherwise stand in the row
    // beside the new ones.
    Close();
    for (const TargetInfo& info : TargetMgr::S->GetTargetInfoListNow()) {
        // Read before the slot is added, so the first one gets 0 and is named TargetUI1.
        const int index = static_cast<int>(m_TargetList.size());
        m_TargetList.push_back(
            std::make_unique<PlayingPanel_Target>(m_Original, m_TargetParent, index, m_PlayingPanel, info));
    }
    PlaceInRow(m_TargetParent, kGap);
}

Engine::Vec2 PlayingPanel_TargetGroup::GetTargetUIPosition(Match3Engine::ElementSubType kind,
                                                           int subId) const {
    for (const auto& target : m_TargetList)
        if (target->Data().Is(kind, subId)) return Engine::Vec2(GetUIObjWorldPos(target->Slot()));
    return {0, 0};
}

Engine::Vec3 PlayingPanel_TargetGroup::GetUIObjWorldPos(const Tovin::Ref<Tovin::SceneObject>& object) {
    return Match3Engine::UIPosUtil::GetUIObjWorldPos(object, Tovin::UIMgr::S->uiRoot()->rootCanvas());
}

} // namespace Corvanta::Game
