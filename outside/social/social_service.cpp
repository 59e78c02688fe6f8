/*
 * Answers the share, sect and chat calls of a lone player without a server. A request takes its
 * value from SocialScript or from a default-made result, and Grant passes it to the ServiceDesk
 * under the call's name, as a closure that tells the receiver. Only GenShareUrl can be made to
 * fail. Other answers need a change to SocialScript::Current() before the call, because the value
 * is copied when the request is made.
 */
#include "outside/social/social_service.h"

#include "outside/event_log.h"
#include "outside/service_desk.h"

namespace Outside {
namespace {

// Receiver and result are captured by copy, so the closure outlives the caller's variables, and a
// later change of the script doesn't touch an answer already handed over.
template <class T> void Grant(const char* call, Receiver<T> to, T result) {
    ServiceDesk::Current().Answer(call, [=] { to->OnSuccess(result); });
}
const SocialScript& Script() { return SocialScript::Current(); }

// A level that the script doesn't hold gives an empty list, which the caller receives as a
// success.
std::vector<OXApprentice> ApprenticesOf(int level) {
    const auto found = Script().sect.apprentices.find(level);
    return found == Script().sect.apprentices.end() ? std::vector<OXApprentice>() : found->second;
}

} // namespace

// Built at the first call and kept until the program ends: a changed value holds for all later
// calls until it is set back.
SocialScript& SocialScript::Current() {
    static SocialScript current;
    return current;
}

// --- sharing ---

void ShareModule::Start() {}
void ShareModule::GetInstallParams(Receiver<OXTable> to) {
    Grant("GetInstallParams", std::move(to), Script().installParams);
}
void ShareModule::GenShareUrl(const std::string& url, const OXTable& params, Receiver<std::string> to) {
    // Any code but 0 fails the request, a negative one too. The return keeps a successful answer
    // from following the failed one.
    if (Script().shareFailure != 0) {
        return ServiceDesk::Current().Answer(
            "GenShareUrl", [to, code = Script().shareFailure] { to->OnFailed(code, "No links today"); });
    }
    std::string link = url;
    // The link still equals the url only before the first pair, which therefore gets the "?". The
    // map goes by key: "a" with {k: 1, m: 2} becomes "a?k=1&m=2".
    for (const auto& [key, value] : params) link += (link == url ? "?" : "&") + key + "=" + value;
    Grant("GenShareUrl", std::move(to), link);
}
std::string ShareModule::GetQRCodeBytes(const std::string&, int, int) { return {}; }
void ShareModule::Report(const std::string& step) { EventLog::Write("share", step, {}); }

// --- the sect ---

void SectModule::GetSettings(Receiver<OXSectSettings> to) {
    Grant("GetSettings", std::move(to), OXSectSettings());
}
void SectModule::GetInfo(Receiver<OXSectInfo> to) { Grant("GetInfo", std::move(to), Script().sect); }
void SectModule::BindInviter(const std::string&, Receiver<bool> to) {
    Grant("BindInviter", std::move(to), true);
}
void SectModule::GetStatus(Receiver<int> to) { Grant("GetStatus", std::move(to), 0); }
void SectModule::GetApprentices(int level, Receiver<std::vector<OXApprentice>> to) {
    Grant("GetApprentices", std::move(to), ApprenticesOf(level));
}
// Page size and page number are ignored, so whichever page is asked for holds the whole level.
void SectModule::GetApprentices(int level, int, int, Receiver<std::vector<OXApprentice>> to) {
    GetApprentices(level, std::move(to));
}
// Echoes the uid without looking into the script's apprentices, so an unknown one succeeds as
// well.
void SectModule::GetApprentice(const std::string& uid, Receiver<OXApprentice> to) {
    Grant("GetApprentice", std::move(to), OXApprentice{uid});
}
// The action adds nothing up: this call, both contribution getters and Transform answer with the
// same scripted sums.
void SectModule::GenContribution(int, Receiver<OXContribution> to) {
    Grant("GenContribution", std::move(to), Script().contribution);
}
void SectModule::GetContribution(const std::string&, Receiver<OXContribution> to) {
    Grant("GetContribution", std::move(to), Script().contribution);
}
void SectModule::GetAllContribution(Receiver<OXContribution> to) {
    Grant("GetAllContribution", std::move(to), Script().contribution);
}
void SectModule::GetInviteAward(int, Receiver<OXSectAward> to) {
    Grant("GetInviteAward", std::move(to), Script().award);
}
void SectModule::GetInviteAwardList(Receiver<std::vector<OXInviteAward>> to) {
    Grant("GetInviteAwardList", std::move(to), std::vector<OXInviteAward>());
}
void SectModule::GetContributionByDay(int, int, Receiver<OXTable> to) {
    Grant("GetContributionByDay", std::move(to), OXTable());
}
void SectModule::GetRedPackets(Receiver<std::vector<OXRedPacket>> to) {
    Grant("GetRedPackets", std::move(to), std::vector<OXRedPacket>());
}
void SectModule::GetRedPackets(int, int, Receiver<std::vector<OXRedPacket>> to) {
    GetRedPackets(std::move(to));
}
void SectModule::Transform(Receiver<OXContribution> to) {
    Grant("Transform", std::move(to), Script().contribution);
}

// --- the chat ---

void ChatModule::SetInterval(int) {}
void ChatModule::GetGroupInfo(Receiver<OXChatGroup> to) {
    Grant("GetGroupInfo", std::move(to), OXChatGroup());
}
void ChatModule::GetMessages(const std::string&, int, Receiver<std::vector<OXChatMessage>> to) {
    Grant("GetMessages", std::move(to), std::vector<OXChatMessage>());
}
void ChatModule::Post(const std::string&, const OXChatMessage&, Receiver<bool> to) {
    Grant("Post", std::move(to), true);
}

} // namespace Outside
