#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/render/texture.h"
#include "framework/core/types.h"

namespace Tovin {

// A set of sprites that are looked up by the names of their pictures:
//     { "class": "SpritesData", "m_SpriteList": ["@UI/Icon/Coin", "@UI/Icon/Diamond"] }
class SpritesData final : public Engine::ConfigAsset {
public:
    const std::string& atlasName() const { return m_AtlasName; }
    void SetAtlasName(std::string name) { m_AtlasName = std::move(name); }
    const std::vector<Ref<Engine::Sprite>>& spritesList() const { return m_SpriteList; }

    // Nothing for a name that isn't in the set. Of several sprites with one name it is the last.
    Ref<Engine::Sprite> Find(std::string_view name);
    // A sprite whose name is already known is left out.
    void AddSprite(const Ref<Engine::Sprite>& sprite);
    void ClearAllSprites();

    template <class V> void Fields(V& v) {
        v("m_AtlasName", m_AtlasName);
        v("m_SpriteList", m_SpriteList);
    }

private:
    void BuildMap();

    std::string m_AtlasName;
    std::vector<Ref<Engine::Sprite>> m_SpriteList;
    std::map<std::string, Ref<Engine::Sprite>, std::less<>> m_SpritesMap; // built by the first search
};

// Searches several sets, the last one first.
class SpritesHandler {
public:
    void SetData(std::vector<Ref<SpritesData>> data) { m_SpritesData = std::move(data); }
    Ref<Engine::Sprite> FindSprite(std::string_view name) const;

private:
    std::vector<Ref<SpritesData>> m_SpritesData;
};

} // namespace Tovin
