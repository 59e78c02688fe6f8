/*
 * Passes requests for sharing, the sect and the chat to the outside service and keeps some answers
 * for later reading. Two of the starts are linked: InitROXShare stores the install parameters and
 * sends an event, and InitROXSect uses them, at once or on that event, to bind the player to an
 * inviter. GetSectInfo caches the sect info, and later answers about contributions and awards
 * change the chief's reward in it. Sharing calls are refused until InitROXShare has run; sect and
 * chat calls make no such check. Several lambdas hold this, so the object must outlive their
 * requests and the event registration.
 */
#include "cash/rich_ox_social.h"

#include "cash/ox_event_id.h"
#include "cash/private_texts.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/events/event_system.h"

namespace Tovin {

using Outside::ChatModule;
using Outside::OXTable;
using Outside::SectModule;
using Outside::ShareModule;

// --- sharing ---

bool RichOXSocial::IsShareInited(const char* operation) const {
    if (!roxShareInited) Log::e("ROXShare was not initialised before {0}", operation);
    return roxShareInited;
}

void RichOXSocial::InitROXShare() {
    if (roxShareInited || !SDKConfig::S->richOXConfig.roxShareConfig.enable) return;
    // Set before GetInstallParams below, which would otherwise fail its own IsShareInited check
    // and never ask.
    roxShareInited = true;
    ShareModule::Start();
    GetInstallParams([this](const auto& answer) {
        if (!answer.success) return;
        // Stored before the event goes out, since TryToBindMaster reads it when the event arrives.
        // Only this action fills it; a direct call of GetInstallParams leaves it alone.
        m_RestoreParam = answer.result;
        for (const auto& [key, value] : answer.result)
            Log::e("ox_share:" + key + "/" + MaskedValue(key, value));
        EventSystem::S->Send(OXEventID::OnROXShareRestoreParam);
    });
}

void RichOXSocial::GetInstallParams(Action<OXTable> action) {
    if (IsShareInited("GetInstallParams"))
        ShareModule::GetInstallParams(RichOXCallback<OXTable>::Make("GetInstallParams", {action}));
}
std::optional<std::string> RichOXSocial::GetRestoreParamValue(const std::string& key) const {
    if (!m_RestoreParam || !m_RestoreParam->contains(key)) return {};
    return m_RestoreParam->at(key);
}
void RichOXSocial::GenShareUrl(const std::string& shareUrl, const OXTable& urlParams,
                               Action<std::string> action) {
    if (IsShareInited("GenShareUrl"))
        ShareModule::GenShareUrl(shareUrl, urlParams,
                                 RichOXCallback<std::string>::Make("GenShareUrl", {action}));
}
std::string RichOXSocial::GetQRCodeBytes(const std::string& shareUrl, int width, int height) {
    // Before the start the caller gets an empty string, so check for that before making an image
    // of it.
    return IsShareInited("GetQRCodeBytes") ? ShareModule::GetQRCodeBytes(shareUrl, width, height) : "";
}
void RichOXSocial::ReportBindEvent(bool isOversea) {
    if (IsShareInited("ReportBindEvent"))
        ShareModule::Report(isOversea ? "ReportBindEvent oversea" : "ReportBindEvent");
}
void RichOXSocial::ReportShare(const char* operation) {
    if (IsShareInited(operation)) ShareModule::Report(operation);
}

// --- the sect ---

void RichOXSocial::InitROXSect() {
    if (!SDKConfig::S->richOXConfig.roxSectConfig.enable) return;
    // The two starts may come in either order. If the parameters are here already, their event has
    // been sent and would not be heard any more, so bind now; otherwise wait for it.
    if (m_RestoreParam) TryToBindMaster();
    else
        EventSystem::S->Register(OXEventID::OnROXShareRestoreParam, [this](int, Args) { TryToBindMaster(); });
    GetSectSettings([this](const auto& answer) {
        if (!answer.success) return;
        m_SectSetting = answer.result;
        Log::e("ox_sect_setting_fetched");
    });
    // GetSectInfo caches its own answer, so this action only logs. The settings above are kept by
    // the action instead, and a direct GetSectSettings does not renew them.
    GetSectInfo([](const auto& answer) {
        if (answer.success) Log::e("ox_sect_info_fetched");
    });
}

void RichOXSocial::TryToBindMaster() {
    // A missing uid and an empty one both end here, with no request. With the uid "42" the call
    // becomes BindInviter("42").
    const std::string inviter = GetRestoreParamValue("uid").value_or("");
    if (inviter.empty()) return;
    BindInviter(inviter, [this](const auto& answer) {
        if (!answer.success) return;
        // Its IsShareInited check holds here, because m_RestoreParam is filled only after
        // InitROXShare has set the flag.
        ReportBindEvent(true);
        Log::e("ox_sect bind master success:id " + kMasked);
    });
}

void RichOXSocial::GetSectSettings(Action<Outside::OXSectSettings> action) {
    SectModule::GetSettings(RichOXCallback<Outside::OXSectSettings>::Make("GetSettings", {action}));
}
void RichOXSocial::GetSectInfo(Action<Outside::OXSectInfo> action) {
    // Passed along with the caller's action, so the cache is renewed whoever asks. A failed answer
    // leaves the earlier info in place.
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        m_SectInfo = answer.result;
        EventSystem::S->Send(OXEventID::OnROXSectInfoRefresh);
    };
    SectModule::GetInfo(RichOXCallback<Outside::OXSectInfo>::Make("GetSectInfo", {own, action}));
}
void RichOXSocial::BindInviter(const std::string& inviterUid, Action<bool> action) {
    SectModule::BindInviter(inviterUid, RichOXCallback<bool>::Make("BindInviter", {action}));
}
void RichOXSocial::GetUserSectStatus(Action<int> action) {
    SectModule::GetStatus(RichOXCallback<int>::Make("GetUserSectStatus", {action}));
}

void RichOXSocial::GetApprenticeList(int level, Action<std::vector<Outside::OXApprentice>> action) {
    // level is captured by value because the answer can come after this method has returned.
    const auto own = [this, level](const auto& answer) {
        // Replaces only a level that the cached info already lists. With levels 1 and 2 in the
        // cache, an answer for level 3 is not kept, and GetSectApprenticeList(3) stays empty.
        if (answer.success && m_SectInfo && m_SectInfo->apprentices.contains(level))
            m_SectInfo->apprentices[level] = answer.result;
    };
    SectModule::GetApprentices(level, RichOXCallback<std::vector<Outside::OXApprentice>>::Make(
                                          "GetApprenticeListAll", {own, action}));
}
void RichOXSocial::GetApprenticeList(int level, int pageSize, int currentPage,
                                     Action<std::vector<Outside::OXApprentice>> action) {
    // A page is only part of a level, so it is left out of the cache; storing it would drop the
    // other pages from GetSectApprenticeList.
    SectModule::GetApprentices(
        level, pageSize, currentPage,
        RichOXCallback<std::vector<Outside::OXApprentice>>::Make("GetApprenticeListPage", {action}));
}
void RichOXSocial::GetApprenticeInfo(const std::string& apprenticeId, Action<Outside::OXApprentice> action) {
    SectModule::GetApprentice(apprenticeId,
                              RichOXCallback<Outside::OXApprentice>::Make("GetApprenticeInfo", {action}));
}
// Reads the cache and sends no request. Missing info and an unknown level both give an empty list,
// but only the second is logged.
std::vector<Outside::OXApprentice> RichOXSocial::GetSectApprenticeList(int level) const {
    if (!m_SectInfo) return {};
    const auto found = m_SectInfo->apprentices.find(level);
    if (found != m_SectInfo->apprentices.end()) return found->second;
    Log::e("ox_sect_apprentice level out of range");
    return {};
}

// --- what it earns ---

void RichOXSocial::RefreshSectInfoReward(int contribution) {
    // Without cached info there is no chief to change, so the figure is dropped and no event goes
    // out.
    if (!m_SectInfo) return;
    // Replaces the reward and does not add to it: with 30 in the cache, 45 makes it 45, not 75.
    // Callers must pass the whole new figure, not the gain.
    m_SectInfo->chief.currentReward = contribution;
    EventSystem::S->Send(OXEventID::OnROXSectInfoRefresh);
}

void RichOXSocial::GenContribution(int kind, Action<Outside::OXContribution> action) {
    SectModule::GenContribution(kind,
                                RichOXCallback<Outside::OXContribution>::Make("GenContribution", {action}));
}
void RichOXSocial::GetContribution(const std::string& studentUid, Action<Outside::OXContribution> action) {
    const auto own = [this](const auto& answer) {
        if (answer.success) RefreshSectInfoReward(answer.result.total);
    };
    SectModule::GetContribution(
        studentUid, RichOXCallback<Outside::OXContribution>::Make("GetContribution", {own, action}));
}
void RichOXSocial::GetAllContribution(Action<Outside::OXContribution> action) {
    const auto own = [this](const auto& answer) {
        if (answer.success) RefreshSectInfoReward(answer.result.total);
    };
    SectModule::GetAllContribution(
        RichOXCallback<Outside::OXContribution>::Make("GetAllContribution", {own, action}));
}
void RichOXSocial::GetInviteAward(int count, Action<Outside::OXSectAward> action) {
    const auto own = [this](const auto& answer) {
        if (!answer.success) return;
        // Type 1 leaves the cached info alone and only sends the asset event. Type 0 takes the
        // answer's totalContribution, say 120, as the chief's new reward, which sends the sect
        // event if the info is cached. Other types change nothing here.
        if (answer.result.type == 1) EventSystem::S->Send(OXEventID::OnUserAssetInfoUpdate);
        else if (answer.result.type == 0) RefreshSectInfoReward(answer.result.totalContribution);
    };
    SectModule::GetInviteAward(count,
                               RichOXCallback<Outside::OXSectAward>::Make("GetInviteAward", {own, action}));
}
void RichOXSocial::GetInviteAwardList(Action<std::vector<Outside::OXInviteAward>> action) {
    SectModule::GetInviteAwardList(
        RichOXCallback<std::vector<Outside::OXInviteAward>>::Make("GetInviteAwardList", {action}));
}
void RichOXSocial::GetContributionRecordByDay(int year, int month, Action<OXTable> action) {
    SectModule::GetContributionByDay(year, month,
                                     RichOXCallback<OXTable>::Make("GetContributionRecordByDay", {action}));
}
void RichOXSocial::GetSectRedPacketRecord(Action<std::vector<Outside::OXRedPacket>> action) {
    SectModule::GetRedPackets(
        RichOXCallback<std::vector<Outside::OXRedPacket>>::Make("GetRedPacketRecord", {action}));
}
void RichOXSocial::GetSectRedPacketRecord(int pageSize, int currentPage,
                                          Action<std::vector<Outside::OXRedPacket>> action) {
    SectModule::GetRedPackets(
        pageSize, currentPage,
        RichOXCallback<std::vector<Outside::OXRedPacket>>::Make("GetRedPacketRecordPage", {action}));
}
void RichOXSocial::SectTransform(Action<Outside::OXContribution> action) {
    const auto own = [this](const auto& answer) {
        // Takes current from the answer, where the contribution queries above take total.
        if (answer.success) RefreshSectInfoReward(answer.result.current);
    };
    SectModule::Transform(RichOXCallback<Outside::OXContribution>::Make("Transform", {own, action}));
}

// --- the chat ---

void RichOXSocial::InitROXChat() {
    const ROXChatConfig& config = SDKConfig::S->richOXConfig.roxChatConfig;
    if (!config.enable) return;
    // The interval is all that this start sets: it keeps no flag, and the requests below go out
    // whether or not it has run.
    ChatModule::SetInterval(config.interval);
    Log::e("InitROXChat");
}
void RichOXSocial::GetGroupInfo(Action<Outside::OXChatGroup> action) {
    ChatModule::GetGroupInfo(RichOXCallback<Outside::OXChatGroup>::Make("GetGroupInfo", {action}));
}
void RichOXSocial::GetMessageList(const std::string& groupId, int size,
                                  Action<std::vector<Outside::OXChatMessage>> action) {
    ChatModule::GetMessages(
        groupId, size, RichOXCallback<std::vector<Outside::OXChatMessage>>::Make("GetMessageList", {action}));
}
void RichOXSocial::PostChatMessage(const std::string& groupId, const std::string& nickName,
                                   const std::string& avatar, int type, const std::string& content,
                                   Action<bool> action) {
    // The braces fill the message by position, with content before type, which is not the order of
    // the parameters.
    ChatModule::Post(groupId, {nickName, avatar, content, type},
                     RichOXCallback<bool>::Make("PostChatMessage", {action}));
}

} // namespace Tovin
