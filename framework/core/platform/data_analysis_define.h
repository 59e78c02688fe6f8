/*
 * Gathers the texts by which events and their values are named, so that callers needn't spell them
 * out. They are compile-time constants of a class that needs no object. Beside them are declared
 * two lists of ad networks, a way from one list's numbering to the other's and a table of earning
 * ratios. RevenueKey is the one function with a body here: it picks the key of a value event from
 * that event's name.
 */
#pragma once

#include <string>
#include <vector>

namespace Tovin {

// What the outside services know events and their values by. None of these may change: the services compare
// players over years.
class DataAnalysisDefine {
public:
    // --- levels and panels ---
    static constexpr const char* EVENTID_STARTLEVEL = "Event_StartLevel";
    // A constexpr static member is inline, so these texts need no definition in a source file.
    // They point to literals that last for the whole run and can be kept without a copy.
    static constexpr const char* EVENTID_OVERLEVEL = "Event_OverLevel";
    static constexpr const char* EVENTID_DYING = "Event_Dying";
    static constexpr const char* EVENTID_REVIVE = "Event_ReviveLevel";
    // Levels have two families of names. "Event_StartLevel" and "Level_Begin" are different texts
    // to a service, so one can't take the place of the other.
    static constexpr const char* LEVELID_BEGIN = "Level_Begin";
    static constexpr const char* LEVELID_OVER = "Level_Over";
    static constexpr const char* LEVELID_SCORE = "Level_Score";
    // Constant and text part ways here and at W_PAGE_CLICK. Whoever looks for the data must go by
    // the text: "Level_Challenge" and "w_click".
    static constexpr const char* CHALLENGE_LEVENT = "Level_Challenge";
    static constexpr const char* PANEL_EVENT = "PanelEvent";
    static constexpr const char* SINGLE_PANEL_EVENT = "SinglePanelEvent";
    static constexpr const char* W_PAGE_VIEW = "w_page_view";
    static constexpr const char* W_PAGE_CLICK = "w_click";

    // --- sharing, the store and purchases ---
    static constexpr const char* SHARE_POSTCARD = "Share2Social";
    static constexpr const char* CROSS_EXT = "CrossExt";
    static constexpr const char* OPEN_MARKET = "OpenMarketRatePage";
    // Purchases are named in several ways side by side: "PurchaseRequest" here,
    // "w_purchase_request" in the events of a fixed form, and "PURCHASE" among the standard names.
    // Choose by the family, since the texts don't match.
    static constexpr const char* PURCHASE_REQUEST = "PurchaseRequest";
    static constexpr const char* PURCHASE_FAILED = "PurchaseFailed";
    static constexpr const char* PURCHASE_SUCCESS = "PurchaseSuccess";
    static constexpr const char* PURCHASE_CANCEL = "PurchaseCancel";
    // The text doesn't begin with "Purchase" as the four above do, so a filter on that beginning
    // misses it.
    static constexpr const char* PURCHASE_PRODUCT_FAILED = "ProductRequestFailed";

    // --- ads ---
    static constexpr const char* REWARD_VIDEO_STATE = "RewardVideoState";
    static constexpr const char* REWARD_VIDEO_IPU = "IPU_RewardVideo";
    static constexpr const char* IMPRESSION_VIDEO = "Impression_Video";
    static constexpr const char* INTERSTITIAL_STATE = "InterstitialState";
    static constexpr const char* INTERSTITIAL_IPU = "IPU_Interstitial";
    // The text is cut short to "Impression_Inter", while video and mixed view are written out.
    // Completing the word would start a new event.
    static constexpr const char* IMPRESSION_INTERSTITIAL = "Impression_Inter";
    static constexpr const char* MIXVIEW_STATE = "MixViewState";
    // The text is "IPU_MixView", without the "Video" that the constant has.
    static constexpr const char* MIXVIEW_VIDEO_IPU = "IPU_MixView";
    static constexpr const char* IMPRESSION_MIXVIEW = "Impression_MixView";
    static constexpr const char* AD_DISPLAY = "ShowAD";
    static constexpr const char* AD_IN_CD = "c_ads_in_cd";
    // RevenueKey compares with this text, so it decides not only what the event is called but also
    // which event's value goes under "af_revenue".
    static constexpr const char* W_AD_IMP = "w_ad_imp";
    static constexpr const char* TT_AD_SHOW = "ad_show";
    static constexpr const char* TT_AD_CLICK = "ad_button_click";
    static constexpr const char* TT_AD_POSITION = "ad_position";
    static constexpr const char* TT_IS_AD_SUCCESS = "is_success";
    static constexpr const char* TT_AD_VIEW = "ad_view";
    static constexpr const char* TT_AD_COMPLETE = "is_completed";

    // --- starts and returns; the first four are followed by a number ---
    static constexpr const char* LOGIN_COUNT_INDAY = "Login_Count_InDay";
    // These are pointers, so a number can't be added with a plain +: LOGIN_COUNT_INDAY + 2 would
    // point at "gin_Count_InDay". Make a std::string of the constant first, then append the
    // digits.
    static constexpr const char* LOGIN_OUTDAY = "Login_Count_OutDay";
    static constexpr const char* LOGIN_DAILY_COUNT = "Login_Daily_Count";
    static constexpr const char* LOGIN_DAILY_TIMES = "Login_Daily_Times";
    // Easily confused with HAS_RETENTION, whose text is "retention_flag_day1".
    static constexpr const char* DAY1_RETENTION = "day1_retention";
    static constexpr const char* W_RETENTION = "w_retention";
    // Where the install's first moments are stored.
    static constexpr const char* FIRST_INSTALL_TIMESTAMP = "game_first_install_timestamp_2021";
    // The digits at the end are part of the key. Under another key, what existing installs have
    // stored under this one would no longer be found.
    static constexpr const char* FIRST_INSTALL_TIME = "game_first_install_time_9999";
    static constexpr const char* HAS_RETENTION = "retention_flag_day1";

    // --- how valuable a player is ---
    static constexpr const char* AdLTV_OneDay_Top10Percent = "AdLTV_OneDay_Top10Percent";
    // From the AdLTV names down to c_end_play_ox, constant and text agree letter for letter, mixed
    // case included. The text is still written out by itself, so renaming a constant doesn't
    // change what it stands for.
    static constexpr const char* AdLTV_OneDay_Top20Percent = "AdLTV_OneDay_Top20Percent";
    static constexpr const char* AdLTV_OneDay_Top30Percent = "AdLTV_OneDay_Top30Percent";
    static constexpr const char* AdLTV_OneDay_Top40Percent = "AdLTV_OneDay_Top40Percent";
    static constexpr const char* AdLTV_OneDay_Top50Percent = "AdLTV_OneDay_Top50Percent";
    static constexpr const char* FirstDay_LevelEvents_ThirtyPercent = "FirstDay_LevelEvents_ThirtyPercent";
    static constexpr const char* FirstDay_LevelEvents_FortyPercent = "FirstDay_LevelEvents_FortyPercent";
    // Comes after forty, so the lines don't run in rising order: 30, 40, 35. The RewardVideo names
    // below do the same.
    static constexpr const char* FirstDay_LevelEvents_ThirtyFivePercent =
        "FirstDay_LevelEvents_ThirtyFivePercent";
    static constexpr const char* FirstDay_RewardVideo_ThirtyPercent = "FirstDay_RewardVideo_ThirtyPercent";
    static constexpr const char* FirstDay_RewardVideo_FortyPercent = "FirstDay_RewardVideo_FortyPercent";
    static constexpr const char* FirstDay_RewardVideo_ThirtyFivePercent =
        "FirstDay_RewardVideo_ThirtyFivePercent";
    static constexpr const char* FirstDay_withdraw_success = "FirstDay_withdraw_success";
    static constexpr const char* Daily_withdraw_success = "Daily_withdraw_success";
    static constexpr const char* af_purchase = "af_purchase";
    static constexpr const char* af_app_opened = "af_app_opened";
    static constexpr const char* Pass_Level_10 = "Pass_Level_10";
    static constexpr const char* Pass_Level_15 = "Pass_Level_15";
    static constexpr const char* c_end_play_ox = "c_end_play_ox";
    // The key of a value rather than the name of an event; RevenueKey hands it out.
    static constexpr const char* AF_SDK_VALUE = "af_revenue";
    static constexpr const char* AF_WATCH_AD = "af_watch_ad";
    // What a value event calls its value.
    static const char* RevenueKey(const std::string& eventID) {
        // With a std::string on the left this compares letters, not addresses, and case counts.
        // "w_ad_imp" gives "af_revenue", while "w_purchase_success" or "W_AD_IMP" gives "revenue".
        // Both results are literals, so the caller has nothing to free.
        return eventID == W_AD_IMP ? AF_SDK_VALUE : "revenue";
    }

    // --- events of a fixed form ---
    static constexpr const char* W_GUIDE = "w_guide";
    static constexpr const char* W_CHECK_IN = "w_check_in";
    static constexpr const char* W_SIGNUP = "w_sign_up";
    static constexpr const char* W_COIN_ACQUIRED = "w_coin_acquired";
    static constexpr const char* W_COIN_USED = "w_coin_used";
    static constexpr const char* W_LEVEL_UP = "w_level_up";
    static constexpr const char* W_TOOL_ACQUIRED = "w_tool_acquired";
    static constexpr const char* W_TOOL_UPDATE = "w_tool_update";
    static constexpr const char* W_TOOL_USED = "w_tool_used";
    static constexpr const char* W_TOOL_SOLD = "w_tool_sold";
    static constexpr const char* W_GAME_MATCH = "w_game_match";
    static constexpr const char* W_START_PLAY = "w_start_play";
    static constexpr const char* W_END_PLAY = "w_end_play";
    static constexpr const char* W_TASK = "w_task";
    static constexpr const char* W_ADSCENE_SHOW = "w_adscene_show";
    // The only constant of this group that begins with a small letter.
    static constexpr const char* w_ADREWARD_CLICK = "w_adreward_click";
    // The words change places in the texts of both sharing events: W_SHARE_START is
    // "w_start_share" and W_SHARE_OPEN is "w_open_share".
    static constexpr const char* W_SHARE_START = "w_start_share";
    static constexpr const char* W_SHARE_OPEN = "w_open_share";
    static constexpr const char* W_WITHDRAW = "w_withdraw";
    static constexpr const char* W_WITHDRAW_FAIL = "w_withdraw_fail";
    static constexpr const char* W_PURCHASE_REQUEST = "w_purchase_request";
    static constexpr const char* W_PURCHASE_FAILED = "w_purchase_failed";
    static constexpr const char* W_PURCHASE_SUCCESS = "w_purchase_success";
    static constexpr const char* W_PURCHASE_CANCEL = "w_purchase_cancel";
    static constexpr const char* W_LOG_IN = "w_log_in";
    static constexpr const char* W_LOGOUT = "w_log_out";
    // The only text of this group without "w_" in front, so a filter on that prefix leaves it out.
    static constexpr const char* W_FIRST_GET_COINS = "first_get_coin";
    static constexpr const char* W_RATE_STAR = "w_rate_star";
    static constexpr const char* W_OPEN_MARKET = "w_open_market_rate_page";
    // Followed by 1 to 11.
    static constexpr const char* W_KEY_BEHAVIOR = "w_key_behavior";

    // --- standard names that the services suggest ---
    static constexpr const char* START_APP = "START_APP";
    // Plain words in capitals are also common names for macros. A header that defines one of them,
    // such as SEARCH or SHARE, ahead of this class would break its declaration.
    static constexpr const char* PAGE_VIEW = "PAGE_VIEW";
    static constexpr const char* REGISTER = "REGISTER";
    static constexpr const char* VIEW_CONTENT = "VIEW_CONTENT";
    static constexpr const char* CONSULT = "CONSULT";
    static constexpr const char* ADD_TO_CART = "ADD_TO_CART";
    static constexpr const char* PURCHASE = "PURCHASE";
    static constexpr const char* SEARCH = "SEARCH";
    static constexpr const char* ADD_TO_WISHLIST = "ADD_TO_WISHLIST";
    static constexpr const char* INITIATE_CHECKOUT = "INITIATE_CHECKOUT";
    static constexpr const char* COMPLETE_ORDER = "COMPLETE_ORDER";
    static constexpr const char* DOWNLOAD_APP = "DOWNLOAD_APP";
    static constexpr const char* RATE = "RATE";
    static constexpr const char* RESERVATION = "RESERVATION";
    static constexpr const char* SHARE = "SHARE";
    static constexpr const char* APPLY = "APPLY";
    static constexpr const char* CLAIM_OFFER = "CLAIM_OFFER";
    static constexpr const char* NAVIGATE = "NAVIGATE";
    static constexpr const char* PRODUCT_RECOMMEND = "PRODUCT_RECOMMEND";

    // --- ad networks ---
    // Under the numbers by which analytics know them, and by which the ad service does.
    static const std::vector<std::string> PLATFORMLIST;
    // A number from one list means nothing in the other until it has gone through the function
    // below. Vectors are filled at start-up, so the initialisers of static objects in other source
    // files can't count on either list.
    static const std::vector<std::string> WesdkPlatformList;
    // From the second to the first; that of "unknown" for one that isn't in it.
    static int GetPlatformIndexByWesdkIndex(int index);

    // How much ads earn among speakers of some languages, measured by the best. Some stand in several places.
    static const std::vector<std::pair<float, std::vector<std::string>>> countryRatioDic;
};

} // namespace Tovin
