#include "match3/board/match3_pool_mgr.h"

#include "engine/scene/scene_object.h"
#include "match3/board/square_controller.h"

namespace Match3Engine {

void Match3PoolMgr::LoadObjects() {}
void Match3PoolMgr::Destroy() {}
const char* Match3PoolMgr::GetElementPoolName(ElementSubType) { return ""; }
Ref<SceneObject> Match3PoolMgr::AllocateElement(ElementSubType) const { return {}; }
Ref<SceneObject> Match3PoolMgr::AllocateSquare() const { return {}; }
Ref<SceneObject> Match3PoolMgr::SpawnSquareMask(const Ref<SquareController>&, float) { return {}; }
Ref<SceneObject> Match3PoolMgr::SpawnSquareFloorMask(const Ref<SquareController>&) { return {}; }

} // namespace Match3Engine
