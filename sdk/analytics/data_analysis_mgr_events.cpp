/*
 * Turns what the player does into analytics events with fixed ids and fixed value names. Methods
 * with values hand a short list to SendPendraEvt, which refills the shared m_EvtParamDict and
 * passes it to CustomEventDic; events without values go straight to CustomEvent. The same few keys
 * serve many events, so item_id may be a guide, a stage or a withdrawal. Login shares the user id
 * before its event, logout clears it after.
 */
#include "engine/base/enum_name.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/data_analysis_define.h"
#include "outside/event_log.h"
#include "sdk/analytics/data_analysis_mgr.h"

// The events of a fixed form.
namespace Tovin {

using Define = DataAnalysisDefine;
using Evt = PendraEvtDefine;
using Engine::EnumName;

// The result goes out as the text of its enumerator's number, so one with the value 1 is sent as
// "1". Renumbering the enumerators would change what is reported, whereas results sent through
// EnumName hang on their names.
static std::string NumberOf(Evt::CommonResultType result) { return std::to_string(static_cast<int>(result)); }

void DataAnalysisMgr::SendPendraEvt(const char* eventID,
                                    std::initializer_list<EventParams::value_type> params) {
    // The map is reused from call to call, and insert leaves a key alone that is already there.
    // Without clear, a "type" left by the last event would win over the new one. If params names a
    // key twice, the first entry holds.
    m_EvtParamDict.clear();
    m_EvtParamDict.insert(params);
    CustomEventDic(eventID, m_EvtParamDict);
}

// --- the player and the guide ---

void DataAnalysisMgr::PendraEvt_Guide(int guideId, const std::string& type) {
    // The id goes in as an int, which ToValues keeps as a number, unlike the item_id of
    // PendraEvt_LevelUp.
    SendPendraEvt(Define::W_GUIDE, {{"item_id", guideId}, {"type", type}});
}
void DataAnalysisMgr::PendraEvt_CheckIn(int day, const std::string& scene) {
    SendPendraEvt(Define::W_CHECK_IN, {{"item_id", day}, {"source", scene}});
}
void DataAnalysisMgr::PendraEvt_SignUp(const std::string& type, Evt::CommonResultType result,
                                       const std::string& description) {
    SendPendraEvt(Define::W_SIGNUP,
                  {{"type", type}, {"result", NumberOf(result)}, {"description", description}});
}
void DataAnalysisMgr::PendraEvt_UserLogin(const std::string& userId, const std::string& type,
                                          Evt::CommonResultType result, const std::string& des) {
    Outside::EventLog::Hide(userId);
    m_UserId = userId;
    // ShareUserId takes no argument, so m_UserId must be set before it. Both come before the
    // event, so that the login is reported with the new id already shared.
    ShareUserId();
    SendPendraEvt(Define::W_LOG_IN, {{"type", type}, {"description", des}, {"result", NumberOf(result)}});
}
void DataAnalysisMgr::PendraEvt_UserLogout(const std::string& userId) {
    Outside::EventLog::Hide(userId);
    // What is told is the answer of Consent::IdToTell, not the id as it came. The event goes out
    // before m_UserId is cleared, and the empty id is shared last.
    SendPendraEvt(Define::W_LOGOUT, {{"item_id", Consent::IdToTell(userId)}});
    m_UserId.clear();
    ShareUserId();
}

// --- what the player has ---

void DataAnalysisMgr::PendraEvt_CoinAquired(const std::string& type, double value,
                                            const std::string& source) {
    // The value stays a double, which ToValues keeps as a number; the tool events take theirs as
    // ready text.
    SendPendraEvt(Define::W_COIN_ACQUIRED, {{"item_type", type}, {"value", value}, {"source", source}});
}
void DataAnalysisMgr::PendraEvt_CoinUsed(const std::string& type, double value) {
    SendPendraEvt(Define::W_COIN_USED, {{"item_type", type}, {"value", value}});
}
void DataAnalysisMgr::PendraEvt_FirstGetCoin() { CustomEvent(Define::W_FIRST_GET_COINS); }
void DataAnalysisMgr::PendraEvt_ToolAcquire(const std::string& type, const std::string& value,
                                            const std::string& source) {
    SendPendraEvt(Define::W_TOOL_ACQUIRED, {{"item_type", type}, {"value", value}, {"source", source}});
}
void DataAnalysisMgr::PendraEvt_ToolUpdate(const std::string& type, const std::string& value) {
    SendPendraEvt(Define::W_TOOL_UPDATE, {{"item_type", type}, {"value", value}});
}
void DataAnalysisMgr::PendraEvt_ToolUse(const std::string& type, const std::string& value) {
    SendPendraEvt(Define::W_TOOL_USED, {{"item_type", type}, {"value", value}});
}
void DataAnalysisMgr::PendraEvt_ToolSold(const std::string& type, const std::string& value) {
    SendPendraEvt(Define::W_TOOL_SOLD, {{"item_type", type}, {"value", value}});
}

// --- play ---

void DataAnalysisMgr::PendraEvt_LevelUp(int value, const std::string& source) {
    // The level is made a text first: level 12 goes out as "12", even where ToValues would have
    // kept a number.
    SendPendraEvt(Define::W_LEVEL_UP, {{"item_id", std::to_string(value)}, {"source", source}});
}
void DataAnalysisMgr::PendraEvt_FinishGameMatch() { CustomEvent(Define::W_GAME_MATCH); }
void DataAnalysisMgr::PendraEvt_StartPlay(const std::string& stageId) {
    SendPendraEvt(Define::W_START_PLAY, {{"item_id", stageId}});
}
void DataAnalysisMgr::PendraEvt_EndPlay(const std::string& stageId, Evt::GameResultType result, int time) {
    // The stage goes as text, the result by its enumerator's name and the time as an int, in
    // whatever unit the caller counts.
    SendPendraEvt(Define::W_END_PLAY, {{"item_id", stageId}, {"result", EnumName(result)}, {"time", time}});
}
void DataAnalysisMgr::PendraEvt_Task(int taskId, Evt::GameResultType result, const std::string& des) {
    SendPendraEvt(Define::W_TASK,
                  {{"item_id", std::to_string(taskId)}, {"result", EnumName(result)}, {"description", des}});
}

// --- screens ---

void DataAnalysisMgr::PendraEvt_ADRewardSceneShow(const std::string& scene) {
    SendPendraEvt(Define::W_ADSCENE_SHOW, {{"item_id", scene}});
}
void DataAnalysisMgr::PendraEvt_ADRewardRequest(const std::string& clickDesc) {
    SendPendraEvt(Define::w_ADREWARD_CLICK, {{"item_id", clickDesc}});
}
void DataAnalysisMgr::PendraEvt_PageView(const std::string& pageId) {
    // Screens go under "page", the key that PendraEvt_PageItemClick uses too, so views and clicks
    // of one screen can be matched.
    SendPendraEvt(Define::W_PAGE_VIEW, {{"page", pageId}});
}
void DataAnalysisMgr::PendraEvt_PageItemClick(const std::string& pageId, const std::string& description,
                                              Evt::PageClickType clickType, const std::string& target,
                                              const std::string& source) {
    SendPendraEvt(Define::W_PAGE_CLICK, {{"page", pageId},
                                         {"description", description},
                                         {"type", EnumName(clickType)},
                                         {"target", target},
                                         {"source", source}});
}
void DataAnalysisMgr::PendraEvt_OpenShare() { CustomEvent(Define::W_SHARE_OPEN); }
void DataAnalysisMgr::PendraEvt_StartShare() { CustomEvent(Define::W_SHARE_START); }

// --- money ---

void DataAnalysisMgr::PendraEvt_WithdrawSuccess(const std::string& withdrawId, double value) {
    // Unlike the value of the coin events, the sum is made a text here, so ToValues passes it on
    // as text.
    SendPendraEvt(Define::W_WITHDRAW, {{"item_id", withdrawId}, {"value", ToText(value)}});
}
// How much it was isn't told.
void DataAnalysisMgr::PendraEvt_WithdrawFail(const std::string& withdrawId, const std::string& type, double,
                                             const std::string& msg) {
    SendPendraEvt(Define::W_WITHDRAW_FAIL, {{"item_id", withdrawId}, {"type", type}, {"description", msg}});
}
void DataAnalysisMgr::PendraEvt_PurchaseRequest(const std::string& itemId, const std::string& orderId,
                                                const std::string& usdPrice) {
    // All four purchase events share item_id, target and value, so a request can be matched with
    // its outcome by the order id in target. The price is sent as the text given, without being
    // parsed.
    SendPendraEvt(Define::W_PURCHASE_REQUEST,
                  {{"item_id", itemId}, {"target", orderId}, {"value", usdPrice}});
}
void DataAnalysisMgr::PendraEvt_PurchaseSuccess(const std::string& itemId, const std::string& orderId,
                                                const std::string& usdPrice) {
    SendPendraEvt(Define::W_PURCHASE_SUCCESS,
                  {{"item_id", itemId}, {"target", orderId}, {"value", usdPrice}});
}
void DataAnalysisMgr::PendraEvt_PurchaseCancel(const std::string& itemId, const std::string& orderId,
                                               const std::string& usdPrice) {
    SendPendraEvt(Define::W_PURCHASE_CANCEL, {{"item_id", itemId}, {"target", orderId}, {"value", usdPrice}});
}
void DataAnalysisMgr::PendraEvt_PurchaseFailed(const std::string& itemId, const std::string& orderId,
                                               const std::string& usdPrice, const std::string& desc) {
    SendPendraEvt(Define::W_PURCHASE_FAILED,
                  {{"item_id", itemId}, {"target", orderId}, {"value", usdPrice}, {"description", desc}});
}

} // namespace Tovin
