/*
 * Finds the picture for a kind of element by sub-type, sub-id and layer count. Init joins the five
 * authored lists into one, Add appends to it, and the lookups scan it from the front, so the first
 * matching row wins. Init empties the joined list, so calls of Add must follow it.
 */
#include "match3/board/elements/element_sprite_config.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "match3/board/elements/element_config_mgr.h"

namespace Match3Engine {

using Engine::Sprite;

static const Engine::RegisterConfigAsset<ElementSpriteConfig> registeredElementSpriteConfig;

// The nearest one that there is.
static Ref<Sprite> SpriteAt(const ElementSpriteItem* row, int index) {
    // The empty case must go first, as clamp needs an upper bound that is not below 0. With three
    // pictures, index 5 gives the third and index -1 the first.
    if (!row || row->spriteList.empty()) return {};
    return row->spriteList[static_cast<size_t>(
        std::clamp<int>(index, 0, static_cast<int>(row->spriteList.size()) - 1))];
}

void ElementSpriteConfig::Init() {
    m_AllSpriteConfigList.clear();
    for (const auto* list : {&groundSpriteConfigList, &baseboardSpriteConfigList, &itemSpriteConfigList,
                             &parasitismSpriteConfigList, &maskSpriteConfigList}) {
        for (const ElementSpriteItem& row : *list) {
            // Such a row is reported but still kept, and hides a later one with the same key.
            if (row.spriteList.empty())
                Tovin::Log::e("No sprites for {0} {1}", Engine::EnumName(row.elementSubType), row.subId);
            m_AllSpriteConfigList.push_back(row);
        }
    }
}

// These rows are found only under sub-id 1.
void ElementSpriteConfig::Add(ElementSubType type, const std::vector<Ref<Sprite>>& spriteList) {
    constexpr int kOnlyLook = 1;
    if (!spriteList.empty()) m_AllSpriteConfigList.push_back({type, kOnlyLook, spriteList});
}

// The pointer goes into the joined list, so it holds only until the next Add or Init.
const ElementSpriteItem* ElementSpriteConfig::Find(ElementSubType type, int subId) const {
    for (const ElementSpriteItem& row : m_AllSpriteConfigList)
        if (row.elementSubType == type && row.subId == subId) return &row;
    return nullptr;
}

Ref<Sprite> ElementSpriteConfig::GetElementSprite(ElementSubType type, int subId, int layerCount) const {
    return SpriteAt(Find(type, subId), layerCount - 1);
}

// If the fewest layers are 0, a count of 0 gives the first picture and 2 the third.
Ref<Sprite> ElementSpriteConfig::GetElementSprite(ElementType layer, ElementSubType type, int subId,
                                                  int layerCount) const {
    return SpriteAt(Find(type, subId), layerCount - ElementConfigMgr::S->GetMinLayer(layer, type));
}

Ref<Sprite> ElementSpriteConfig::GetElementTargetSprite(ElementSubType type, int subId) const {
    // Both are indices, not counts: 4 means the fifth picture, and kLast relies on SpriteAt to
    // bring it down to the end of the row.
    constexpr int kFullBowl = 4, kLast = 1 << 20;
    switch (type) {
        case ElementSubType::Item_GoldfishBowl:
            return SpriteAt(Find(type, subId), kFullBowl);
        case ElementSubType::Item_ExplodeMonkey:
            return SpriteAt(Find(type, subId), kLast);
        default:
            return SpriteAt(Find(type, subId), 0);
    }
}

// The first pen container row decides, whatever its sub-id. The colour is not clamped as layers
// are, since the nearest picture would show a pen of another colour.
Ref<Sprite> ElementSpriteConfig::GetPenContainerSprite(int color) const {
    for (const ElementSpriteItem& row : m_AllSpriteConfigList) {
        if (row.elementSubType != ElementSubType::Item_PenContainer) continue;
        if (color >= 0 && color < std::ssize(row.spriteList))
            return row.spriteList[static_cast<size_t>(color)];
        Tovin::Log::e("No pen of colour {0}", color);
        return {};
    }
    return {};
}

} // namespace Match3Engine
