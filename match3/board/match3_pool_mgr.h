#pragma once

#include <string>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/types.h"

namespace Match3Engine {

enum class ElementSubType : int;
class SquareController;

// The templates that boards are made of, with pools of those that come and go. Outlives the levels.
class Match3PoolMgr final : public Tovin::TSingleton<Match3PoolMgr>, public IMatch3Mgr {
public:
    static constexpr const char* SQUARE = "Square";
    static constexpr const char* GROUND_NORMAL = "GroundNormal";
    static constexpr const char* BASEBOARD_NORMAL = "BaseboardNormal";
    static constexpr const char* ITEM_NORMAL = "ItemNormal";
    static constexpr const char* ITEM_BIG_BOMB = "ItemBigBomb";
    static constexpr const char* ITEM_SMALL_BOMB = "ItemSmallBomb";
    static constexpr const char* ITEM_FISH = "ItemFish";
    static constexpr const char* ITEM_HORIZONTAL_STRIPED = "ItemHorizontalStriped";
    static constexpr const char* ITEM_NUDDLE = "ItemNuddle";
    static constexpr const char* ITEM_UMBRELLA = "ItemUmbrella";
    static constexpr const char* ITEM_VERTICAL_STRIPED = "ItemVerticalStriped";
    static constexpr const char* ITEM_MONKEY_MISSILE = "ItemMonkeyMissile";
    static constexpr const char* ITEM_VENDING_MACHINE = "ItemVendingMachine";
    static constexpr const char* ITEM_PENCIL_CONTAINER = "ItemPencilContainer";
    static constexpr const char* ITEM_GOLDFISH_BOWL = "ItemGoldfishBowl";
    static constexpr const char* ITEM_METAL_BOX = "ItemMetalBox";
    static constexpr const char* PARASITISM_CHAIN = "ParasitismChain";
    static constexpr const char* PARASITISM_ICE = "ParasitismIce";
    static constexpr const char* PARASITISM_PAPER_BOX = "ParasitismPaperBox";
    static constexpr const char* MASK_NORMAL = "MaskNormal";
    static constexpr const char* SQUARE_MASK = "SquareMask";
    static constexpr const char* SQUARE_FLOOR_MASK = "SquareFloorMask";

    // Once, at start-up.
    void LoadObjects();
    void Init() override {}
    void OnUpdate() override {}
    // Takes back the masks that a level was given.
    void Destroy() override;
    void RegisterEvents() {}
    void UnregisterEvents() {}
    void HandleEvent(int /*key*/, Tovin::Args) {}

    // Empty for kinds that have none.
    static const char* GetElementPoolName(ElementSubType subType);
    Ref<SceneObject> AllocateElement(ElementSubType subType) const;
    Ref<SceneObject> AllocateSquare() const;
    static const char* GetSquarePoolName() { return SQUARE; }

    // What pieces that come in from outside appear under, so many half cells above the cell's upper edge.
    Ref<SceneObject> SpawnSquareMask(const Ref<SquareController>& square, float scaleMultiples);
    Ref<SceneObject> SpawnSquareFloorMask(const Ref<SquareController>& square);

    // Templates of the board's outline.
    Ref<SceneObject> HalfBorder() const { return m_HalfBorder; }
    Ref<SceneObject> TopLeftBoard() const { return m_TopLeftBoard; }
    Ref<SceneObject> TopLeftOutLineBoard() const { return m_TopLeftOutLineBoard; }

private:
    Ref<SceneObject> m_HalfBorder, m_TopLeftBoard, m_TopLeftOutLineBoard;
    std::vector<Ref<SceneObject>> m_SquareMaskObjList;
    std::vector<Ref<SceneObject>> m_SquareFloorMaskObjList;
};

} // namespace Match3Engine
