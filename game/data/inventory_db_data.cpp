/*
 * Looks up, changes and removes entries by id in plain lists, searched from the front.
 */
#include "game/data/inventory_db_data.h"

#include <algorithm>

#include "engine/base/sum.h"
#include "framework/core/text/custom_extensions.h"
#include "game/data/game_data_mgr.h"

namespace Corvanta::Game {

void InventoryDbItemData::AddCount(int delta) {
    // A count of 3 with a delta of -5 gives -2, which is raised to 0.
    count = std::max(0, Engine::AddWithinLimits(count, delta));
    // An item has no recorder of its own, so the change is marked on the whole save.
    GameDataMgr::S->GetGameData().SetDataDirty();
}

InventoryDbItemData* InventoryDbData::GetInventoryItem(int id) {
    const auto found = std::find_if(inventoryItemIdList.begin(), inventoryItemIdList.end(),
                                    [&](const InventoryDbItemData& item) { return item.id == id; });
    // Points into the vector: adding or erasing entries can leave it dangling.
    return found == inventoryItemIdList.end() ? nullptr : &*found;
}

std::vector<int> InventoryDbData::GetAllOwnItemList() const {
    std::vector<int> ids;
    for (const InventoryDbItemData& item : inventoryItemIdList) ids.push_back(item.id);
    return ids;
}

void InventoryDbData::SellItem(int itemid) {
    // Drops the whole entry, whatever its count.
    std::erase_if(inventoryItemIdList, [&](const InventoryDbItemData& item) { return item.id == itemid; });
}

void BlueprintDbData::AddBlueprint(int id) {
    // Marked only when the list really changed; an id already there leaves it as it was.
    if (Tovin::CustomExtensions::AddNoRepeat(blueprintIdList, id)) SetDataDirty();
}
void BlueprintDbData::RemoveBlueprint(int id) {
    if (std::erase(blueprintIdList, id) > 0) SetDataDirty();
}

} // namespace Corvanta::Game
