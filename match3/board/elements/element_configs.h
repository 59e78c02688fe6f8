#pragma once

#include <string>
#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/render/texture.h"
#include "match3/board/elements/element_type.h"
#include "match3/destruction/match3_audio_enum.h"
#include "match3/types.h"

// What the kinds of each layer are like: the authored assets "Config/Element...Config".

namespace Match3Engine {

// What can be asked of kinds in all layers but the ground.
class ICommonProperty {
public:
    virtual ~ICommonProperty() = default;
    virtual ElementType GetElementType() const = 0;
    // 1 for a kind that isn't described.
    virtual int GetMaxLayer(ElementSubType type) const = 0;
    virtual int GetMinLayer(ElementSubType type) const = 0;
    virtual int GetPriority(ElementSubType type) const = 0;
    virtual ElementBodyType GetElementBodyType(ElementSubType type) const = 0;
    virtual bool IsMatchRangeClearEnabled(ElementSubType type) const = 0;
    virtual bool IsUmbrellaRangeClearEnabled(ElementSubType type) const = 0;
};

// How a kind answers when it is pressed, or hit.
struct ElementEffectConfig {
    // One for each count of layers, from 1 on; a lone one serves any.
    std::vector<std::string> effects;
    float showTime = 0; // in seconds
    float hideTime = 0; // for an effect that plays in the element's place
    Match3AudioEnum sound = Match3AudioEnum::None;

    bool IsEmpty() const { return effects.empty() && sound == Match3AudioEnum::None; }

    template <class V> void Fields(V& v) {
        v("effects", effects);
        v("showTime", showTime);
        v("hideTime", hideTime);
        v("sound", sound);
    }
};

// What a kind of any layer has. A plain one is nothing but its row; others have classes of their own as well.
struct ElementItemConfigBase {
    ElementSubType elementSubType = ElementSubType::None;
    // What levels call it; empty for what they don't name.
    std::string levelWord;
    // One for each count of layers, from 1 on. What comes in several looks stands in ElementSpriteConfig.
    std::vector<Ref<Engine::Sprite>> spriteList;
    // Its pool; none for a kind that is never seen.
    std::string poolName;
    Ref<SceneObject> elementTemplate;
    int poolMaxCount = 15; // that may lie idle
    int poolInitCount = 5;
    // Below "ClearEffect/PressEffect/" and "ClearEffect/DestroyEffect/".
    ElementEffectConfig pressEffect;
    ElementEffectConfig destroyEffect;
    // What lies on top in its cell, and in the picture.
    int priority = 0;
    // 0 for a kind that only keeps its cell empty.
    int maxLayer = 1;
    ElementBodyType elementBodyType = ElementBodyType::Sprite;

    template <class V> void Fields(V& v) {
        v("elementSubType", elementSubType);
        v("levelWord", levelWord);
        v("spriteList", spriteList);
        v("poolName", poolName);
        v("elementTemplate", elementTemplate);
        v("poolMaxCount", poolMaxCount);
        v("poolInitCount", poolInitCount);
        v("pressEffect", pressEffect);
        v("destroyEffect", destroyEffect);
        v("priority", priority);
        v("maxLayer", maxLayer);
        v("elementBodyType", elementBodyType);
    }
};

// One layer's asset.
template <class Row, ElementType kType>
class ElementLayerConfig : public Engine::ConfigAsset, public ICommonProperty {
public:
    using ItemConfig = Row;
    std::vector<Row> elementConfigItemList;

    // Nothing for a kind that isn't described.
    const Row* Find(ElementSubType type) const {
        for (const Row& row : elementConfigItemList)
            if (row.elementSubType == type) return &row;
        return nullptr;
    }

    ElementType GetElementType() const override { return kType; }
    int GetMaxLayer(ElementSubType type) const override {
        const Row* const row = Find(type);
        return row ? row->maxLayer : 1;
    }
    int GetMinLayer(ElementSubType type) const override {
        if constexpr (requires(Row row) { row.minLayer; }) {
            if (const Row* const row = Find(type)) return row->minLayer;
        }
        return 1;
    }
    int GetPriority(ElementSubType type) const override {
        const Row* const row = Find(type);
        return row ? row->priority : 1;
    }
    ElementBodyType GetElementBodyType(ElementSubType type) const override {
        const Row* const row = Find(type);
        return row ? row->elementBodyType : ElementBodyType::Sprite;
    }
    bool IsMatchRangeClearEnabled(ElementSubType type) const override {
        if constexpr (requires(Row row) { row.isMatchRangeClearEnabled; }) {
            const Row* const row = Find(type);
            return row && row->isMatchRangeClearEnabled;
        }
        return false;
    }
    bool IsUmbrellaRangeClearEnabled(ElementSubType type) const override {
        if constexpr (requires(Row row) { row.isUmbrellaRangeClearEnabled; }) {
            const Row* const row = Find(type);
            return row && row->isUmbrellaRangeClearEnabled;
        }
        return false;
    }

    template <class V> void Fields(V& v) { v("elementConfigItemList", elementConfigItemList); }
};

struct ElementPieceItemConfig : ElementItemConfigBase {
    ElementPieceItemConfig() { priority = 1; }

    bool isFallable = false;
    bool isSwitchable = false;
    bool isMatchDestroyable = false;
    bool isExplosionDestroyable = false;
    // A match, or an umbrella's clear, in a neighbouring cell hits it.
    bool isMatchRangeClearEnabled = false;
    bool isUmbrellaRangeClearEnabled = false;
    int minLayer = 1;
    // Columns and rows that it covers, from its own cell to the right and down.
    Engine::Vector2Int size{1, 1};

    template <class V> void Fields(V& v) {
        ElementItemConfigBase::Fields(v);
        v("isFallable", isFallable);
        v("isSwitchable", isSwitchable);
        v("isMatchDestroyable", isMatchDestroyable);
        v("isExplosionDestroyable", isExplosionDestroyable);
        v("isMatchRangeClearEnabled", isMatchRangeClearEnabled);
        v("isUmbrellaRangeClearEnabled", isUmbrellaRangeClearEnabled);
        v("minLayer", minLayer);
        v("size", size);
    }
};

struct ElementHolderItemConfig : ElementItemConfigBase {
    bool isSquareGoOutForbidden = false;
    bool isSquareGoInForbidden = false;
    bool isSquareSwitchForbidden = false;
    bool isMatchDestroyable = false;
    bool isExplosionDestroyable = false;
    bool isMatchRangeClearEnabled = false;
    bool isUmbrellaRangeClearEnabled = false;
    // It moves on with its piece from cell to cell.
    bool canFollowItem = false;

    template <class V> void Fields(V& v) {
        ElementItemConfigBase::Fields(v);
        v("isSquareGoOutForbidden", isSquareGoOutForbidden);
        v("isSquareGoInForbidden", isSquareGoInForbidden);
        v("isSquareSwitchForbidden", isSquareSwitchForbidden);
        v("isMatchDestroyable", isMatchDestroyable);
        v("isExplosionDestroyable", isExplosionDestroyable);
        v("isMatchRangeClearEnabled", isMatchRangeClearEnabled);
        v("isUmbrellaRangeClearEnabled", isUmbrellaRangeClearEnabled);
        v("canFollowItem", canFollowItem);
    }
};

class ElementGroundConfig final : public ElementLayerConfig<ElementItemConfigBase, ElementType::Ground> {};
class ElementBaseboardConfig final
    : public ElementLayerConfig<ElementItemConfigBase, ElementType::BaseBoard> {};
class ElementItemConfig final : public ElementLayerConfig<ElementPieceItemConfig, ElementType::Item> {};
class ElementParasitismConfig final
    : public ElementLayerConfig<ElementHolderItemConfig, ElementType::Parasitism> {};
class ElementMaskConfig final : public ElementLayerConfig<ElementItemConfigBase, ElementType::Mask> {};

} // namespace Match3Engine
