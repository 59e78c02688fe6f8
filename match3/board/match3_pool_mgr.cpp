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

    struct Pool {
        const char* name;
        const char* prefab;
        int maxCount; // that may lie idle
        int initCount;
    };
    for (const Pool& pool : std::initializer_list<Pool>{
             {SQUARE, Match3Define::SQUARE_PREFAB, 100, 80},
             {GROUND_NORMAL, "Prefabs/Ground/GroundNormal", 100, 80},
             {BASEBOARD_NORMAL, "Prefabs/Baseboard/BaseboardNormal", 50, 10},
             {ITEM_NORMAL, "Prefabs/Item/ItemNormal", 150, 120},
             {ITEM_BIG_BOMB, "Prefabs/Item/ItemBigBomb", 15, 5},
             {ITEM_FISH, "Prefabs/Item/ItemFish", 15, 5},
             {ITEM_HORIZONTAL_STRIPED, "Prefabs/Item/ItemHorizontalStriped", 15, 5},
             {ITEM_NUDDLE, "Prefabs/Item/ItemNuddle", 15, 5},
             {ITEM_SMALL_BOMB, "Prefabs/Item/ItemSmallBomb", 15, 5},
             {ITEM_UMBRELLA, "Prefabs/Item/ItemUmbrella", 15, 5},
             {ITEM_VERTICAL_STRIPED, "Prefabs/Item/ItemVerticalStriped", 15, 5},
             {ITEM_MONKEY_MISSILE, "Prefabs/Item/ItemExplodeMonkey", 15, 5},
             {ITEM_VENDING_MACHINE, "Prefabs/Item/ItemVendingMachine", 15, 5},
             {ITEM_GOLDFISH_BOWL, "Prefabs/Item/ItemGoldfishBowl", 15, 5},
             {ITEM_PENCIL_CONTAINER, "Prefabs/Item/ItemPencilContainer", 15, 5},
             {ITEM_METAL_BOX, "Prefabs/Item/ItemMetalBox", 15, 5},
             {PARASITISM_CHAIN, "Prefabs/Parasitism/ParasitismChain", 15, 5},
             {PARASITISM_ICE, "Prefabs/Parasitism/ParasitismIce", 15, 5},
             {PARASITISM_PAPER_BOX, "Prefabs/Parasitism/ParasitismPaperBox", 30, 5},
             {MASK_NORMAL, "Prefabs/Mask/MaskNormal", 15, 5},
             {SQUARE_MASK, Match3Define::SQUARE_MASK_PREFAB, 11, 9},
             {SQUARE_FLOOR_MASK, Match3Define::SQUARE_FLOOR_MASK_PREFAB, 99, 80},
         }) {
        GameObjectPoolMgr::S->AddPool(pool.name, Engine::Assets::Load<SceneObject>(pool.prefab),
                                      pool.maxCount, pool.initCount);
    }
}

void Match3PoolMgr::Destroy() {
    for (auto* const list : {&m_SquareMaskObjList, &m_SquareFloorMaskObjList}) {
        for (size_t i = list->size(); i-- > 0;) GameObjectPoolMgr::S->Recycle((*list)[i]);
        list->clear();
    }
}

const char* Match3PoolMgr::GetElementPoolName(ElementSubType subType) {
    switch (subType) {
        case ElementSubType::Item_Normal:
            return ITEM_NORMAL;
        case ElementSubType::Item_HorizontalStriped:
            return ITEM_HORIZONTAL_STRIPED;
        case ElementSubType::Item_Fish:
            return ITEM_FISH;
        case ElementSubType::Item_Drinks:
            return ITEM_NUDDLE;
        case ElementSubType::Item_VerticalStriped:
            return ITEM_VERTICAL_STRIPED;
        case ElementSubType::Item_SmallBomb:
            return ITEM_SMALL_BOMB;
        case ElementSubType::Item_BigBomb:
            return ITEM_BIG_BOMB;
        case ElementSubType::Item_Umbrella:
            return ITEM_UMBRELLA;
        case ElementSubType::Item_ExplodeMonkey:
            return ITEM_MONKEY_MISSILE;
        case ElementSubType::Item_VendingMachine:
            return ITEM_VENDING_MACHINE;
        case ElementSubType::Item_PenContainer:
            return ITEM_PENCIL_CONTAINER;
        case ElementSubType::Item_GoldfishBowl:
            return ITEM_GOLDFISH_BOWL;
        case ElementSubType::Item_MetalBox:
            return ITEM_METAL_BOX;
        case ElementSubType::Ground_Normal:
            return GROUND_NORMAL;
        case ElementSubType::BaseBoard_Normal:
            return BASEBOARD_NORMAL;
        case ElementSubType::Parasitism_Ice:
            return PARASITISM_ICE;
        case ElementSubType::Parasitism_Chain:
            return PARASITISM_CHAIN;
        case ElementSubType::Parasitism_PaperBox:
            return PARASITISM_PAPER_BOX;
        case ElementSubType::Mask_Normal:
            return MASK_NORMAL;
        default:
            return "";
    }
}

Ref<SceneObject> Match3PoolMgr::AllocateElement(ElementSubType subType) const {
    return GameObjectPoolMgr::S->Allocate(GetElementPoolName(subType));
}

Ref<SceneObject> Match3PoolMgr::AllocateSquare() const { return GameObjectPoolMgr::S->Allocate(SQUARE); }

Ref<SceneObject> Match3PoolMgr::SpawnSquareMask(const Ref<SquareController>& square, float scaleMultiples) {
    const Ref<SceneObject> mask = GameObjectPoolMgr::S->Allocate(SQUARE_MASK);
    if (!mask) return {};
    const auto config = ElementConfigMgr::S->GetFieldBoardConfig();
    const Vec3 scale(config->squareWidth * 0.5f, config->squareHeight * 0.5f, 0);
    mask->SetParent(square->ThisObj(), false);
    mask->SetLocalScale(scale);
    mask->SetLocalPosition({0, config->squareHeight * 0.5f + scale.y * scaleMultiples, 0});
    m_SquareMaskObjList.push_back(mask);
    return mask;
}

Ref<SceneObject> Match3PoolMgr::SpawnSquareFloorMask(const Ref<SquareController>& square) {
    const Ref<SceneObject> mask = GameObjectPoolMgr::S->Allocate(SQUARE_FLOOR_MASK);
    if (!mask) return {};
    mask->SetParent(square->ThisObj(), false);
    mask->SetLocalPosition({0, 0, 0});
    m_SquareFloorMaskObjList.push_back(mask);
    return mask;
}

} // namespace Match3Engine
