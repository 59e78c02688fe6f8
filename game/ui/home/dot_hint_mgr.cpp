/*
 * Keeps a list of which element carries which mark, and counts unclaimed rewards from the tables
 * and the save. Adding a mark goes through RemoveDot, so an element has one at most.
 */
#include "game/ui/home/dot_hint_mgr.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/tables/sheets/td_map_config_table.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "game/data/game_data_mgr.h"

namespace Corvanta::Game {

// The order loaded must follow DotHintType, as AddDot picks by place.
void DotHintMgr::OnSingletonInit() { m_DotObjs = Engine::Assets::LoadAll<Tovin::SceneObject>("UI/DotHint"); }

void DotHintMgr::AddDot(const Element& element, DotHintType type, Engine::Vec2 position) {
    RemoveDot(element);
    // Exclamation is 1 and takes place 0. None wraps round to a huge number and fails the check
    // below, so it only removes the old mark.
    const size_t place = static_cast<size_t>(type) - 1;
    if (!element || place >= m_DotObjs.size()) return;
    const Element dot = Engine::Instantiate(m_DotObjs[place], element);
    dot->Rect()->SetAnchoredPosition(position);
    m_DotDic.push_back({element, dot});
}

void DotHintMgr::RemoveDot(const Element& element) {
    std::erase_if(m_DotDic, [&](const Mark& mark) {
        // Marks whose element is gone are swept out too, whichever element was asked for.
        if (mark.element && mark.element != element) return false;
        Engine::Destroy(mark.dot);
        return true;
    });
}

static int LastPassedLevel() { return GameDataMgr::S->GetLevelInfoData().currentLevel - 1; }

int DotHintMgr::GetMapRewardNum() const {
    int count = 0;
    for (const auto& map : Tovin::TDMapConfigTable::dataList()) {
        // Relies on rows sorted by levelEnd: with ends 10, 20 and 30 and current level 21, the
        // first two count.
        if (map->levelEnd > LastPassedLevel()) break;
        count += !GameDataMgr::S->GetPlayerInfoData().MapRewardIsHad(map->mapID);
    }
    return count;
}

int DotHintMgr::GetMapStoryShowItemNum() const {
    int count = 0;
    bool isFirst = true;
    for (const auto& chapter : Tovin::TDScenarioTable::dataList()) {
        // The exchange stands first so that it runs for each row; only the first row sees true.
        if (std::exchange(isFirst, false) || chapter->levelID > LastPassedLevel()) continue;
        count += !GameDataMgr::S->GetPlayerInfoData().MapItemRewardIsHad(chapter->chapterID);
    }
    return count;
}

} // namespace Corvanta::Game
