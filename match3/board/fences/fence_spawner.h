#pragma once

#include <memory>

#include "framework/core/actors/singleton.h"
#include "match3/board/levels/level_data.h"

namespace Match3Engine {

class FenceController;

class FenceSpawner final : public Tovin::TSingleton<FenceSpawner> {
public:
    // On the edge of the running board's cell; nothing, and logged, where that isn't on the board.
    std::unique_ptr<FenceController> CreateFence(const FenceItem& record) const;
    static const char* GetPrefabName(FenceDir dir);
};

} // namespace Match3Engine
