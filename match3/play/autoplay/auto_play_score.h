#pragma once

#include <vector>

#include "engine/assets/config_asset.h"

namespace Match3Engine {

// What the bot values in a move.
enum class AutoPlayScoreType {
    CreateBigBomb = 1,
    CreateHorizonVerticalBomb,
    CreateSmallBomb,
    GatherUmbrellaPower,         // each normal piece
    ImpactBlockObj,              // each obstacle
    ImpactTargetObj,             // each target
    ImpactAssistObj,             // each monkey, and each bonus piece that is covered
    ImpactObjUnderDrinks,        // each cell below a drink on its way to the exit
    ImpactObjUnderFallwayPreset, // each cell below one where targets come in
    CreateBigBombWithBigScore,   // within the level's first moves, as the next two
    CreateHorizonVerticalBombWithBigScore,
    CreateSmallBombWithBigScore,
    ToExitDistanceScore, // each cell that a swap brings a drink closer to its exit
};

struct AutoPlayScoreConfigItem {
    AutoPlayScoreType scoreType{};
    float scoreValue = 0;
    template <class V> void Fields(V& v) {
        v("scoreType", scoreType);
        v("scoreValue", scoreValue);
    }
};

// For cells near targets, one and two cells away. The first two hold while more targets than the limit are on
// the board.
struct ImpactItemInTargetRangeSocreConfig {
    int targetCountLimit = 0;
    float range8BiggerThanCountLimitScore = 0;
    float range16BiggerThanCountLimitScore = 0;
    float range8SmallerThanCountLimitScore = 0;
    float range16SmallerThanCountLimitScore = 0;
    template <class V> void Fields(V& v) {
        v("targetCountLimit", targetCountLimit);
        v("range8BiggerThanCountLimitScore", range8BiggerThanCountLimitScore);
        v("range16BiggerThanCountLimitScore", range16BiggerThanCountLimitScore);
        v("range8SmallerThanCountLimitScore", range8SmallerThanCountLimitScore);
        v("range16SmallerThanCountLimitScore", range16SmallerThanCountLimitScore);
    }
};

// The bot's weights: "AutoPlay/AutoPlayScoreConfig".
class AutoPlayScoreConfig final : public Engine::ConfigAsset {
public:
    // Up to so many moves bonus pieces count more.
    int createBonusToGetMoreScoreMoveCountLimit = 5;
    ImpactItemInTargetRangeSocreConfig impactItemInTargetRangeScoreConfig;
    std::vector<AutoPlayScoreConfigItem> scoreConfigList;

    // 0 for what it doesn't name.
    float GetScoreValue(AutoPlayScoreType type) const;

    template <class V> void Fields(V& v) {
        v("createBonusToGetMoreScoreMoveCountLimit", createBonusToGetMoreScoreMoveCountLimit);
        v("impactItemInTargetRangeScoreConfig", impactItemInTargetRangeScoreConfig);
        v("scoreConfigList", scoreConfigList);
    }
};

} // namespace Match3Engine
