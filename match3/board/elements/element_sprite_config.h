#pragma once

#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/render/texture.h"
#include "match3/board/elements/element_type.h"
#include "match3/types.h"

namespace Match3Engine {

struct ElementSpriteItem {
    ElementSubType elementSubType = ElementSubType::None;
    int subId = 0; // the colour of a normal piece
    // One for each count of layers, from 1 on. For the pen container: a pen for each colour, from 0 on.
    std::vector<Ref<Engine::Sprite>> spriteList;

    template <class V> void Fields(V& v) {
        v("elementSubType", elementSubType);
        v("subId", subId);
        v("spriteList", spriteList);
    }
};

// What all kinds look like. The authored asset "Config/ElementSpriteConfig" holds those that come in several
// looks; the others' pictures stand in their own rows. All lookups answer nothing where no picture is given.
class ElementSpriteConfig final : public Engine::ConfigAsset {
public:
    std::vector<ElementSpriteItem> groundSpriteConfigList;
    std::vector<ElementSpriteItem> baseboardSpriteConfigList;
    std::vector<ElementSpriteItem> itemSpriteConfigList;
    std::vector<ElementSpriteItem> parasitismSpriteConfigList;
    std::vector<ElementSpriteItem> maskSpriteConfigList;

    // Before the first lookup.
    void Init();
    // What a kind's row shows.
    void Add(ElementSubType type, const std::vector<Ref<Engine::Sprite>>& spriteList);

    // The layer count is taken as the nearest that there is a picture for.
    Ref<Engine::Sprite> GetElementSprite(ElementSubType type, int subId, int layerCount) const;
    // The same where the pictures begin with the fewest layers that the kind may have.
    Ref<Engine::Sprite> GetElementSprite(ElementType layer, ElementSubType type, int subId,
                                         int layerCount) const;
    // The icon of a level's target.
    Ref<Engine::Sprite> GetElementTargetSprite(ElementSubType type, int subId) const;
    Ref<Engine::Sprite> GetPenContainerSprite(int color) const;

    template <class V> void Fields(V& v) {
        v("groundSpriteConfigList", groundSpriteConfigList);
        v("baseboardSpriteConfigList", baseboardSpriteConfigList);
        v("itemSpriteConfigList", itemSpriteConfigList);
        v("parasitismSpriteConfigList", parasitismSpriteConfigList);
        v("maskSpriteConfigList", maskSpriteConfigList);
    }

private:
    const ElementSpriteItem* Find(ElementSubType type, int subId) const;

    // The five lists in their order, then what the kinds' own rows show.
    std::vector<ElementSpriteItem> m_AllSpriteConfigList;
};

} // namespace Match3Engine
