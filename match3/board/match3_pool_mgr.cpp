/*
 * Sets up the object pools of the board and lends out squares, elements and masks from them.
 * LoadObjects fills the pools and needs the element configs to be loaded by then. Elements find
 * their pool through the name in their kind's config. Masks are also noted in two lists when
 * spawned, and Destroy uses these to give them back.
 */
#include "match3/board/match3_pool_mgr.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/field_board_config.h"
#include "match3/board/match3_define.h"

namespace Match3Engine {

using Tovin::GameObjectPoolMgr;

void Match3PoolMgr::LoadObjects() {
    m_HalfBorder = Engine::Assets::Load<SceneObject>("Prefabs/Borders/BorderHalfLine");
    m_TopLeftBoard = Engine::Assets::Load<SceneObject>("Prefabs/Borders/BorderTopLeftCorner");
    m_TopLeftOutLineBoard =
        Engine::Assets::Load<SceneObject>("Prefabs/Borders/BorderBottomLeftOutLineCorner");

    GameObjectPoolMgr& pools = *GameObjectPoolMgr::S;
    const auto load = [](const char* path) { return Engine::Assets::Load<SceneObject>(path); };
    // As the call for the element kinds shows, the numbers are the most the pool keeps and how
    // many it starts with: here 100 and 80.
    pools.AddPool(SQUARE, load(Match3Define::SQUARE_PREFAB), 100, 80);
    for (const ElementItemConfigBase* const kind : ElementConfigMgr::S->GetElementConfigs()) {
        // Kinds without a pool name get no pool.
        if (!kind->poolName.empty())
            pools.AddPool(kind->poolName, kind->elementTemplate, kind->poolMaxCount, kind->poolInitCount);
    }
    pools.AddPool(SQUARE_MASK, load(Match3Define::SQUARE_MASK_PREFAB), 11, 9);
    pools.AddPool(SQUARE_FLOOR_MASK, load(Match3Define::SQUARE_FLOOR_MASK_PREFAB), 99, 80);
}

void Match3PoolMgr::Destroy() {
    for (auto* const list : {&m_SquareMaskObjList, &m_SquareFloorMaskObjList}) {
        // The index is tested before it is lowered, so a list of three is walked as 2, 1, 0 and an
        // empty one not at all, though size_t can't go below zero.
        for (size_t i = list->size(); i-- > 0;) GameObjectPoolMgr::S->Recycle((*list)[i]);
        // Without this a second Destroy would recycle the same masks again.
        list->clear();
    }
}

// Returns a reference, so the empty name for an unknown kind has to be a static that outlives the
// call.
const std::string& Match3PoolMgr::GetElementPoolName(ElementSubType subType) {
    static const std::string none;
    const ElementItemConfigBase* const kind = ElementConfigMgr::S->GetElementConfig(subType);
    return kind ? kind->poolName : none;
}

Ref<SceneObject> Match3PoolMgr::AllocateElement(ElementSubType subType) const {
    return GameObjectPoolMgr::S->Allocate(GetElementPoolName(subType));
}

Ref<SceneObject> Match3PoolMgr::AllocateSquare() const { return GameObjectPoolMgr::S->Allocate(SQUARE); }

Ref<SceneObject> Match3PoolMgr::SpawnSquareMask(const Ref<SquareController>& square, float scaleMultiples) {
    const Ref<SceneObject> mask = GameObjectPoolMgr::S->Allocate(SQUARE_MASK);
    // The empty reference is passed on and nothing is noted, so callers have to check the result.
    if (!mask) return {};
    const auto config = ElementConfigMgr::S->GetFieldBoardConfig();
    const Vec3 scale(config->squareWidth * 0.5f, config->squareHeight * 0.5f, 0);
    mask->SetParent(square->ThisObj(), false);
    mask->SetLocalScale(scale);
    // Measured from the square's own origin. With a squareHeight of 1, scale.y is 0.5: a
    // scaleMultiples of 1 gives 0.5 + 0.5 = 1, and 0 gives 0.5.
    mask->SetLocalPosition({0, config->squareHeight * 0.5f + scale.y * scaleMultiples, 0});
    m_SquareMaskObjList.push_back(mask);
    return mask;
}

// Works like SpawnSquareMask, but sits on the square's origin and keeps the scale it came with.
Ref<SceneObject> Match3PoolMgr::SpawnSquareFloorMask(const Ref<SquareController>& square) {
    const Ref<SceneObject> mask = GameObjectPoolMgr::S->Allocate(SQUARE_FLOOR_MASK);
    if (!mask) return {};
    mask->SetParent(square->ThisObj(), false);
    mask->SetLocalPosition({0, 0, 0});
    m_SquareFloorMaskObjList.push_back(mask);
    return mask;
}

} // namespace Match3Engine
