#pragma once

#include "engine/base/enum_name.h"

namespace Tovin {

// What RichOXMgr tells on the event bus. Arguments are noted where there are any.
enum class OXEventID {
    None = 60000,
    OnRichOXReady, // once, when the player's balances are first known
    OnRichOXH5Inited,
    OnUserInfoRefresh,
    OnNormalStrategyFetched,
    OnUserAssetInfoUpdate, // new balances
    OnWithdrawSuccess,     // string: the cash-out task
    OnROXShareRestoreParam,
    OnROXSectInfoRefresh,
    OnPiggyBankRefresh,          // a new list of piggy banks
    OnPiggyBankDraw,             // one was emptied; balances and list follow
    OnCustomRuleMissionComplete, // double: what it granted
    OnMissionComplete,           // RichOXCallback<OXMissionResult>::Respond
};
constexpr Engine::EnumRange RangeOf(OXEventID*) { return {60000, 60012}; }

} // namespace Tovin
