#pragma once

#include <vector>

#include "framework/core/saves/data_dirty.h"

namespace Corvanta::Game {

// Not used by the game yet.
struct InventoryDbItemData {
    int id = 0;
    int count = 0;

    // Also takes away, at most what is there.
    void AddCount(int delta);

    template <class V> void Fields(V& v) {
        v("id", id);
        v("count", count);
    }
};

// Items in the player's bag. Not part of the save yet, nor are the two records below.
class InventoryDbData final : public Tovin::DataDirtyHandler {
public:
    std::vector<InventoryDbItemData> inventoryItemIdList;

    void SetDefaultValue() { SetDataDirty(); }
    // Nothing for an item that the player doesn't have.
    InventoryDbItemData* GetInventoryItem(int id);
    std::vector<int> GetAllOwnItemList() const;
    void SellItem(int itemid);

    template <class V> void Fields(V& v) { v("inventoryItemIdList", inventoryItemIdList); }
};

class ShopDbData final : public Tovin::DataDirtyHandler {
public:
    void SetDefaultValue() { SetDataDirty(); }
    template <class V> void Fields(V&) {}
};

class BlueprintDbData final : public Tovin::DataDirtyHandler {
public:
    std::vector<int> blueprintIdList; // each once

    void SetDefaultValue() { SetDataDirty(); }
    void AddBlueprint(int id);
    void RemoveBlueprint(int id);

    template <class V> void Fields(V& v) { v("blueprintIdList", blueprintIdList); }
};

} // namespace Corvanta::Game
