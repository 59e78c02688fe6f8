#pragma once

#include <string>
#include <vector>

#include "engine/assets/config_asset.h"

namespace Match3Engine {

// One run of the bot.
struct AutoTestItemData {
    int passLevelMoveCount = 0; // moves that it had made at its end
    bool success = false;
    template <class V> void Fields(V& v) {
        v("passLevelMoveCount", passLevelMoveCount);
        v("success", success);
    }
};
struct AutoTestData {
    std::vector<AutoTestItemData> itemList;
    template <class V> void Fields(V& v) { v("itemList", itemList); }
};

// How many runs took that many moves, and what share of all took as many or fewer.
struct AutoTestAnalysisItemData {
    int passLevelMoveCount = 0;
    int count = 0;
    int passRate = 0; // percent
    template <class V> void Fields(V& v) {
        v("passLevelMoveCount", passLevelMoveCount);
        v("count", count);
        v("passRate", passRate);
    }
};
struct AutoTestAnalysisData {
    std::vector<AutoTestAnalysisItemData> itemList;
    template <class V> void Fields(V& v) { v("itemList", itemList); }
};

// The bot's results for one level: "AutoPlay/AutoPlayResultCache". Lasts as long as the process.
class AutoPlayResultCache final : public Engine::ConfigAsset {
public:
    int level = 0;
    int maxTestCount = 0;
    std::string autoTestData;
    std::string autoTestAnalysisData;

    void Reset();
    AutoTestData GetAutoTestData() const;
    AutoTestAnalysisData GetAutoTestAnalysisData() const;
    void SetAutoTestData(AutoTestData data);
    std::string ToString() const;

    template <class V> void Fields(V& v) {
        v("level", level);
        v("maxTestCount", maxTestCount);
        v("autoTestData", autoTestData);
        v("autoTestAnalysisData", autoTestAnalysisData);
    }
};

} // namespace Match3Engine
