/*
 * Reads the explosion shapes from their templates and keeps them as offsets from the centre, by
 * type. LoadObjects has to run before the first lookup.
 */
#include "match3/destruction/explosion_config_mgr.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "match3/destruction/explosion_config_behaviour.h"

namespace Match3Engine {

// Registers the component during static initialisation, before the templates are loaded.
static const Engine::RegisterComponent<ExplosionConfigBehaviour> registeredExplosionConfigBehaviour;

std::vector<Vector2Int> ExplosionConfigBehaviour::GetTakenOffsets() const {
    std::vector<Vector2Int> offsets;
    for (int row = 0; row < static_cast<int>(itemList.size()); ++row) {
        const std::string& cells = itemList[static_cast<size_t>(row)];
        for (int column = 0; column < static_cast<int>(cells.size()); ++column) {
            // With the centre at {4, 4}, a # in row 3, column 5 gives {1, -1}: y grows downwards.
            // Rows may differ in length.
            if (cells[static_cast<size_t>(column)] == '#')
                offsets.push_back({column - m_CenterCoord.x, row - m_CenterCoord.y});
        }
    }
    return offsets;
}

void ExplosionConfigMgr::LoadObjects() {
    for (const Ref<SceneObject>& shape : Engine::Assets::LoadAll<SceneObject>("ExplosionConfig")) {
        if (const Ref<ExplosionConfigBehaviour> config = shape->Get<ExplosionConfigBehaviour>())
            m_ExplosionConfigDic.try_emplace(config->explosionType, config->GetTakenOffsets());
    }
}

const std::vector<Vector2Int>& ExplosionConfigMgr::GetElementCoordInRange(ExplosionType type) const {
    // The reference is good until Destroy clears the map.
    return m_ExplosionConfigDic.at(type);
}

} // namespace Match3Engine
