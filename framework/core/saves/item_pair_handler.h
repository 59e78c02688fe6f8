#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/base/sum.h"
#include "framework/core/saves/data_dirty.h"

namespace Tovin {

// Not used by the game yet.
// How many of one item the player has. Its letters are the names in the save file.
class ItemPair final : public DataDirtyHandler {
public:
    int GetItemID() const { return a; }
    int GetItemCount() const { return b; }
    bool GetIsEmpty() const { return b <= 0; }
    void SetItemID(int id);
    void SetItemCount(int count);
    // May take away, and below zero.
    void AddItemCount(int count) { SetItemCount(Engine::AddWithinLimits(b, count)); }

    template <class V> void Fields(V& v) {
        v("a", a);
        v("b", b);
    }

private:
    int a = 0;
    int b = 0;
};

// The part of a save that counts items by their id. Every change marks the save file.
class ItemPairHandler final : public DataDirtyHandler {
public:
    using ItemMap = std::map<int, std::shared_ptr<ItemPair>>;
    // All pairs by their id. Of two with one id in the file the later counts.
    const ItemMap& GetItemMap() { return Items(); }
    // Nothing for an item that was never added.
    ItemPair* GetItemPair(int itemID);
    int GetItemCount(int itemID);
    // A new one counts 0.
    ItemPair& AddItemPair(int itemID);
    void AddItemCount(int itemID, int count);
    void SetDirtyRecorder(DataDirtyRecorder* recorder) override;

    template <class V> void Fields(V& v) { v("a", a); }

private:
    ItemMap& Items(); // built on the first use

    std::vector<std::shared_ptr<ItemPair>> a;
    std::unique_ptr<ItemMap> m_ItemMap;
};

} // namespace Tovin
