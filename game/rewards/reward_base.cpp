/*
 * Reads a reward's text, describes it for the screens and books it into the player's save. The
 * base constructor cuts the text into three strings, and the derived constructors turn them into
 * numbers or a booster. ReadInt() clears m_isInitSuccess when a number is bad, which makes
 * GetReward() of lives and boosters do nothing. Giving is a separate step after construction, and
 * every call of it gives again.
 */
#include "game/rewards/reward_base.h"

#include <charconv>

#include "engine/assets/assets.h"
#include "engine/base/console.h"
#include "framework/core/text/helper_text.h"
#include "game/data/game_data_mgr.h"
#include "game/helpers/string_helper.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Engine::Console;
using Engine::Sprite;
using Match3Engine::BoostType;
using Tovin::Ref;

static Ref<Sprite> Picture(const std::string& name) {
    return Engine::Assets::Load<Sprite>("UI/BoostItem/" + name);
}

RewardBase::RewardBase(std::string_view text) {
    std::vector<std::string> parts = Tovin::Helper::String2ListString(text, ",");
    if (parts.size() < 3) Console::Error("奖励参数错误" + std::string(text));
    // Fills missing parts with empty strings and drops surplus ones, so that the three reads below
    // stay in range. "Prop,Hammer" ends up with an empty count, which ReadInt() then refuses.
    parts.resize(3);
    m_Type = parts[0];
    m_KeyID = parts[1];
    m_Count = parts[2];
}

int RewardBase::ReadInt(const std::string& text, const char* complaint) {
    int value = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, value);
    // The whole text has to be a number that fits an int. "12x" stops before the end, "" and " 5"
    // don't start with a digit, and too large a number sets ec; "-3" is accepted.
    if (read.ec == std::errc() && read.ptr == end) return value;
    Console::Error(complaint + text);
    m_isInitSuccess = false;
    return 0;
}

static constexpr const char* kBadCount = "数值参数";

// --- lives ---

LifeReward::LifeReward(std::string_view text) : RewardBase(text) {
    key = ReadInt(m_KeyID, "生命值参数错误");
    // Skipped after a bad key, so count stays 0 then.
    if (m_isInitSuccess) count = ReadInt(m_Count, kBadCount);
}

void LifeReward::GetReward() {
    if (!m_isInitSuccess) return;
    LifeInfoData& lives = GameDataMgr::S->GetLifeInfoData();
    // Only the sign of the key matters: "Life,1,3" adds 3 lives, while "Life,0,30" takes the other
    // way and passes 30 * 60 = 1800 seconds.
    if (key > 0) lives.AddLife(count);
    else lives.ADDInfiniteTime(count * 60.0);
}

std::string LifeReward::GetRewardName() const {
    if (!m_isInitSuccess) return "";
    return key > 0 ? "生命值" : "无限生命值";
}
std::string LifeReward::GetRewardCount() const {
    return key > 0 ? RewardBase::GetRewardCount() : StringHelper::FormatTime(count * 60);
}
Ref<Sprite> LifeReward::GetSprite() const { return Picture(key > 0 ? "Life_HeartAdd" : "Life_HeartLost"); }

// --- boosters ---

static BoostType BoosterOf(const std::string& key) {
    if (key == "Bottle_s") return BoostType::Item_HorizontalAndVertical;
    if (key == "Bottle_b") return BoostType::Item_BigBomb;
    if (key == "Umbrella") return BoostType::Item_Umbrella;
    if (key == "Hammer") return BoostType::ExplodeArea;
    if (key == "Scissors") return BoostType::CrossClear;
    if (key == "Hand") return BoostType::FreeMove;
    Console::Error("可使用道具读取出错");
    return BoostType::Item_SmallBomb;
}

PropsReward::PropsReward(std::string_view text) : RewardBase(text) {
    count = ReadInt(m_Count, kBadCount);
    // With a bad count the table row stays null, and so the name is empty and there is no picture.
    if (!m_isInitSuccess) return;
    m_BoostType = BoosterOf(m_KeyID);
    m_TDBoostItems = Tovin::TDBoostItemsTable::GetBoostItemByType(m_BoostType);
}

void PropsReward::GetReward() {
    if (m_isInitSuccess) GameDataMgr::S->GetPropsDbData().AddCountFromType(m_BoostType, count);
}
std::string PropsReward::GetRewardName() const { return m_TDBoostItems ? m_TDBoostItems->name : ""; }
Ref<Sprite> PropsReward::GetSprite() const {
    return m_TDBoostItems ? Picture(m_TDBoostItems->icon) : Ref<Sprite>();
}

// --- money ---

CurrencyReward::CurrencyReward(std::string_view text) : RewardBase(text) {
    // No check of m_isInitSuccess is needed later: a count that can't be read is 0, and adding 0
    // coins changes nothing.
    count = ReadInt(m_Count, kBadCount);
}

void CurrencyReward::GetReward() {
    // Any other key, "Diamond" included, leaves the save untouched, although diamonds have a name
    // and a picture below.
    if (m_KeyID == "Coin") GameDataMgr::S->GetPlayerInfoData().AddCoinNum(count);
}

std::string CurrencyReward::GetRewardName() const {
    return m_KeyID == "Coin" ? "金币" : m_KeyID == "Diamond" ? "钻石" : "无此类型";
}

Ref<Sprite> CurrencyReward::GetSprite() const {
    if (m_KeyID == "Coin") return Picture("Currency_Coin");
    if (m_KeyID != "Diamond") return {};
    return Tovin::UIMgrExtend::FindSpriteGlobal("SignItemIconSpritesData", "SignPanel_Diamond");
}

} // namespace Corvanta::Game
