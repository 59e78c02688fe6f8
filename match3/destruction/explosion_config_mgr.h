#pragma once

#include <map>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/explosion_type.h"
#include "match3/types.h"

namespace Match3Engine {

// Knows the shapes of all bombs' explosions.
class ExplosionConfigMgr final : public Tovin::TSingleton<ExplosionConfigMgr>, public IMatch3Mgr {
public:
    // Once, at start-up. The first shape of a type counts.
    void LoadObjects();
    // The cells that are hit, from the centre. Throws std::out_of_range for a type without a shape of its
    // own.
    const std::vector<Vector2Int>& GetElementCoordInRange(ExplosionType type) const;

    void Init() override {}
    void OnUpdate() override {}
    void Destroy() override { m_ExplosionConfigDic.clear(); }

private:
    std::map<ExplosionType, std::vector<Vector2Int>> m_ExplosionConfigDic;
};

} // namespace Match3Engine
