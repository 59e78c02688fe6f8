/*
 * Loads the board's config assets and answers questions about kinds of element from them.
 * LoadAllConfigs builds three ways into the same data: a Ref to each layer's asset for typed rows,
 * a flat list of row pointers across the layers, and a list of ICommonProperty for questions that
 * name a layer. The getters read these and change nothing. Before loading they find nothing and
 * answer with nullptr or a default, so loading has to come first.
 */
#include "match3/board/elements/element_config_mgr.h"

#include "engine/assets/assets.h"
#include "framework/core/log/log.h"
#include "match3/board/match3_define.h"

namespace Match3Engine {

using Engine::Assets;

// One search for all layers: a layer whose asset didn't load answers nullptr, just like a kind
// that has no row in it.
template <class Config>
static const typename Config::ItemConfig* Find(const Ref<Config>& config, ElementSubType type) {
    return config ? config->Find(type) : nullptr;
}

void ElementConfigMgr::LoadAllConfigs() {
    using namespace Match3Define;
    m_FieldBoardConfig = Assets::Load<FieldBoardConfig>(FIELD_BOARD_CONFIG);
    m_ElementSpriteConfig = Assets::Load<ElementSpriteConfig>(ELEMENT_SPRITE_CONFIG);
    // The add steps below write into this config, so without it no layer is loaded at all. The
    // field board config is already in place by then.
    if (!m_ElementSpriteConfig) return Tovin::Log::e("There is no {0}", ELEMENT_SPRITE_CONFIG);
    m_ElementSpriteConfig->Init();
    m_ElementGroundConfig = Assets::Load<ElementGroundConfig>(ELEMENT_GROUND_CONFIG);
    m_ElementBaseboardConfig = Assets::Load<ElementBaseboardConfig>(ELEMENT_BASEBOARD_CONFIG);
    m_ElementItemConfig = Assets::Load<ElementItemConfig>(ELEMENT_ITEM_CONFIG);
    m_ElementParasitismConfig = Assets::Load<ElementParasitismConfig>(ELEMENT_PARASITISM_CONFIG);
    m_ElementMaskConfig = Assets::Load<ElementMaskConfig>(ELEMENT_MASK_CONFIG);
    // Ground is left out on purpose of PropertiesOf, which then finds nothing for it. An asset
    // that failed to load leaves an empty entry here, which PropertiesOf skips.
    m_ElementCommonPropertyConfigList = {m_ElementBaseboardConfig.Get(), m_ElementItemConfig.Get(),
                                         m_ElementParasitismConfig.Get(), m_ElementMaskConfig.Get()};
    // A second load would otherwise list every row twice.
    m_ElementConfigs.clear();
    const auto add = [this](const auto& config) {
        if (!config) return;
        for (const auto& row : config->elementConfigItemList) {
            // Points into the asset's own vector. The Refs above keep the assets, but rows must
            // not be added or removed afterwards, or these pointers dangle.
            m_ElementConfigs.push_back(&row);
            m_ElementSpriteConfig->Add(row.elementSubType, row.spriteList);
        }
    };
    add(m_ElementGroundConfig);
    add(m_ElementBaseboardConfig);
    add(m_ElementItemConfig);
    add(m_ElementParasitismConfig);
    add(m_ElementMaskConfig);
}

const ElementItemConfigBase* ElementConfigMgr::GetElementConfig(ElementSubType type) const {
    // The first match wins, in the order of the add calls: a kind described in both ground and
    // item would yield its ground row.
    for (const ElementItemConfigBase* const row : m_ElementConfigs)
        if (row->elementSubType == type) return row;
    return nullptr;
}

const ElementGroundConfig::ItemConfig* ElementConfigMgr::GetElementGroundConfig(ElementSubType type) const {
    return Find(m_ElementGroundConfig, type);
}
const ElementBaseboardConfig::ItemConfig* ElementConfigMgr::GetElementBaseboardConfig(
    ElementSubType type) const {
    return Find(m_ElementBaseboardConfig, type);
}
const ElementItemConfig::ItemConfig* ElementConfigMgr::GetElementItemConfig(ElementSubType type) const {
    return Find(m_ElementItemConfig, type);
}
const ElementParasitismConfig::ItemConfig* ElementConfigMgr::GetElementParasitismConfig(
    ElementSubType type) const {
    return Find(m_ElementParasitismConfig, type);
}
const ElementMaskConfig::ItemConfig* ElementConfigMgr::GetElementMaskConfig(ElementSubType type) const {
    return Find(m_ElementMaskConfig, type);
}

// The link from a layer to its asset: each asset names its own layer through GetElementType, so
// the order of the list doesn't matter.
const ICommonProperty* ElementConfigMgr::PropertiesOf(ElementType layer) const {
    for (const Ref<ICommonProperty>& properties : m_ElementCommonPropertyConfigList)
        if (properties && properties->GetElementType() == layer) return properties.Get();
    return nullptr;
}

int ElementConfigMgr::GetMaxLayer(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties ? properties->GetMaxLayer(type) : 1;
}
int ElementConfigMgr::GetMinLayer(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties ? properties->GetMinLayer(type) : 1;
}
// The 1 stands for a layer without properties or a kind without a row. A described baseboard that
// sets no priority answers 0, the row's default. A ground row with priority 5 still gives 1 here;
// ElementGroundFactory reads the row itself.
int ElementConfigMgr::GetPriority(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties ? properties->GetPriority(type) : 1;
}
ElementBodyType ElementConfigMgr::GetBodyType(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties ? properties->GetElementBodyType(type) : ElementBodyType::Sprite;
}
bool ElementConfigMgr::IsMatchRangeClearEnabled(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties && properties->IsMatchRangeClearEnabled(type);
}
bool ElementConfigMgr::IsUmbreallaRangeClearEnabled(ElementType layer, ElementSubType type) const {
    const ICommonProperty* const properties = PropertiesOf(layer);
    return properties && properties->IsUmbrellaRangeClearEnabled(type);
}

std::string ElementConfigMgr::GetElementConfigName(ElementType layer) {
    switch (layer) {
        case ElementType::Ground:
            return Match3Define::ELEMENT_GROUND_CONFIG;
        case ElementType::BaseBoard:
            return Match3Define::ELEMENT_BASEBOARD_CONFIG;
        case ElementType::Item:
            return Match3Define::ELEMENT_ITEM_CONFIG;
        case ElementType::Parasitism:
            return Match3Define::ELEMENT_PARASITISM_CONFIG;
        case ElementType::Mask:
            return Match3Define::ELEMENT_MASK_CONFIG;
        default:
            return "";
    }
}

} // namespace Match3Engine
