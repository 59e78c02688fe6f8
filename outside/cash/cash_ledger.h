#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/storage/background_write.h"
#include "outside/cash/cash_rates.h"
#include "outside/cash/cash_records.h"

namespace Outside {

// What the ledger answers instead of doing what it was asked for.
struct CashRefusal {
    int code;
    std::string msg;
};

// The books of one player's play money, in the file "cash_service.json" beside the player's others. Whatever
// it is asked for is done whole or not at all: then it throws CashRefusal.
//
// What was changed counts for the next call at once, but it is in the file only a little later, as the game
// doesn't wait for the disk. Nobody may be told of it before:
//     ledger.CashOut(strategy, task);
//     const auto change = ledger.LastChange();
//     ... if (ledger.IsDecided(change)) Tell(ledger.IsKept(change));
// Should the disk refuse it, it is undone, together with all that came after it. What the ledger tells of
// itself is what the file holds.
//
// Amounts are kept as whole ten-thousandths, so that they add up.
class CashLedger {
public:
    static std::string File();

    // Without a file it begins anew. One that is there but out of reach is left alone; then every change is
    // refused.
    CashLedger();
    bool IsInOrder() const { return m_IsInOrder; }

    // Whether a change is in the file; nothing as long as it is on its way.
    using Change = std::shared_ptr<const std::optional<bool>>;
    // Already kept where nothing was ever changed.
    Change LastChange() const { return m_LastChange; }
    static bool IsDecided(const Change& change) { return change->has_value(); }
    // Waits until that is decided.
    bool IsKept(const Change& change);
    // In each frame: hears what became of changes.
    void Update() { m_Writing.TellOfEnds(); }

    // --- the account ---

    // Opens one where there is none.
    OXUserInfo Account(const std::string& deviceId, const std::string& country);
    void LinkWallet(const std::string& kind);
    void KeepText(const std::string& key, const std::string& value);

    // --- what there is ---

    OXStrategyConfig Offers(int strategy) const;
    std::vector<OXAssetStock> Balances() const;
    OXAssetsInfo Assets() const;
    std::vector<OXPiggyBank> PiggyBanks(int strategy) const;
    OXMissionProgress Missions(const std::vector<std::string>& ids) const;

    // --- what changes it ---

    // Returns what it paid, or the rate that was asked for. A mission that rewards a won level or doubles
    // that reward pays once, however often it is asked: `isRepeated` says that the last answer never arrived.
    double Complete(int strategy, const std::string& mission, double amount, bool isRepeated);
    void CashOut(int strategy, const std::string& task);
    void EmptyPiggyBank(int strategy, int id);

private:
    using Units = int64_t;

    struct Books {
        std::string userId;
        std::vector<std::string> wallets;
        std::map<std::string, Units> assets;
        std::vector<std::string> cashOuts; // by task, the first one first
        std::map<std::string, int> missionsDone;
        std::map<std::string, std::string> texts;

        int passedLevel = 0;
        int paidLevel = 0;
        Units levelReward = 0; // the last one
        bool isRewardDoubled = false;
        int64_t signInDay = 0; // since 1970, in UTC; so is the next one
        int64_t piggyDay = 0;  // of the first coin in it, and then of the last time it was emptied
        Units piggy = 0;

        template <class V> void Fields(V& v) {
            v("userId", userId);
            v("wallets", wallets);
            v("assets", assets);
            v("cashOuts", cashOuts);
            v("missionsDone", missionsDone);
            v("texts", texts);
            v("passedLevel", passedLevel);
            v("paidLevel", paidLevel);
            v("levelReward", levelReward);
            v("isRewardDoubled", isRewardDoubled);
            v("signInDay", signInDay);
            v("piggyDay", piggyDay);
            v("piggy", piggy);
        }
    };

    bool Read(const std::string& file, bool* isUnreadable);
    template <class Work> auto InOneStep(Work work);
    void Write();
    static Change Decided() { return std::make_shared<const std::optional<bool>>(true); }
    const CashRate& RateOf(int strategy) const;
    Units Pay(const char* asset, Units amount);
    Units PayLevels(const CashRate& rate, bool isRepeated);
    Units DoubleReward(Units wanted);
    Units SignIn(); // once a day, by the rule of piggy banks
    // With all levels before it that nobody reported: the game may have ended first, or the disk refused
    // them.
    void PassLevel(int level);
    static OXPiggyBank PiggyBank(const Books& books, int id);
    void FillPiggyBank(Units diamonds);
    static Units ToUnits(double amount);

    Books m_Books; // with all that was asked for
    Books m_Kept;  // as they are in the file
    CashRates m_Rates;
    bool m_IsInOrder = true;
    Change m_LastChange = Decided();
    Engine::BackgroundWrite m_Writing; // last: what it still writes uses the others
};

} // namespace Outside
