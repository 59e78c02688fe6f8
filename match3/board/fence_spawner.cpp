/*
 * Maps a fence direction to its template path, upright for Left and Right and horizontal
 * otherwise, while CreateFence returns nullptr for every record.
 */
#include "match3/board/fence_spawner.h"

#include "match3/board/fence_controller.h"

namespace Match3Engine {

std::unique_ptr<FenceController> FenceSpawner::CreateFence(const FenceItem&) const { return nullptr; }

const char* FenceSpawner::GetPrefabName(FenceDir dir) {
    const bool isUpright = dir == FenceDir::Right || dir == FenceDir::Left;
    return isUpright ? "Prefabs/Fence/FenceNormal_Vertical" : "Prefabs/Fence/FenceNormal_Horizontal";
}

} // namespace Match3Engine
