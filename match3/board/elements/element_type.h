#pragma once

#include "engine/base/enum_name.h"

// What stands on the board, as levels, tables and saves number it.

namespace Match3Engine {

// The layer of an element, from the floor up.
enum class ElementType {
    None,
    Ground, // a cell exists only where there is ground
    BaseBoard,
    Item,
    Parasitism, // holds the piece under it
    Mask,
};

// The kind of an element. The hundreds are its layer.
enum class ElementSubType {
    None = 0,
    Item_Normal = 101, // its sub-id is its colour, 1 to 5
    Item_HorizontalStriped = 102,
    Item_Fish = 103,
    Item_Drinks = 104,
    Item_VerticalStriped = 106,
    Item_SmallBomb = 107,
    Item_BigBomb = 108,
    Item_Umbrella = 109,
    Item_ExplodeMonkey = 110,
    Item_EmptyElement = 111, // no piece at the start of the level
    Item_VendingMachine = 112,
    Item_PenContainer = 113,
    Item_GoldfishBowl = 114,
    Item_MetalBox = 115,
    Ground_Normal = 201,
    Ground_Movable = 202,
    BaseBoard_Normal = 301,
    Parasitism_Ice = 401,
    Parasitism_Chain = 402,
    Parasitism_PaperBox = 403,
    Mask_Normal = 501,
};
constexpr Engine::EnumRange RangeOf(ElementSubType*) { return {0, 501}; }

// How an element is drawn.
enum class ElementBodyType {
    Sprite,
    Skeleton,
    SceneObject, // a child with animations of its own
};

// What a piece is doing.
enum class ElementStateID {
    None,
    Idle,
    Falling,
    Switching,  // dragged into another cell
    Switched,   // making way for the dragged one
    Destroying, // for good
    Locked,
};

} // namespace Match3Engine
