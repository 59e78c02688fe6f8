#pragma once

#include <map>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/explosion_config_behaviour.h"

namespace Match3Engine {

// Knows the shapes of all bombs' explosions.
class ExplosionConfigMgr final : public Tovin::TSingleton<ExplosionConfigMgr>, public IMatch3Mgr {
public:
    // Once, at start-up.
    void LoadObjects();
    // Throws std::out_of_range for a type that has no shape of its own.
    const ExplosionConfigBehaviour& GetConfig(ExplosionType type) const;
    std::vector<ExplosionConfigItem> GetElementCoordInRange(ExplosionType type) const;

    void Init() override {}
    void OnUpdate() override {}
    void Destroy() override { m_ExplosionConfigDic.clear(); }

private:
    std::map<ExplosionType, Ref<ExplosionConfigBehaviour>> m_ExplosionConfigDic;
};

} // namespace Match3Engine
