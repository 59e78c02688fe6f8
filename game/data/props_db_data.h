#pragma once

#include <vector>

#include "engine/base/sum.h"
#include "framework/core/saves/data_dirty.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

struct PropsItemDb {
    int count = 0;
    Match3Engine::BoostType type = Match3Engine::BoostType::None;
    int unlockLevel = 0; // the first level that it can be used in

    void AddCount(int n) { count = Engine::AddWithinLimits(count, n); }
    void ReduceCount(int n) { count = count > n ? count - n : 0; }

    template <class V> void Fields(V& v) {
        v("count", count);
        v("type", type);
        v("unlockLevel", unlockLevel);
    }
};

// The boosters that the player owns. A type that an old save doesn't know is logged and answered with false;
// of two entries of one type the first counts.
class PropsDbData final : public Tovin::DataDirtyHandler {
public:
    using BoostType = Match3Engine::BoostType;

    std::vector<PropsItemDb> propIdList;

    // What a new player has.
    void SetDefaultValue();
    // A save may be older than the level at which a booster comes today.
    void OnDataLoadFinish();
    // One that isn't there yet. False for one that is, which stays as it was.
    bool GetPropsItemAdd(BoostType type, int count);

    bool AddCountFromType(BoostType type, int count);
    // Takes away at most what is there.
    bool ReduceCountFromType(BoostType type, int count);
    // -1 for an unknown type.
    bool GetCountFromType(BoostType type, int& count);
    // Nothing for an unknown type.
    PropsItemDb* TryGetItemFromType(BoostType type);

    void UnlockPropsByType(BoostType type, int level);
    // Without guides, which introduce them, all boosters are unlocked from the start.
    bool CheckPropsIsUnlock(BoostType type, int currentLevel) const;
    bool CheckPropsIsUnlock(BoostType type, int currentLevel, int& unlockLevel) const;

    template <class V> void Fields(V& v) { v("propIdList", propIdList); }

private:
    const PropsItemDb* Find(BoostType type) const;
    // Logs a miss in the name of the operation.
    PropsItemDb* Find(BoostType type, const char* operation);
};

} // namespace Corvanta::Game
