/*
 * Gathers the constants that the board's code shares, so that paths, stored keys, layer names,
 * sizes and timings are each written once. Each is inline, so the whole program has a single copy
 * however many files include the header. The texts are plain character pointers: compare what they
 * contain, not the pointers with ==.
 */
#pragma once

namespace Match3Engine::Match3Define {

// --- resources ---
inline constexpr const char* FLASH_SPRITE_SHADER = "Shader/FlashSprite";
inline constexpr const char* LIGHT_SPRITE_SHADER = "Shader/LightSprite";
inline constexpr const char* FIELD_BOARD_PREFAB = "Prefabs/FieldBoard";
// Match3PoolMgr::LoadObjects makes this prefab and the two masks below into the templates of its
// pools, so squares and masks on the board all come from these paths.
inline constexpr const char* SQUARE_PREFAB = "Prefabs/Square";
inline constexpr const char* SQUARE_FLOOR_MASK_PREFAB = "Prefabs/SquareFloorMask";
inline constexpr const char* SQUARE_MASK_PREFAB = "Prefabs/SquareMask";
inline constexpr const char* LEVEL_DATA = "LevelData/Level_";
inline constexpr const char* FIELD_BOARD_CONFIG = "Config/FieldBoardConfig";
inline constexpr const char* ELEMENT_SPRITE_CONFIG = "Config/ElementSpriteConfig";
inline constexpr const char* ELEMENT_BASEBOARD_CONFIG = "Config/ElementBaseboardConfig";
inline constexpr const char* ELEMENT_ITEM_CONFIG = "Config/ElementItemConfig";
inline constexpr const char* ELEMENT_GROUND_CONFIG = "Config/ElementGroundConfig";
inline constexpr const char* ELEMENT_MASK_CONFIG = "Config/ElementMaskConfig";
inline constexpr const char* ELEMENT_PARASITISM_CONFIG = "Config/ElementParasitismConfig";

// --- stored settings; all but the first are for developers ---
inline constexpr const char* CURRENT_LEVEL_KEY = "Current_level_key";
// The text is what a value is stored under, not the value. Changing a text leaves whatever was
// saved under the old one unread.
inline constexpr const char* PLAY_MODE = "PlayMode";
inline constexpr const char* START_FROM_EDITOR = "StartFromEditor";
inline constexpr const char* AUTO_TEST_MAX_COUNT = "AutoTestMaxCount";
inline constexpr const char* AUTO_TEST_TIME_SCALE = "AutoTestTimeScale";
inline constexpr const char* AUTO_TEST_CURRENT_TEST_COUNT = "AutoTestCurrentTestCount";
inline constexpr const char* AUTO_TEST_STRATEGY = "AutoTestStrategy";
// Unlike its neighbours this is the number itself and not a key.
inline constexpr int AUTO_PLAY_MAX_MOVE_COUNT = 50;

// --- layers: the first two for touch, the others for drawing ---
inline constexpr const char* LAYER_ITEM = "Item";
inline constexpr const char* LAYER_SQUARE = "Square";
inline constexpr const char* LAYER_ITEM_MASK = "Item mask"; // of a piece that drops in from outside
inline constexpr const char* LAYER_DEFAULT = "Default";

// --- sizes ---
inline constexpr int ITEM_MAX_COLOR = 5;
// Odd sides give a grid a middle cell: index 2 of 0 to 4 here, index 4 of 0 to 8 for the explosion
// sizes below.
inline constexpr int COMBINE_MAX_ROWS = 5;
inline constexpr int COMBINE_MAX_COLS = 5;
inline constexpr int EXPLOSION_MAX_ROWS = 9;
inline constexpr int EXPLOSION_MAX_COLS = 9;
inline constexpr int SPAWN_ITEM_LIGHT_EFFCT_COUNT_INTERVAL = 3;
inline constexpr int SHOW_INSUFFICIENT_STEP_EFFECT_COUNT = 5; // moves left
// As a float this lies just below the true value, and twice it falls about 0.0000003 short of a
// full turn. Compare angles made from it with a tolerance.
inline constexpr float PI = 3.1415925f;

// --- animation ---
inline constexpr const char* ITEM_STOP_ANIM_Name = "stop";

// --- seconds, units of the world and what is made of them ---
inline constexpr float BONUS_COMBINE_ITEM_MOVE_SPEED = 3.0f;
inline constexpr float BONUS_COMBINE_DESTROY_DELAY_TIME = 0.3f;
inline constexpr float NORMAL_DESTROY_DELAY_TIME = 0.3f;
inline constexpr float GOLDFISHBOWL_DESTROY_DELAY_TIME = 0.8f;
inline constexpr float VENDINGMACHINE_DESTROY_DELAY_TIME = 1.3f;
inline constexpr float PENCONTAINER_DESTROY_DELAY_TIME = 1.3f;
inline constexpr float NORMALTARGET_DESTROY_DELAY_TIME = 0.15f;
// At 15 cells per second a cell three away is reached after 3 / 15 = 0.2 seconds; at the 8 of the
// next constant it takes 0.375.
inline constexpr float EXPLOSION_SPREAD_SPEED = 15.0f; // cells per second, as the next one
inline constexpr float EXPLOSION_SPREAD_SPEED_BY_TWO_UMBRELLA = 8.0f;
inline constexpr float EXPLOSION_DESTROY_START_DELAY_TIME = 0.2f;
inline constexpr float EXPLOSION_CLEAR_ALL_START_DELAY_TIME = 0.65f;
inline constexpr float SQUARE_SHAKE_DISTANCE = 0.4f;
inline constexpr float SQUARE_SHAKE_TIME = 0.2f;
// Taken with the steady acceleration below, half a second of falling ends at 5 + 8 * 0.5 = 9 units
// per second, after 2.5 + 1 = 3.5 units.
inline constexpr float ITEM_FALL_START_SPEED = 5.0f;
inline constexpr float ITEM_FALL_ACCELERATION = 8.0f;

// --- guides ---
inline constexpr int TUTORIAL_CLICK_EXPLODE_TRIGGER = 2;
inline constexpr int TUTORIAL_CLICK_CROSS_CLEAR_TRIGGER = 7;
inline constexpr int TUTORIAL_CLICK_FREE_MOVE_TRIGGER = 8;
inline constexpr int TUTORIAL_ENTER_DRESS_PANEL_TRIGGER = 9;
inline constexpr int TUTORIAL_ENTER_SHOES_PANEL_TRIGGER = 11;
inline constexpr int TUTORIAL_ENTER_MAP_PANEL_TRIGGER = 13;

} // namespace Match3Engine::Match3Define
