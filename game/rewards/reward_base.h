#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/render/texture.h"
#include "framework/core/types.h"
#include "framework/tables/sheets/td_boost_items_table.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

// Not used by the game yet.
enum class RewardItemType { Life, Prop, Currency };

// Something that the player can be given, written as "type,key,count": "Prop,Hammer,2". What can't be read of
// that is logged, and the reward gives nothing.
class RewardBase {
public:
    explicit RewardBase(std::string_view text);
    virtual ~RewardBase() = default;

    const std::string& Type() const { return m_Type; }

    // To the player, now.
    virtual void GetReward() = 0;
    virtual Tovin::Ref<Engine::Sprite> GetSprite() const = 0;
    virtual std::string GetRewardName() const = 0;
    virtual std::string GetRewardCount() const { return std::to_string(count); }

protected:
    // Marks the reward as failed where the text is no number.
    int ReadInt(const std::string& text, const char* complaint);

    std::string m_Type, m_KeyID, m_Count;
    bool m_isInitSuccess = true;
    int count = 0;
};

// Lives, or with a key of 0 and less so many minutes without losing any.
class LifeReward final : public RewardBase {
public:
    explicit LifeReward(std::string_view text);
    void GetReward() override;
    Tovin::Ref<Engine::Sprite> GetSprite() const override;
    std::string GetRewardName() const override;
    std::string GetRewardCount() const override;

private:
    int key = 0;
};

// Boosters, by the names of their pictures.
class PropsReward final : public RewardBase {
public:
    explicit PropsReward(std::string_view text);
    void GetReward() override;
    Tovin::Ref<Engine::Sprite> GetSprite() const override;
    std::string GetRewardName() const override;

private:
    Match3Engine::BoostType m_BoostType = Match3Engine::BoostType::ExtraMoves;
    Tovin::TDBoostItemsTable::RowPtr m_TDBoostItems;
};

// "Coin", or "Diamond", which only the cash-reward service can give.
class CurrencyReward final : public RewardBase {
public:
    explicit CurrencyReward(std::string_view text);
    void GetReward() override;
    Tovin::Ref<Engine::Sprite> GetSprite() const override;
    std::string GetRewardName() const override;
};

} // namespace Corvanta::Game
