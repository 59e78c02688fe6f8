#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "framework/core/events/event_ids.h"
#include "framework/tables/td_table.h"

namespace Tovin {

// What a player has to do for a tier.
enum class SmallCashoutTaskKind { sign, star, chest, cash, level, diamond, none };

// A sum of money and its conditions.
struct CashoutTier {
    int id = 0;
    float cash = 0;
    std::string condition;  // "sign|level", each a SmallCashoutTaskKind by name or number
    std::string valueNum;   // the goals in the same order: "3|10"
    std::string withDrawId; // the cash-reward service's task
    int times = 0;          // how often, below 0 without limit; only for diamonds

    std::vector<std::string> ConditionList;
    std::vector<float> ValueNumList;
    std::vector<SmallCashoutTaskKind> smallCashoutTaskKindList;
    std::vector<std::pair<SmallCashoutTaskKind, float>>
        smallCashoutTaskAndValueDict; // in the order of `condition`

    void Reset();
    // Nobody counts the player's stars or chests, so a tier that asks for them could never be reached.
    bool IsRefused() const;
    float GetCashNum() const { return cash; }
    // Nothing for what isn't asked for.
    std::optional<float> GoalOf(SmallCashoutTaskKind kind) const {
        for (const auto& [asked, goal] : smallCashoutTaskAndValueDict)
            if (asked == kind) return goal;
        return {};
    }
};

// The tiers of the player's country. Both sheets may have a variant for it, "cashout_br".
template <class Row, SheetKey kSheet, SDKEventID kReloaded> class CashoutTable : public TDTable<Row, kSheet> {
    using Base = TDTable<Row, kSheet>;

public:
    using typename Base::RowPtr;

    // The sheet to read for the player's country. If the app configuration wants it, a copy from the cloud
    // takes its place later.
    static TDTableMetaData GetCashoutMetaData();
    // Reads the country's sheet and then sends its event. For when the country has become known.
    static void ReLoadTable();

    static RowPtr GetCashItemInfoById(int id) { return Base::Find(id); }
    // -1 when no tier has that task.
    static int GetCashItemIdByWithDrawId(std::string_view withDrawId) {
        const RowPtr row = Base::FindIf([&](const Row& tier) { return tier.withDrawId == withDrawId; });
        return row ? row->id : -1;
    }
    static std::vector<int> GetAllRowIdList() {
        std::vector<int> ids;
        for (const RowPtr& row : Base::dataList()) ids.push_back(row->id);
        return ids;
    }
    // 0 for what isn't there.
    static int GetTaskAllNumById(int id) {
        const RowPtr row = Base::Find(id);
        return row ? static_cast<int>(row->smallCashoutTaskKindList.size()) : 0;
    }
    static float GetTaskGoalNumByIdAndKind(int id, SmallCashoutTaskKind kind) {
        const RowPtr row = Base::Find(id);
        return row ? row->GoalOf(kind).value_or(0) : 0;
    }
};

struct TDCashout : CashoutTier {
    using SameColumnsAs = CashoutTier;
};
using TDCashoutTable = CashoutTable<TDCashout, "cashout", SDKEventID::OnCashoutTableSwitchFinish>;

struct TDDiamondcashout : CashoutTier {
    using SameColumnsAs = CashoutTier;
};
using TDDiamondcashoutTable =
    CashoutTable<TDDiamondcashout, "diamondcashout", SDKEventID::OnDiamondCashoutTableSwitchFinish>;

extern template class CashoutTable<TDCashout, "cashout", SDKEventID::OnCashoutTableSwitchFinish>;
extern template class CashoutTable<TDDiamondcashout, "diamondcashout",
                                   SDKEventID::OnDiamondCashoutTableSwitchFinish>;

} // namespace Tovin
