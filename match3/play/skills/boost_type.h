#pragma once

namespace Match3Engine {

// All boosters by the numbers that saves and sheets know them by. Those without a note aren't in the game
// yet.
enum class BoostType {
    ExtraMoves,
    Packages,
    Stripes,
    ExtraTime,
    Bomb,
    MulticolorCandy,
    FreeMove,    // a skill, used in the middle of a level
    ExplodeArea, // a skill
    Marmalade,
    Item_Umbrella,       // a prop, chosen before a level
    PowerUmbrellaInGame, // charged by play
    Item_SmallBomb,
    Item_BigBomb,               // a prop
    CrossClear,                 // a skill
    Item_HorizontalAndVertical, // a prop
    None,
};

} // namespace Match3Engine
