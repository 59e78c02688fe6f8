/*
 * Holds the tables that turn colours, explosion types and directions into names of effect pools,
 * and builds the list of the pools themselves. AllPools joins fixed entries with those that the
 * element configurations ask for. The lookups copy no names: they hand out references and spans
 * into the tables. A name is written out both in the pool list and in the tables, so a change of
 * spelling has to be made in both places, or a lookup names a pool that the list doesn't have.
 */
#include "match3/destruction/effects/effect_names.h"

#include <algorithm>

#include "match3/board/elements/element_config_mgr.h"
#include "match3/destruction/explosion_type.h"

namespace Match3Engine::EffectNames {

namespace {

// Lives as long as the program, since OfColor returns it by reference.
const std::string kNone;

// Names that share a folder and limits. Each becomes a pool of its own, with the folder plus the
// name as its template's path.
struct Group {
    const char* folder;
    int maxCached;
    int createdAtStart;
    std::vector<const char*> names;
};

// Kinds may share some.
void AddAnswers(std::vector<Pool>& pools, const std::string& folder, const ElementEffectConfig& answer) {
    // The first pool of a name wins: a later request for it changes neither its path nor its
    // limits. A new one gets 10 cached and 3 made at the start.
    for (const std::string& name : answer.effects)
        if (std::ranges::find(pools, name, &Pool::name) == pools.end())
            pools.push_back({name, folder + name, 10, 3});
}

} // namespace

std::vector<Pool> AllPools() {
    // These have file names of their own.
    std::vector<Pool> pools{{"ExplosionEffectCross3", "Effect/ClearEffect/Cross3Effect", 5, 2}};
    // The prefix differs between name and path: Small gives the pool ExplosionEffectSmall with the
    // template Effect/ClearEffect/ExplosionSmall.
    for (const char* kind : {"Horizontal", "Horizontal3", "Vertical", "Vertical3", "Small", "Intermidate",
                             "Big", "Super", "Legendary", "ClearAll"}) {
        pools.push_back({std::string("ExplosionEffect") + kind,
                         std::string("Effect/ClearEffect/Explosion") + kind, 5, 2});
    }
    pools.push_back({"ItemEffectClear", "Effect/ClearEffect/NormalItemDestroyedEffect", 100, 20});

    // One folder may fill several rows, since the limits belong to the row. Names aren't checked
    // for duplicates here, so each must stand in one row only.
    const Group groups[] = {
        {"Effect/ClearEffect/",
         100,
         20,
         {"ElementItem_Red", "ElementItem_Blue", "ElementItem_Green", "ElementItem_Purple",
          "ElementItem_Yellow"}},
        {"Effect/ClearEffect/", 10, 3, {"MonkeyMissileAimEffect", "MonkeyMissileExplodeEndEffect"}},
        {"Effect/Combination/", 20, 5, {"SwitchingEffectTrailHorizontal"}},
        {"Effect/Combination/", 5, 2, {"UmbrellaSwitchHorizontal", "UmbrellaSwitchVertical"}},
        {"Effect/Combination/",
         20,
         5,
         {"SwitchingEffectTrailVertical", "SwitchingEffectTrail14", "SwitchingEffectTrail23",
          "SwitchingEffectLight_Horizontal", "SwitchingEffectLight_Vertical",
          "TwoBombSwithcingEffectHorizontal", "TwoBombSwithcingEffectVertical"}},
        {"Effect/Arrow/", 10, 8, {"Arrow"}},
        {"Effect/Combination/", 10, 5, {"CombinationLight"}},
        {"Effect/ClearEffect/Umbrealla/", 20, 10, {"UmbrellaCollectionEffect2"}},
        {"Effect/ClearEffect/Umbrealla/",
         50,
         20,
         {"UmbrellaCollectionTrail_blue", "UmbrellaCollectionTrail_green", "UmbrellaCollectionTrail_purple",
          "UmbrellaCollectionTrail_red", "UmbrellaCollectionTrail_yellow"}},
        {"Effect/Umbrella/", 10, 3, {"UmbrellaEndEffect"}},
        {"Effect/ItemIdle/", 50, 10, {"IceElementIdleEffect_1", "IceElementIdleEffect_2"}},
        {"Effect/Item/", 5, 1, {"ExchangeItemEffect"}},
        {"Effect/FloorGlow/",
         10,
         2,
         {"FloorGlow_ExplosionBig", "FloorGlow_ExplosionHorizontal", "FloorGlow_ExplosionHorizontal3",
          "FloorGlow_ExplosionIntermidate", "FloorGlow_ExplosionLegendary"}},
        {"Effect/FloorGlow/", 10, 5, {"FloorGlow_ExplosionSmall"}},
        {"Effect/FloorGlow/", 10, 2, {"FloorGlow_ExplosionSuper"}},
        {"Effect/FloorGlow/", 10, 5, {"FloorGlow_ExplosionVertical"}},
        {"Effect/FloorGlow/",
         10,
         2,
         {"FloorGlow_ExplosionVertical3", "FloorGlow_ExplosionCross", "FloorGlow_ExplosionCross3"}},
        {"Effect/FloorGlow/", 5, 2, {"SingleFlowGlow1X1"}},
        {"Effect/Collection/",
         10,
         3,
         {"RedCollectionSpring", "BlueCollectionSpring", "GreenCollectionSpring", "PurpleCollectionSpring",
          "YellowCollectionSpring", "TrailRed1", "TrailBule1", "TrailGreen1", "TrailPurple1",
          "TrailYellow1"}},
    };
    for (const Group& group : groups) {
        for (const char* name : group.names)
            pools.push_back({name, std::string(group.folder) + name, group.maxCached, group.createdAtStart});
    }
    // Comes last, so that AddAnswers sees the fixed pools too and skips names they already hold.
    // Within a kind the press effects go first, so a new name that is in both lists keeps the
    // press folder.
    for (const ElementItemConfigBase* const kind : ElementConfigMgr::S->GetElementConfigs()) {
        AddAnswers(pools, "ClearEffect/PressEffect/", kind->pressEffect);
        AddAnswers(pools, "ClearEffect/DestroyEffect/", kind->destroyEffect);
    }
    return pools;
}

// --- colours: red, yellow, green, purple, blue ---

const ByColor kClearedPieces{"ElementItem_Red", "ElementItem_Yellow", "ElementItem_Green",
                             "ElementItem_Purple", "ElementItem_Blue"};
// The order counts here, unlike in the pool rows: OfColor takes the colour's number less one as
// the index.
const ByColor kCollectionSprings{"RedCollectionSpring", "YellowCollectionSpring", "GreenCollectionSpring",
                                 "PurpleCollectionSpring", "BlueCollectionSpring"};
const ByColor kTrailsToTarget{"TrailRed1", "TrailYellow1", "TrailGreen1", "TrailPurple1", "TrailBule1"};
const ByColor kTrailsToPowerUmbrella{"UmbrellaCollectionTrail_red", "UmbrellaCollectionTrail_yellow",
                                     "UmbrellaCollectionTrail_green", "UmbrellaCollectionTrail_purple",
                                     "UmbrellaCollectionTrail_blue"};

// Colours count from 1: 2 gives index 1, which is yellow, while 0 and 6 fall outside and give the
// empty name. The result may refer into the table that was passed, so that table must outlive it.
const std::string& OfColor(const ByColor& names, int color) {
    return color >= 1 && color <= static_cast<int>(names.size()) ? names[static_cast<size_t>(color - 1)]
                                                                 : kNone;
}

// --- layers ---

const std::array<std::string, 2> kIceIdle{"IceElementIdleEffect_1", "IceElementIdleEffect_2"};

// --- explosions ---

Names OfExplosion(ExplosionType type) {
    // Crosses are made of the horizontal and the vertical one, so these stand together.
    static const std::array<std::string, 10> names{"ExplosionEffectSmall",     "ExplosionEffectIntermidate",
                                                   "ExplosionEffectBig",       "ExplosionEffectSuper",
                                                   "ExplosionEffectLegendary", "ExplosionEffectHorizontal",
                                                   "ExplosionEffectVertical",  "ExplosionEffectHorizontal3",
                                                   "ExplosionEffectVertical3", "ExplosionEffectClearAll"};
    // The list is static, so the spans cut from it stay valid after the return.
    const Names all = names;
    switch (type) {
        case ExplosionType::Cross:
            // Indices 5 and 6: ExplosionEffectHorizontal, then ExplosionEffectVertical.
            return all.subspan(5, 2);
        case ExplosionType::Cross3:
            return all.subspan(7, 2);
        case ExplosionType::ClearAll:
            return all.subspan(9, 1);
        case ExplosionType::None:
        case ExplosionType::Single:
            return {};
        default:
            // The enum's number less one is the index: 1 gives ExplosionEffectSmall, 7 gives
            // ExplosionEffectVertical. subspan doesn't check its range, so a new type needs a
            // fitting place in the list or a case of its own.
            return all.subspan(static_cast<size_t>(type) - 1, 1);
    }
}

// Much the same scheme as OfExplosion, with other exceptions: Single has a glow but no explosion,
// and ClearAll an explosion but no glow.
Names OfFloorGlow(ExplosionType type) {
    static const std::array<std::string, 11> names{"FloorGlow_ExplosionSmall",
                                                   "FloorGlow_ExplosionIntermidate",
                                                   "FloorGlow_ExplosionBig",
                                                   "FloorGlow_ExplosionSuper",
                                                   "FloorGlow_ExplosionLegendary",
                                                   "FloorGlow_ExplosionHorizontal",
                                                   "FloorGlow_ExplosionVertical",
                                                   "FloorGlow_ExplosionHorizontal3",
                                                   "FloorGlow_ExplosionVertical3",
                                                   "FloorGlow_ExplosionCross",
                                                   "SingleFlowGlow1X1"};
    const Names all = names;
    switch (type) {
        case ExplosionType::Cross3:
            return all.subspan(7, 2);
        case ExplosionType::Single:
            return all.subspan(10, 1);
        case ExplosionType::None:
        case ExplosionType::ClearAll:
            return {};
        default:
            // Cross has no case of its own here and gets a single name, where OfExplosion gives
            // two. FloorGlow_ExplosionCross stands at index 9, which the number 10 picks, so the
            // list must keep the enum's order.
            return all.subspan(static_cast<size_t>(type) - 1, 1);
    }
}

// --- directions ---

const std::array<std::string, 4> kSwitchingTrails{"SwitchingEffectTrailHorizontal",
                                                  "SwitchingEffectTrailVertical", "SwitchingEffectTrail14",
                                                  "SwitchingEffectTrail23"};
const std::array<std::string, 2> kSwitchingLights{"SwitchingEffectLight_Horizontal",
                                                  "SwitchingEffectLight_Vertical"};
// The odd spelling matches the pool rows in AllPools; changing one side alone would break the
// lookup.
const std::array<std::string, 2> kTwoBombs{"TwoBombSwithcingEffectHorizontal",
                                           "TwoBombSwithcingEffectVertical"};
const std::array<std::string, 2> kTwoUmbrellas{"UmbrellaSwitchHorizontal", "UmbrellaSwitchVertical"};

} // namespace Match3Engine::EffectNames
