/*
 * Finds sprites by name through a map that is filled from the list on first use. Adding and
 * clearing change list and map together, and SpritesHandler asks several such sets in turn.
 */
#include "framework/ui/widgets/sprites_data.h"

namespace Tovin {

using Engine::Sprite;

static const Engine::RegisterConfigAsset<SpritesData> registeredSpritesData;

void SpritesData::BuildMap() {
    // A map with entries counts as complete, so whatever fills it must cover the whole list.
    if (!m_SpritesMap.empty()) return;
    for (const Ref<Sprite>& sprite : m_SpriteList)
        if (sprite) m_SpritesMap[sprite->Name()] = sprite;
}

Ref<Sprite> SpritesData::Find(std::string_view name) {
    BuildMap();
    const auto found = m_SpritesMap.find(name);
    return found == m_SpritesMap.end() ? nullptr : found->second;
}

void SpritesData::AddSprite(const Ref<Sprite>& sprite) {
    if (!sprite) return;
    // Without this the new sprite alone would make the map look built, and the listed ones would
    // never be found.
    BuildMap();
    if (m_SpritesMap.emplace(sprite->Name(), sprite).second) m_SpriteList.push_back(sprite);
}

void SpritesData::ClearAllSprites() {
    m_SpriteList.clear();
    m_SpritesMap.clear();
}

Ref<Sprite> SpritesHandler::FindSprite(std::string_view name) const {
    for (size_t i = m_SpritesData.size(); i-- > 0;) {
        if (!m_SpritesData[i]) continue;
        if (const Ref<Sprite> sprite = m_SpritesData[i]->Find(name)) return sprite;
    }
    return {};
}

} // namespace Tovin
