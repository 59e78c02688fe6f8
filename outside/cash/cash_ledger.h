#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "outside/cash/cash_rates.h"
#include "outside/cash/cash_records.h"

namespace Outside {

// What the ledger answers instead of doing what it was asked for.
struct CashRefusal {
    int code;
    std::string msg;
};

// The books of one player's play money, in the file "cash_service.json" beside the player's others. Whatever
// it is asked for is done whole and in the file before the call returns, or not at all: then it throws
// CashRefusal.
//
// Amounts are kept as whole ten-thousandths, so that they add up.
class CashLedger {
public:
    static std::string File();

    // Without a file it begins anew. One that is there but can't be read is left alone; then every change is
    // refused.
    CashLedger();
    bool IsInOrder() const { return m_IsInOrder; }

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

    template <class Change> auto InOneStep(Change change);
    const CashRate& RateOf(int strategy) const;
    Units Pay(const char* asset, Units amount);
    Units PayLevels(const CashRate& rate, bool isRepeated);
    Units DoubleReward(Units wanted);
    Units SignIn();
    void PassLevel(int level);
    void FillPiggyBank(Units diamonds);
    static Units ToUnits(double amount);

    Books m_Books;
    CashRates m_Rates;
    bool m_IsInOrder = true;
};

} // namespace Outside
