/*
 * Keeps a count and an unlock level for each booster type in one list. A new player's list is
 * built by SetDefaultValue from kBoosterDebuts, while a loaded one has its levels brought up to
 * that table by OnDataLoadFinish. The other methods look a record up with one of the two Find
 * overloads and change or read it in place.
 */
#include "game/data/props_db_data.h"

#include <algorithm>

#include "engine/base/enum_name.h"
#include "framework/core/config/app_config.h"
#include "framework/core/log/log.h"
#include "match3/play/skills/booster_debut.h"

namespace Corvanta::Game {

using Match3Engine::kBoosterDebuts;

void PropsDbData::SetDefaultValue() {
    // Without this, GetPropsItemAdd would refuse the types already listed and their old counts
    // would stay.
    propIdList.clear();
    // The bound includes None, so None gets a record too. The loop relies on None being the last
    // value of the enum.
    for (int type = 0; type <= static_cast<int>(BoostType::None); ++type)
        GetPropsItemAdd(static_cast<BoostType>(type), 0);
    // Comes second because both calls need an existing record. Types without a debut stay at count
    // 0 and level 0.
    for (const auto& debut : kBoosterDebuts) {
        UnlockPropsByType(debut.type, debut.level);
        AddCountFromType(debut.type, debut.gift);
    }
}

void PropsDbData::OnDataLoadFinish() {
    // Touches levels only: counts stay as loaded, and types missing from the save aren't added.
    for (PropsItemDb& item : propIdList) {
        for (const auto& debut : kBoosterDebuts)
            if (debut.type == item.type) item.unlockLevel = debut.level;
    }
}

bool PropsDbData::GetPropsItemAdd(BoostType type, int count) {
    if (Find(type)) {
        Tovin::Log::e("PropsDbData:CreatPropsItem -- 已经存在 -- {0} -- 重复添加", Engine::EnumName(type));
        return false;
    }
    // Growing the vector can move its records, so a pointer from TryGetItemFromType must not be
    // kept across this call.
    propIdList.push_back({count, type, 0});
    return true;
}

// Stays silent on a miss, which is the normal case when GetPropsItemAdd asks.
const PropsItemDb* PropsDbData::Find(BoostType type) const {
    const auto found = std::find_if(propIdList.begin(), propIdList.end(),
                                    [&](const PropsItemDb& item) { return item.type == type; });
    return found == propIdList.end() ? nullptr : &*found;
}
PropsItemDb* PropsDbData::Find(BoostType type, const char* operation) {
    const PropsItemDb* const found = Find(type);
    if (!found) Tovin::Log::e("PropsDbData:{0} 未找到-- {1}", operation, Engine::EnumName(type));
    return const_cast<PropsItemDb*>(found);
}

bool PropsDbData::AddCountFromType(BoostType type, int count) {
    PropsItemDb* const item = Find(type, "AddCountFromType");
    if (item) item->AddCount(count);
    return item != nullptr;
}
bool PropsDbData::ReduceCountFromType(BoostType type, int count) {
    PropsItemDb* const item = Find(type, "ReduceCountFromType");
    // True only says that the record exists. Taking 5 from 2 leaves 0 and still returns true, so a
    // caller who needs all 5 must check the count first.
    if (item) item->ReduceCount(count);
    return item != nullptr;
}
bool PropsDbData::GetCountFromType(BoostType type, int& count) {
    const PropsItemDb* const item = Find(type, "GetCountFromType");
    count = item ? item->count : -1;
    return item != nullptr;
}
PropsItemDb* PropsDbData::TryGetItemFromType(BoostType type) { return Find(type, "TryGetItemFromType"); }

void PropsDbData::UnlockPropsByType(BoostType type, int level) {
    if (PropsItemDb* const item = Find(type, "UnlockPropsByType")) item->unlockLevel = level;
}

bool PropsDbData::CheckPropsIsUnlock(BoostType type, int currentLevel) const {
    int unlockLevel = 0;
    return CheckPropsIsUnlock(type, currentLevel, unlockLevel);
}
bool PropsDbData::CheckPropsIsUnlock(BoostType type, int currentLevel, int& unlockLevel) const {
    // Set before the early return, so the caller gets level 1 when guides are off and also for a
    // type without a record.
    unlockLevel = 1;
    // A missing AppConfig counts as guides being on.
    if (Tovin::AppConfig::S && !Tovin::AppConfig::S->isGuideActive()) return true;
    const PropsItemDb* const item = Find(type);
    if (item) unlockLevel = item->unlockLevel;
    // The unlock level itself is enough: with 7, level 7 passes and level 6 doesn't.
    return item && currentLevel >= unlockLevel;
}

} // namespace Corvanta::Game
