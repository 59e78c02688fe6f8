#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "outside/cash/cash_records.h"
#include "outside/result_receiver.h"

namespace Outside {

class CashLedger;

// What can be earned and cashed out in the player's country. There is one in a process, for the id that was
// asked for first.
class CashStrategy {
public:
    void Fetch(Receiver<OXStrategyConfig> to);
    void QueryAssetInfo(Receiver<OXAssetsInfo> to);

    // A mission pays an amount that is fixed, follows from the one given, or from rules of the service's.
    void DoMission(const std::string& id, Receiver<OXMissionResult> to);
    void DoVariableMission(const std::string& id, double amount, Receiver<OXMissionResult> to);
    void DoCustomRulesMission(const std::string& id, const std::string& tid, Receiver<OXMissionResult> to);
    // Without a list: of all.
    void QueryMissions(const std::vector<std::string>& ids, Receiver<OXMissionProgress> to);
    // Turns one asset into another.
    void Transform(const std::string& exchangeId, std::optional<double> amount,
                   Receiver<OXTransformResult> to);

    void Withdraw(const std::string& taskId, const std::string& realName, const std::string& cardId,
                  const std::string& phoneNumber, Receiver<bool> to);
    void ExtremeWithdraw(const std::string& taskId, Receiver<bool> to);
    void GlobalWithdraw(const std::string& taskId, const OXPayeeInfo& payee,
                        Receiver<std::vector<OXAssetStock>> to);
};

// The outside service that holds what players earn, and pays them. Its stand-in is a ledger in the player's
// folder: all amounts are play money, nobody is ever paid, and who would be paid is forgotten at once.
//
// What is asked for takes effect at once and is answered later, when it is safe on the disk. A game that is
// killed in between finds it done whole or not at all; what is answered with a failure was not done.
class CashService {
public:
    static constexpr int kNotEnough = 5411;
    static constexpr int kUsedUp = 5500;
    static constexpr int kDoneToday = 5405;
    static constexpr int kUnknown = 5404;    // nothing has that id
    static constexpr int kOutOfOrder = 5000; // its books: the player is told by Engine::SaveTroubles
    static constexpr int kUnreachable = 5001;

    static void SetTestMode(bool isOn);
    static std::string DefaultDeviceId();
    static void SetDeviceId(const std::string& id);
    // Of its own accord it tells a name, a value and perhaps a map of texts.
    using EventListener = std::function<void(const std::string& name, const std::string& value,
                                             const std::map<std::string, std::string>* texts)>;
    static void Subscribe(EventListener listener);
    static void Start(const std::string& appId, Receiver<bool> to);

    // --- the account, which goes with the device ---
    static void SetUserId(const std::string& id);
    static void RegisterVisitor(Receiver<OXUserInfo> to);
    static void GetUserInfo(Receiver<OXUserInfo> to);
    static void BindAccount(const std::string& type, const std::string& appId, const std::string& token,
                            Receiver<OXUserInfo> to);
    static void GetUsers(const std::vector<std::string>& ids, Receiver<std::vector<OXUserInfo>> to);
    static void GetRanking(int count, int accountType, int rankingType, Receiver<std::vector<OXUserInfo>> to);
    static void GetUserToken(Receiver<std::string> to);
    static void Logout(Receiver<bool> to);
    static void ReportAppEvent(const std::string& name, const std::string& value);

    static std::shared_ptr<CashStrategy> Strategy(int id);
    static void QueryPiggyBanks(Receiver<std::vector<OXPiggyBank>> to);
    static void PiggyBankWithdraw(int id, Receiver<bool> to);
    // Texts of the game's own, kept with the account.
    static void SavePrivateData(const std::string& key, const std::string& value, Receiver<bool> to);

    // --- the stand-in ---

    // Where the player is; two letters.
    static void SetCountry(const std::string& code);

    // What becomes of calls, by the names of the functions above ("GlobalWithdraw"); "" stands for all.
    enum class Fate {
        Answered,
        Refused,    // with the code, and without effect
        LostAnswer, // done, but nobody ever hears of it
        LostCall,   // never arrives
    };
    static void Decide(const std::string& call, Fate fate, int code = kUnreachable);
    // Answers after so many seconds.
    static void SetDelay(double seconds);
    // Answers wait until they are let go one by one, in any order.
    static void Hold(bool isHeld);
    static std::vector<std::string> Held();
    static void LetGo(size_t index = 0);
    static void Tell(const std::string& name, const std::string& value,
                     const std::map<std::string, std::string>* texts = nullptr);
    // As a new install has it, on a friendly day.
    static void ForgetScript();
    // The books of this run; opened on first use.
    static CashLedger& Ledger();
};

} // namespace Outside
