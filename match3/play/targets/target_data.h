#pragma once

#include <string>
#include <vector>

namespace Match3Engine {

enum class ElementSubType : int;

// How the level's author meant the count. Play counts every target alike.
enum class TargetType { None, CollectElementWithGivenCount, CollectAllElementInField };

// What the player has to collect, and how much of it.
struct TargetItemData {
    ElementSubType elementSubType{};
    int subId = 1; // the colour of normal pieces
    int targetCount = 0;
    TargetType targetType = TargetType::None;

    TargetItemData() = default;
    TargetItemData(ElementSubType kind, int count, int id)
        : elementSubType(kind), subId(id), targetCount(count) {}

    bool Is(ElementSubType kind, int id) const { return elementSubType == kind && subId == id; }
    void ChangeCount(int count) { targetCount = count; }
    void ChangeType(TargetType type) { targetType = type; }
    void ChangeElementType(ElementSubType kind, int id) {
        elementSubType = kind;
        subId = id;
    }

    template <class V> void Fields(V& v) {
        v("elementSubType", elementSubType);
        v("subId", subId);
        v("targetCount", targetCount);
        v("targetType", targetType);
    }
};

// A level's targets in the order in which they are shown. A copy shares nothing with the original.
struct TargetData {
    std::vector<TargetItemData> targetItemList;

    // One of the same kind takes the new count instead.
    void AddTargetItem(const TargetItemData& item);
    // Nothing when there is none.
    const TargetItemData* GetTargetItem(ElementSubType kind, int subId) const;
    TargetItemData* GetTargetItem(ElementSubType kind, int subId);
    void RemoveTargetItem(ElementSubType kind, int subId);

    template <class V> void Fields(V& v) { v("targetItemList", targetItemList); }
};

// How authoring tools call a kind of target.
struct TargetGuiData {
    ElementSubType subType{};
    int subId = 0;
    std::string showName;

    template <class V> void Fields(V& v) {
        v("subType", subType);
        v("subId", subId);
        v("showName", showName);
    }
};

} // namespace Match3Engine
