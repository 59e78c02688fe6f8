/*
 * Plays a remote cash-reward service on top of a local ledger: a request changes the books at
 * once, and its answer goes to the ServiceDesk to be delivered later. Requests that have a
 * receiver pass through Call, which looks up the decision scripted for their name, runs the work
 * and, if the books changed, ties the answer to the outcome of the write. One Session holds the
 * ledger and the chosen strategy, while decisions and country lie beside it. Strategy has to be
 * called before missions and cash-outs, as the strategy id is 0 until then.
 */
#include "outside/cash/cash_service.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "outside/cash/cash_ledger.h"
#include "outside/event_log.h"
#include "outside/service_desk.h"

namespace Outside {
namespace {

constexpr const char* kLevelReward = "10001";

struct Decision {
    CashService::Fate fate;
    int code;
};

// Kept outside the Session, so that scripting a decision or a country doesn't open the books.
std::map<std::string, Decision> s_Decisions; // by call
std::string s_Country = "US";

// What the service knows of one run of the game.
class Session final : public Engine::Component {
public:
    static Session& Current() {
        static Engine::Ref<Session> current;
        if (!current) current = ServiceDesk::Current().Node().Add<Session>();
        return *current;
    }

    CashLedger ledger;
    std::string deviceId = CashService::DefaultDeviceId();
    CashService::EventListener listener;
    std::shared_ptr<CashStrategy> strategy;
    int strategyId = 0;
    CashLedger::Change unheardReward; // the last level's, as long as its answer is still on its way

private:
    // The ledger hears of finished writes here. Answers that wait for IsDecided depend on it.
    void OnFrame() override { ledger.Update(); }
};

CashLedger& Ledger() { return Session::Current().ledger; }

Decision DecisionOn(const std::string& call) {
    // A decision for the call itself goes before the one under "", so one call can be answered
    // while all others are refused.
    for (const std::string& key : {call, std::string()})
        if (const auto found = s_Decisions.find(key); found != s_Decisions.end()) return found->second;
    return {CashService::Fate::Answered, 0};
}

// Does the work at once and answers later, once what it changed is in the file. What the work returns makes
// the result at that moment, so that an answer never tells of balances that are no longer true.
template <class T, class Work> void Call(const char* call, Receiver<T> to, Work work) {
    using enum CashService::Fate;
    const auto refuse = [&](int code, std::string msg) {
        // Copies the code and the text, as the answer may run long after the refusal was caught.
        ServiceDesk::Current().Answer(call, [=] { to->OnFailed(code, msg); });
    };
    const auto [fate, code] = DecisionOn(call);
    // Before the work, so the books stay as they were and the receiver hears nothing.
    if (fate == LostCall) return;
    if (fate == Refused) return refuse(code, "Try again later");
    try {
        // Changes are compared by pointer: if the ledger still hands out the same one after the
        // work, nothing was written and the answer needn't wait for the disk.
        const auto before = Ledger().LastChange();
        // The work runs before Call returns, so it may capture by reference. What it returns runs
        // with the answer and must hold copies.
        const auto makeResult = work();
        const auto change = Ledger().LastChange();
        // After the work: the change stays in the books although nobody is told.
        if (fate == LostAnswer) return;
        if (change == before)
            return ServiceDesk::Current().Answer(call, [=] { to->OnSuccess(makeResult()); });
        // The change is captured, not asked for again, since later calls may have put their own in
        // its place by then.
        const auto answer = [=] {
            if (Ledger().IsKept(change)) to->OnSuccess(makeResult());
            else to->OnFailed(CashService::kOutOfOrder, "The books can't be written");
        };
        ServiceDesk::Current().Answer(call, answer, [=] { return CashLedger::IsDecided(change); });
    } catch (const CashRefusal& refusal) {
        // With a lost answer a refusal is lost too, or the caller would learn that the call had
        // arrived.
        if (fate != LostAnswer) refuse(refusal.code, refusal.msg);
    }
}

// Of what needs no work.
template <class T, class Make> void AnswerWith(const char* call, Receiver<T> to, Make make) {
    Call<T>(call, std::move(to), [make] {
        // So make runs twice, now and again for the answer, and has to bear that. Account does:
        // the first run may open the account, the second finds it.
        make(); // a refusal comes now
        return make;
    });
}

void CompleteMission(const char* call, const std::string& id, double amount, Receiver<OXMissionResult> to) {
    Call<OXMissionResult>(call, std::move(to), [&] {
        Session& session = Session::Current();
        const bool isReward = id == kLevelReward;
        // What the disk refused was never paid.
        const bool isPaid = session.unheardReward && session.unheardReward->value_or(true);
        // Only a level reward can count as repeated. No unheard change means that the last answer
        // arrived, so this is a new reward. One still being written counts as paid, and so does
        // one that was kept. One that the disk refused gives false, and the reward is paid again.
        const double prize = session.ledger.Complete(session.strategyId, id, amount, isReward && isPaid);
        // Only reached if Complete didn't throw, so a refused reward leaves the earlier mark as it
        // was.
        if (isReward) session.unheardReward = session.ledger.LastChange();
        return [=] {
            // Runs only when a success is delivered. If the answer is lost, the mark stays, and
            // the next request for the reward counts as repeated.
            if (isReward) Session::Current().unheardReward = nullptr;
            return OXMissionResult{prize, Ledger().Balances()};
        };
    });
}

template <class T, class Make>
void CashOut(const char* call, const std::string& task, Receiver<T> to, Make make) {
    Call<T>(call, std::move(to), [&] {
        Ledger().CashOut(Session::Current().strategyId, task);
        return make;
    });
}

OXUserInfo Account() { return Ledger().Account(Session::Current().deviceId, s_Country); }

} // namespace

// --- the strategy ---

void CashStrategy::Fetch(Receiver<OXStrategyConfig> to) {
    AnswerWith("Fetch", std::move(to), [] { return Ledger().Offers(Session::Current().strategyId); });
}
void CashStrategy::QueryAssetInfo(Receiver<OXAssetsInfo> to) {
    AnswerWith("QueryAssetInfo", std::move(to), [] { return Ledger().Assets(); });
}

void CashStrategy::DoMission(const std::string& id, Receiver<OXMissionResult> to) {
    CompleteMission("DoMission", id, 0, std::move(to));
}
void CashStrategy::DoVariableMission(const std::string& id, double amount, Receiver<OXMissionResult> to) {
    CompleteMission("DoVariableMission", id, amount, std::move(to));
}
void CashStrategy::DoCustomRulesMission(const std::string& id, const std::string&,
                                        Receiver<OXMissionResult> to) {
    CompleteMission("DoCustomRulesMission", id, 0, std::move(to));
}
void CashStrategy::QueryMissions(const std::vector<std::string>& ids, Receiver<OXMissionProgress> to) {
    AnswerWith("QueryMissions", std::move(to), [ids] { return Ledger().Missions(ids); });
}
void CashStrategy::Transform(const std::string& exchangeId, std::optional<double>,
                             Receiver<OXTransformResult> to) {
    // The return type is spelled out because a body that only throws would give void, which can't
    // be handed to the receiver. Thrown in the first run, the refusal becomes an ordinary failed
    // answer.
    AnswerWith("Transform", std::move(to), [exchangeId]() -> OXTransformResult {
        throw CashRefusal{CashService::kUnknown, "No exchange " + exchangeId};
    });
}

void CashStrategy::Withdraw(const std::string& taskId, const std::string&, const std::string&,
                            const std::string&, Receiver<bool> to) {
    CashOut("Withdraw", taskId, std::move(to), [] { return true; });
}
void CashStrategy::ExtremeWithdraw(const std::string& taskId, Receiver<bool> to) {
    CashOut("ExtremeWithdraw", taskId, std::move(to), [] { return true; });
}
void CashStrategy::GlobalWithdraw(const std::string& taskId, const OXPayeeInfo&,
                                  Receiver<std::vector<OXAssetStock>> to) {
    // Balances are read when the answer is delivered, so they include what other calls changed
    // meanwhile.
    CashOut("GlobalWithdraw", taskId, std::move(to), [] { return Ledger().Balances(); });
}

// --- the service ---

void CashService::SetTestMode(bool) {}
std::string CashService::DefaultDeviceId() { return "this-device"; }
void CashService::SetDeviceId(const std::string& id) { Session::Current().deviceId = id; }
void CashService::Subscribe(EventListener listener) { Session::Current().listener = std::move(listener); }

void CashService::Start(const std::string&, Receiver<bool> to) {
    AnswerWith("Start", std::move(to), [] {
        if (!Outside::Ledger().IsInOrder()) throw CashRefusal{kOutOfOrder, "The books can't be opened"};
        return true;
    });
}

void CashService::SetUserId(const std::string&) {}
void CashService::RegisterVisitor(Receiver<OXUserInfo> to) {
    // If this opens the account, the answer waits until that is in the file.
    AnswerWith("RegisterVisitor", std::move(to), Account);
}
void CashService::GetUserInfo(Receiver<OXUserInfo> to) { AnswerWith("GetUserInfo", std::move(to), Account); }
void CashService::BindAccount(const std::string&, const std::string&, const std::string&,
                              Receiver<OXUserInfo> to) {
    AnswerWith("BindAccount", std::move(to), Account);
}
void CashService::GetUsers(const std::vector<std::string>& ids, Receiver<std::vector<OXUserInfo>> to) {
    AnswerWith("GetUsers", std::move(to), [ids] {
        const OXUserInfo player = Account();
        // The books know one player, so other ids are passed over, and an id given twice still
        // yields one entry.
        return std::ranges::count(ids, player.id) > 0 ? std::vector{player} : std::vector<OXUserInfo>();
    });
}
void CashService::GetRanking(int, int, int, Receiver<std::vector<OXUserInfo>> to) {
    AnswerWith("GetRanking", std::move(to), [] { return std::vector{Account()}; });
}
void CashService::GetUserToken(Receiver<std::string> to) {
    AnswerWith("GetUserToken", std::move(to), [] { return std::string("simulated"); });
}
void CashService::Logout(Receiver<bool> to) {
    AnswerWith("Logout", std::move(to), [] { return true; });
}
void CashService::ReportAppEvent(const std::string& name, const std::string& value) {
    // Goes straight to the log; scripted decisions don't touch it.
    EventLog::Write("cash", name, {{"value", value}});
}

std::shared_ptr<CashStrategy> CashService::Strategy(int id) {
    Session& session = Session::Current();
    // Strategy(3) and then Strategy(5) give the same object, and the id stays 3.
    if (!session.strategy) {
        session.strategy = std::make_shared<CashStrategy>();
        session.strategyId = id;
    }
    return session.strategy;
}

void CashService::QueryPiggyBanks(Receiver<std::vector<OXPiggyBank>> to) {
    AnswerWith("QueryPiggyBanks", std::move(to),
               [] { return Outside::Ledger().PiggyBanks(Session::Current().strategyId); });
}
void CashService::PiggyBankWithdraw(int id, Receiver<bool> to) {
    Call<bool>("PiggyBankWithdraw", std::move(to), [&] {
        Outside::Ledger().EmptyPiggyBank(Session::Current().strategyId, id);
        return [] { return true; };
    });
}
void CashService::SavePrivateData(const std::string& key, const std::string& value, Receiver<bool> to) {
    Call<bool>("SavePrivateData", std::move(to), [&] {
        Outside::Ledger().KeepText(key, value);
        return [] { return true; };
    });
}

// --- the stand-in ---

void CashService::SetCountry(const std::string& code) { s_Country = code; }
void CashService::Decide(const std::string& call, Fate fate, int code) { s_Decisions[call] = {fate, code}; }
void CashService::SetDelay(double seconds) { ServiceDesk::SetDelay(seconds); }
void CashService::Hold(bool isHeld) { ServiceDesk::Hold(isHeld); }
std::vector<std::string> CashService::Held() { return ServiceDesk::Current().Waiting(); }
void CashService::LetGo(size_t index) { ServiceDesk::Current().LetGo(index); }

void CashService::Tell(const std::string& name, const std::string& value,
                       const std::map<std::string, std::string>* texts) {
    // Calls the listener directly, so neither delay nor hold applies. Without a listener nothing
    // happens.
    if (const EventListener& listener = Session::Current().listener) listener(name, value, texts);
}

void CashService::ForgetScript() {
    // The Session is left alone: its books, device id, listener and strategy stay.
    s_Decisions.clear();
    s_Country = "US";
    ServiceDesk::SetDelay(ServiceDesk::kUsualDelay);
    ServiceDesk::Hold(false);
}

// Qualified, as a bare Ledger() would call this very function without end.
CashLedger& CashService::Ledger() { return Outside::Ledger(); }

} // namespace Outside
