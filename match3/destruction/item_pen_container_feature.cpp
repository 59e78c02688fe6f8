/*
 * Keeps a list of the pens left and a queue of colours that matches have asked for. A match next
 * to the container queues its colour through ValidateMatchRangeClearColor, and the hit that
 * follows takes a pen in OnSubLayered, from the front of the queue or at random if it is empty.
 */
#include "match3/destruction/item_pen_container_feature.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

// The list must not be empty; both callers make sure of that.
int PickOne(const std::vector<int>& colors) {
    return colors[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(colors.size())))];
}

} // namespace

ItemPenContainerFeature::ItemPenContainerFeature(const Ref<ElementItemController>& item) : ItemFeature(item) {
    InitColorList();
}

// One pen of each of the level's colours. Levels with few colours get some twice, as each hit takes one.
void ItemPenContainerFeature::InitColorList() {
    for (const ElementColorData& color : Match3EngineMgr::S->Match3LevelMgr()->GetColorLimitDataList())
        m_ColorList.push_back(color.subId);
    if (m_ColorList.empty()) return;
    // Extra pens are drawn from this copy, so a colour that has been doubled isn't more likely to
    // come again. With 4 colours and 6 layers, 2 are drawn; with 6 colours and 4 layers, all 6
    // pens stay.
    const std::vector<int> levelColors = m_ColorList;
    while (static_cast<int>(m_ColorList.size()) < m_Item->GetLayerCount())
        m_ColorList.push_back(PickOne(levelColors));
}

bool ItemPenContainerFeature::CanMatchRangeClearColor(int color) const {
    return std::ranges::find(m_ColorList, color) != m_ColorList.end();
}

bool ItemPenContainerFeature::ValidateMatchRangeClearColor(int color) {
    if (!CanMatchRangeClearColor(color)) return false;
    // Several matches of one colour before the next hit ask for one pen only.
    if (std::ranges::find(destroyColorQueue, color) == destroyColorQueue.end())
        destroyColorQueue.push_back(color);
    return true;
}

// Leaves out colours that are already queued, and gives -1 when no other is left.
int ItemPenContainerFeature::GetRandomColor() const {
    std::vector<int> staying = m_ColorList;
    std::erase_if(staying, [this](int color) {
        return std::ranges::find(destroyColorQueue, color) != destroyColorQueue.end();
    });
    return staying.empty() ? -1 : PickOne(staying);
}

void ItemPenContainerFeature::OnSubLayered() {
    int color = -1;
    if (destroyColorQueue.empty()) {
        color = GetRandomColor();
    } else {
        color = destroyColorQueue.front();
        destroyColorQueue.pop_front();
    }
    const auto pen = std::ranges::find(m_ColorList, color);
    // No pen is left, as GetRandomColor gave -1, so nothing is reported.
    if (pen == m_ColorList.end()) return;
    // Takes a single pen: a second one of that colour stays and can still be matched.
    m_ColorList.erase(pen);
    Tovin::EventSystem::S->Send(Match3EventID::OnPencilCollected, ElementSubType::Item_PenContainer, 1,
                                ViewObject(), m_Item, color);
}

} // namespace Match3Engine
