/*
 * Counts items by id in two views of the same shared pairs: the list that Fields passes on, and a
 * map built from it on first use. Pairs get the handler's recorder, so a change in one marks the
 * whole save.
 */
#include "framework/core/saves/item_pair_handler.h"

namespace Tovin {

void ItemPair::SetItemID(int id) {
    a = id;
    SetDataDirty();
}
void ItemPair::SetItemCount(int count) {
    b = count;
    SetDataDirty();
}

ItemPairHandler::ItemMap& ItemPairHandler::Items() {
    if (m_ItemMap) return *m_ItemMap;
    m_ItemMap = std::make_unique<ItemMap>();
    // Goes backwards because emplace keeps the first entry of an id: with (7, 2) before (7, 5) in
    // the list, the map takes 5.
    for (auto pair = a.rbegin(); pair != a.rend(); ++pair) {
        if (!*pair) continue;
        (*pair)->SetDirtyRecorder(m_Recorder);
        m_ItemMap->emplace((*pair)->GetItemID(), *pair);
    }
    return *m_ItemMap;
}

ItemPair* ItemPairHandler::GetItemPair(int itemID) {
    const auto found = Items().find(itemID);
    return found == Items().end() ? nullptr : found->second.get();
}
int ItemPairHandler::GetItemCount(int itemID) {
    const ItemPair* const pair = GetItemPair(itemID);
    return pair ? pair->GetItemCount() : 0;
}

void ItemPairHandler::SetDirtyRecorder(DataDirtyRecorder* recorder) {
    DataDirtyHandler::SetDirtyRecorder(recorder);
    for (const auto& pair : a)
        if (pair) pair->SetDirtyRecorder(recorder);
}

ItemPair& ItemPairHandler::AddItemPair(int itemID) {
    if (ItemPair* const known = GetItemPair(itemID)) return *known;
    const auto pair = std::make_shared<ItemPair>();
    pair->SetDirtyRecorder(m_Recorder);
    pair->SetItemID(itemID);
    // The pair must go into both: lookups use the map, but only the list is saved.
    Items()[itemID] = pair;
    a.push_back(pair);
    SetDataDirty();
    return *pair;
}
void ItemPairHandler::AddItemCount(int itemID, int count) { AddItemPair(itemID).AddItemCount(count); }

} // namespace Tovin
