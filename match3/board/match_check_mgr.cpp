/*
 * Looks for matches at intervals once StartCheck was called, and hands their cells to the destroy
 * pipeline. OnUpdate adds up frame time and calls CheckMatch, which gathers all combines into
 * m_Items. Combines that leave a bonus piece go first and, while the level isn't won, strike their
 * pieces off that list; the rest is destroyed colour by colour. The scratch lists are shared by
 * these steps, so looks must not nest. Umbrella records are kept apart, until their umbrella asks
 * for them.
 */
#include "match3/board/match_check_mgr.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/elements/swap_routine.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

using Item = Ref<ElementItemController>;

void MatchCheckMgr::Destroy() {
    m_NeedCheck = false;
    m_UmbrellaCombineDataList.clear();
}

float MatchCheckMgr::CheckInterval() const {
    return ElementController::IsPlayedInstantly() ? 0.05f : m_CheckInterval;
}

void MatchCheckMgr::OnUpdate() {
    if (!m_NeedCheck) return;
    m_CheckTime += Engine::Clock::FrameTime();
    if (m_CheckTime <= CheckInterval()) return;
    // The surplus is dropped, so a long frame still leads to one look. m_NeedCheck stays set, and
    // the looks go on until Destroy.
    m_CheckTime = 0;
    CheckMatch();
}

// --- matches ---

void MatchCheckMgr::CheckMatch() {
    // What a match sets off may ask for a look itself.
    if (std::exchange(m_IsChecking, true)) return;
    // Should an exception get past this call, m_IsChecking would stay true and every later look
    // would return at once.
    Engine::Guarded([this] { HandleMatches(); }, [] { return "Looking for matches"; });
    m_IsChecking = false;
}

void MatchCheckMgr::HandleMatches() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    std::vector<Combine> combines = CombineManager::S->GetAllCombines(*level->CurFieldBoard());
    m_Items.clear();
    // All pieces are listed before the first bonus is handled, since HandleBonus removes its own
    // from here. A piece in two combines is listed twice.
    for (const Combine& combine : combines) {
        m_Items.insert(m_Items.end(), combine.items.begin(), combine.items.end());
    }
    for (Combine& combine : combines) {
        // HandleBonus reads items[0], so empty combines must be kept out.
        if (!combine.items.empty() && combine.nextType != ElementSubType::None) HandleBonus(combine);
    }
    HandlePlainMatches();
}

void MatchCheckMgr::HandleBonus(Combine& combine) {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    Match3AudioMgr::S->PlayBonusCombineSound(combine.nextType);
    if (level->IsLevelSuccess()) {
        return DestroyMatch(combine.items, DestroyReason::AutoBonusCombine, combine.items[0]->GetColor());
    }

    // By idle time, but none that another match has already chosen. These few don't need the memory that a
    // stable sort takes.
    const auto isFresher = [](const Item& a, const Item& b) {
        // Pieces with no next type come first, then the shorter idle time. With idle times 0.5 and
        // 0.3 free and 0.1 already chosen, the order is 0.3, 0.5, 0.1, and 0.3 becomes the bonus.
        if (a->IsNextTypeNone() != b->IsNextTypeNone()) return a->IsNextTypeNone();
        return a->IdleStateTime() < b->IdleStateTime();
    };
    // An insertion sort: everything before next is in order, and upper_bound puts a piece behind
    // its equals, which keeps their order.
    const auto begin = combine.items.begin();
    for (auto next = begin; next != combine.items.end(); ++next)
        std::rotate(std::upper_bound(begin, next, *next, isFresher), next, next + 1);
    const Item bonus = combine.items[0];
    // Read before the piece changes and the cells are hit, as the effects below still need the
    // place.
    const Vec3 target = bonus->GetPosition();
    bonus->TurnInto(combine.nextType);
    DestroyMatch(combine.items, DestroyReason::AutoBonusCombine, bonus->GetColor());
    for (const Item& item : combine.items) {
        // Removes every entry of the piece, so that the plain pass doesn't destroy it again for
        // this match or another.
        std::erase(m_Items, item);
        if (!item->GetSquareController()->IsItemMaxElement()) continue;
        if (level->IsAutoMode()) item->HideBody();
        else ShowBonusCombineEffect(target, item);
    }
}

void MatchCheckMgr::HandlePlainMatches() {
    if (m_Items.empty()) return;
    Match3AudioMgr::S->PlayItemAutoMatch3CycleSound();
    DestroyByColor(m_Items, DestroyReason::AutoColorMatch);
}

// Each pass removes at least the first piece, so the loop ends. Colours 2, 5, 2, 5 give one group
// of 2 and then one of 5, even if the pieces come from separate matches.
void MatchCheckMgr::DestroyByColor(std::vector<Item>& items, DestroyReason reason) {
    while (!items.empty()) {
        const int color = items[0]->GetColor();
        m_Group.clear();
        std::erase_if(items, [&](const Item& item) {
            if (item->GetColor() != color) return false;
            m_Group.push_back(item);
            return true;
        });
        DestroyMatch(m_Group, reason, color);
    }
}

void MatchCheckMgr::DestroyMatch(std::span<const Item> items, DestroyReason reason, int color) {
    m_Squares.clear();
    for (const Item& item : items) m_Squares.push_back(item->GetSquareController());
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(m_Squares, reason, 0, color);
}

// --- umbrellas ---

void MatchCheckMgr::SetUmbrellaCombineData(const Item& umbrellaItem, const Item& item,
                                           ElementSubType nextType) {
    m_UmbrellaCombineDataList.push_back({umbrellaItem, item, nextType});
}

void MatchCheckMgr::UseUmbrellaCombineData(const Item& umbrellaItem) {
    const auto found = std::find_if(m_UmbrellaCombineDataList.begin(), m_UmbrellaCombineDataList.end(),
                                    [&](const auto& record) { return record.umbrellaItem == umbrellaItem; });
    if (found == m_UmbrellaCombineDataList.end()) return;
    // A copy, because erasing invalidates the iterator. Of several records for one umbrella, the
    // oldest is used first.
    const UmbrellaCombineData record = *found;
    m_UmbrellaCombineDataList.erase(found);
    if (record.item) record.item->SetNextType(record.nextType);
}

} // namespace Match3Engine
