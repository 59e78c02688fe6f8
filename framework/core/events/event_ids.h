#pragma once

#include "engine/base/enum_name.h"

namespace Tovin {

// Event keys share one space of integers: the game has 0 to 99, the match-3 engine 5000 to 5052, the
// cash-reward facade 60000 to 60012, and the framework the two ranges here. Arguments are noted where there
// are any.

enum class EngineEventID {
    EngineEventIDMin = 1000000,
    OnPanelUpdate,                 // the open panels were sorted anew
    OnGuideIdChange,               // int: the guide that became active
    OnApplicationFocusChange,      // bool: has focus
    OnApplicationPauseChange,      // bool: is paused
    OnAfterApplicationPauseChange, // bool; once all listeners of the one above have run
    OnAfterApplicationFocusChange, // bool; likewise
    OnApplicationQuit,
    BackKeyDown, // KeyCodeEventInfo*: to be marked by whoever handles the press
    OnShare2Social,
    OnAchievementComplate,
    OnAchievementFinish,
    OnDateUpdate, // the calendar day changed
    OnSignStateChange,
    OnShareCaptureBegin,
    OnShareCaptureEnd,
    OnLanguageChange,
    OnLanguageTableSwitchFinish, // the texts of the new language are in
    OnNeedShowBanner,
    OnNeedHideBanner,
    OnWorldHandBeClick,
    OnWebSocketOpen,       // int: connection count
    OnWebsocketBinaryRecv, // the packet's body
    OnWebsocketStringMsg,  // the text
    OnWebsocketError,
    OnRewardAdsSuccess,
};
constexpr Engine::EnumRange RangeOf(EngineEventID*) { return {1000000, 1000025}; }

enum class SDKEventID {
    SDKEventIDMin = 2000000,
    OnNoAdModeChange,
    OnFBRefreshPlayerInfoEvent,
    OnFBLoginEvent,
    OnFBLogoutEvent,
    OnFBRefreshSelfScoreEvent,
    OnFBRefreshRankScoreEvent,
    OnFBRefreshFriendEvent,
    OnFBPostScoreEvent,
    OnFBRetrievePhoto,
    OnShareImageFinish,
    OnPurchaseInitSuccess,
    OnPurchaseInitFailed,
    OnPurchaseSuccess,
    OnPurchaseValidated,
    OnPurchaseValidateTimeout,
    OnPurchaseProgressing,
    OnSubscriptionLoaded,
    OnPurchaseFailed,
    OnFBRequestFinsh,
    OnAppWallClosed,
    OnInstanceIDGet,
    OnCountryCodeGet,
    OnCashoutTableSwitchFinish,
    OnStrategyTableSwitchFinish,
    OnSDKConfSuccFetched,
    OnSDKConfFailFetched,
    OnLibraABAllFetch,
    OnMixViewViewClicked,
    OnMixViewViewShowed,
    OnPemissionCallBack, // the permission answer is in and the outside services run
    OnWithDrawTaskSuccess,
    OnWithDrawTaskfail,
    OnGetRichoxUid,
    OnAdECPM,   // float: what a shown ad earned
    OnAdECPM_R, // the same for a completed rewarded video
    OnAFStatusFetched,
    OnFirebaseRemoteFinish,
    OnDiamondCashoutTableSwitchFinish,
    OnIsControlChanged,
    UpdateCashoutBtnShow,
    OnGotoWithdraw,
    OnUpdatePiggyBankShow,
    OnDiamondActiveStateChange,
    OnReceiveROXShareEvent,
    OnRefreshRichoxData,
};
constexpr Engine::EnumRange RangeOf(SDKEventID*) { return {2000000, 2000045}; }

} // namespace Tovin
