#pragma once

#include <string>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/elements/element_configs.h"
#include "match3/board/elements/element_sprite_config.h"
#include "match3/board/field_board_config.h"

namespace Match3Engine {

// What all elements are made of. Loaded once, before the first level.
class ElementConfigMgr final : public Tovin::TSingleton<ElementConfigMgr> {
public:
    void LoadAllConfigs();

    const Ref<FieldBoardConfig>& GetFieldBoardConfig() const { return m_FieldBoardConfig; }
    const Ref<ElementSpriteConfig>& GetElementSpriteConfig() const { return m_ElementSpriteConfig; }

    // What kinds of all layers have in common, from the floor up.
    const std::vector<const ElementItemConfigBase*>& GetElementConfigs() const { return m_ElementConfigs; }
    // Nothing for a kind that isn't described.
    const ElementItemConfigBase* GetElementConfig(ElementSubType type) const;
    const ElementGroundConfig::ItemConfig* GetElementGroundConfig(ElementSubType type) const;
    const ElementBaseboardConfig::ItemConfig* GetElementBaseboardConfig(ElementSubType type) const;
    const ElementItemConfig::ItemConfig* GetElementItemConfig(ElementSubType type) const;
    const ElementParasitismConfig::ItemConfig* GetElementParasitismConfig(ElementSubType type) const;
    const ElementMaskConfig::ItemConfig* GetElementMaskConfig(ElementSubType type) const;

    // Of the ground these say 1, a sprite, and no.
    int GetMaxLayer(ElementType layer, ElementSubType type) const;
    int GetMinLayer(ElementType layer, ElementSubType type) const;
    int GetPriority(ElementType layer, ElementSubType type) const;
    ElementBodyType GetBodyType(ElementType layer, ElementSubType type) const;
    bool IsMatchRangeClearEnabled(ElementType layer, ElementSubType type) const;
    bool IsUmbreallaRangeClearEnabled(ElementType layer, ElementSubType type) const;

    // The path of a layer's asset; empty for what is no layer.
    static std::string GetElementConfigName(ElementType layer);

private:
    const ICommonProperty* PropertiesOf(ElementType layer) const;

    Ref<FieldBoardConfig> m_FieldBoardConfig;
    Ref<ElementSpriteConfig> m_ElementSpriteConfig;
    Ref<ElementGroundConfig> m_ElementGroundConfig;
    Ref<ElementBaseboardConfig> m_ElementBaseboardConfig;
    Ref<ElementItemConfig> m_ElementItemConfig;
    Ref<ElementParasitismConfig> m_ElementParasitismConfig;
    Ref<ElementMaskConfig> m_ElementMaskConfig;
    std::vector<const ElementItemConfigBase*> m_ElementConfigs; // the rows of the five assets
    std::vector<Ref<ICommonProperty>> m_ElementCommonPropertyConfigList;
};

} // namespace Match3Engine
