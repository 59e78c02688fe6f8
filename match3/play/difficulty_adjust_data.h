#pragma once

#include <vector>

namespace Match3Engine {

enum class ElementSubType : int;

// A bomb falls in after every so many moves. It takes the place of what the level would have brought in: no
// help where goals come from above.
struct SpawnBombStrategy {
    int triggerInterval = 0;
    int maxCountPerLevel = 0;
    std::vector<ElementSubType> bombTypeList;

    bool IsBombSelected(ElementSubType bomb) const;
    void AddBomb(ElementSubType bomb);
    void RemoveBomb(ElementSubType bomb);

    template <class V> void Fields(V& v) {
        v("triggerInterval", triggerInterval);
        v("maxCountPerLevel", maxCountPerLevel);
        v("bombTypeList", bombTypeList);
    }
};

// A run of new pieces comes in one colour after every so many moves.
struct SpawnSameColorItemStrategy {
    int triggerInterval = 1;
    int maxCountPerLevel = 1;
    int maxItemCountWithSameColor = 9;

    template <class V> void Fields(V& v) {
        v("triggerInterval", triggerInterval);
        v("maxCountPerLevel", maxCountPerLevel);
        v("maxItemCountWithSameColor", maxItemCountWithSameColor);
    }
};

// The power umbrella needs so much less.
struct ReduceUmbrellaNeedPowerStrategy {
    float reducePowerValue = 0;

    template <class V> void Fields(V& v) { v("reducePowerValue", reducePowerValue); }
};

// The power umbrella lands beside another umbrella.
struct TriggerDoubleUmbrellaStrategy {
    int maxCountPerLevel = 0;

    template <class V> void Fields(V& v) { v("maxCountPerLevel", maxCountPerLevel); }
};

// How a level helps its player along.
struct DifficultyAdjustData {
    bool isDifficultyAdjustEnabled = false; // without it none of the others counts
    int triesBefore = 0;                    // only who has tried the level so often in vain is helped
    bool isSpawnBombStrategyEnabled = false;
    bool isSpawnSameColorItemStrategyEnabled = false;
    bool isReduceUmbrellaNeedPowerStrategyEnabled = false;
    bool isTriggerDoubleUmbrellaStrategyEnabled = false;
    SpawnBombStrategy spawnBombStrategy;
    SpawnSameColorItemStrategy spawnSameColorItemStrategy;
    ReduceUmbrellaNeedPowerStrategy reduceUmbrellaNeedPowerStrategy;
    TriggerDoubleUmbrellaStrategy triggerDoubleUmbrellaStrategy;

    template <class V> void Fields(V& v) {
        v("isDifficultyAdjustEnabled", isDifficultyAdjustEnabled);
        v("triesBefore", triesBefore);
        v("isSpawnBombStrategyEnabled", isSpawnBombStrategyEnabled);
        v("isSpawnSameColorItemStrategyEnabled", isSpawnSameColorItemStrategyEnabled);
        v("isReduceUmbrellaNeedPowerStrategyEnabled", isReduceUmbrellaNeedPowerStrategyEnabled);
        v("isTriggerDoubleUmbrellaStrategyEnabled", isTriggerDoubleUmbrellaStrategyEnabled);
        v("spawnBombStrategy", spawnBombStrategy);
        v("spawnSameColorItemStrategy", spawnSameColorItemStrategy);
        v("reduceUmbrellaNeedPowerStrategy", reduceUmbrellaNeedPowerStrategy);
        v("triggerDoubleUmbrellaStrategy", triggerDoubleUmbrellaStrategy);
    }
};

} // namespace Match3Engine
