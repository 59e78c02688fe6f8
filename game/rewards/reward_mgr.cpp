/*
 * Picks the reward class by the first word of a text and leaves the rest of the reading to that
 * class. GetReward() is the one place where rewards are made; the level lookup, the lists and the
 * giving methods all build on it. The class methods are static and share no state.
 */
#include "game/rewards/reward_mgr.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/console.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "game/helpers/game_extensions.h"

namespace Corvanta::Game {

using Engine::Console;
using Tovin::Helper::String2ListString;

RewardMgr::Reward RewardMgr::GetReward(std::string_view text) {
    RewardItemType type;
    try {
        // Takes what stands before the first comma, "Prop" in "Prop,Hammer,2". Without a comma
        // find() returns npos, and substr() then takes the whole text.
        type = GameExtensions::GetStringEnum<RewardItemType>(text.substr(0, text.find(',')));
    } catch (const std::invalid_argument&) {
        Console::Warning("There is no reward '" + std::string(text) + "'");
        return {};
    }
    switch (type) {
        case RewardItemType::Life:
            return std::make_unique<LifeReward>(text);
        case RewardItemType::Prop:
            return std::make_unique<PropsReward>(text);
        case RewardItemType::Currency:
            return std::make_unique<CurrencyReward>(text);
    }
    Console::Error("无此奖励类型");
    return {};
}

RewardMgr::Reward RewardMgr::GetRewardByLevel(int level) {
    auto row = Tovin::TDLevelsTable::GetData(level);
    if (!row) row = Tovin::TDLevelsTable::GetData(1);
    // Empty when the first level has no row either.
    return row ? GetReward(row->rewardParam) : Reward();
}

std::vector<RewardMgr::Reward> RewardMgr::ReadList(std::string_view text) {
    std::vector<Reward> rewards;
    for (const std::string& piece : String2ListString(text, ";")) {
        if (piece.empty()) continue;
        // Unknown types are left out, so the list can be shorter than the text has pieces, and its
        // entries are never null.
        if (Reward reward = GetReward(piece)) rewards.push_back(std::move(reward));
    }
    return rewards;
}

void RewardMgr::DoRewardByRewardParam(std::string_view text) {
    if (const Reward reward = GetReward(text)) reward->GetReward();
}

std::vector<RewardMgr::Reward> RewardMgr::GetRewardList(std::string_view text) {
    std::vector<Reward> rewards = ReadList(text);
    // Everything in the returned list has been given already. It is there to be shown; calling
    // GetReward() on an entry would give it a second time.
    for (const Reward& reward : rewards) reward->GetReward();
    return rewards;
}

int RewardMgr::GetClothesRewardID(std::string_view text) {
    const std::vector<std::string> parts = String2ListString(text, ",");
    int id = 0;
    const std::string number = parts.size() > 1 ? parts[1] : "";
    const auto read = std::from_chars(number.data(), number.data() + number.size(), id);
    // The second part must be a number to its very end: "a,12,b" gives 12, but "a,12x" is logged
    // and gives 0.
    if (!number.empty() && read.ec == std::errc() && read.ptr == number.data() + number.size()) return id;
    Console::Error("错误的奖励内容：" + std::string(text));
    return 0;
}

} // namespace Corvanta::Game
