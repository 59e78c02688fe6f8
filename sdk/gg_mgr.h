#pragma once

#include "engine/storage/settings.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// Counts the levels passed, for the analytics of a player's first days.
class GgMgr final : public TSingleton<GgMgr> {
public:
    void UpdateLevelCount(int level) { Engine::Settings::SetInt("all_level_count", level); }
};

} // namespace Tovin
