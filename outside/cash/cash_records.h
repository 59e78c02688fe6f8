#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// What the cash-reward service tells of the player and of itself.
namespace Outside {

struct OXUserInfo {
    std::string id;
    std::string deviceId;
    std::string countryCode; // two letters
    int ipType = 0;
    std::vector<std::string> walletList; // the kinds of wallets that the player has linked: "ps"
};

// What there is to earn and to cash out in a group of countries.
struct OXStrategyAsset {
    std::string assetName;   // "cash", "diamond", "starcash", "sign", "金币"
    double exchangeRate = 1; // how many of it are one unit of money
};
struct OXMissionTask {
    std::string id;
};
struct OXWithdrawTask {
    std::string id;
    double rewardAmount = 0; // in money
};
struct OXStrategyConfig {
    std::vector<OXStrategyAsset> strategyAssetList;
    std::vector<OXMissionTask> missionTaskList;
    std::vector<OXWithdrawTask> withdrawTaskList;
};

struct OXAssetStock {
    std::string assetName;
    double assetAmount = 0;
};
struct OXWithdrawRecord {
    std::string withdrawTaskId;
};
// What the player has, and every cash-out there was.
struct OXAssetsInfo {
    std::string uid;
    std::vector<OXAssetStock> assetStockList;
    std::vector<OXWithdrawRecord> records;
};

struct OXMissionResult {
    double prizeDelta = 0;               // granted by this call; for some missions a rate
    std::vector<OXAssetStock> assetList; // all that the player has now
};
struct OXTransformResult {
    std::vector<OXAssetStock> assetList;
};
struct OXMissionProgress {
    std::map<std::string, int> timesDone; // by mission
};

struct OXPiggyBank {
    int piggyBankId = 0;
    double prizeAmount = 0;
    int64_t updateTimeMS = 0; // since 1970 in UTC; 0 for one that nothing was ever put in

    // Once a day: the service goes by this, and so does who shows it. A day still to come is another one too,
    // as the clock was ahead then.
    bool CanBeEmptied() const;
    // Whether the player's calendar then showed another day than UTC does now.
    static bool IsAnotherDay(int64_t timeMS);
};

// Where a cash-out would go.
struct OXPayeeInfo {
    std::string payeeAccount, walletChannel, payeeName, payRemark;
};

} // namespace Outside
