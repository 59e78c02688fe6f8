#pragma once

#include <memory>
#include <string>

#include "framework/core/types.h"

// What the game asks of the folders that stand on it, besides Tovin::ServicesAbove. Their classes install
// themselves at start-up; until then nobody answers.
namespace Corvanta::Game {

struct CashMissionAnswer {
    bool success = false;
    int code = 0; // these two only tell why it failed
    std::string msg;
};

// The outside service that holds the player's cash. Answers come later, or never while it isn't ready.
class ICashRewards {
public:
    using Callback = Tovin::Run<const CashMissionAnswer&>;
    virtual ~ICashRewards() = default;
    virtual void DoMission(const std::string& missionId, Callback callback) = 0;
    virtual void DoVariableMission(const std::string& missionId, double amount, Callback callback) = 0;
};

class ILevelReports {
public:
    virtual ~ILevelReports() = default;
    // That level was passed.
    virtual void UpdateLevelCount(int level) = 0;
};

class GameServices {
public:
    static void Install(std::unique_ptr<ICashRewards> cashRewards);
    static void Install(std::unique_ptr<ILevelReports> levelReports);

    static ICashRewards& CashRewards();
    static ILevelReports& LevelReports();

    // --- their share of the start-up, in this order; without them it is skipped ---
    static inline constinit Tovin::Run<> StartOutsideServices;
    static inline constinit Tovin::Run<> LoadAttribution;  // the loading screen is open
    static inline constinit Tovin::Run<> StartCashRewards; // the save is loaded
    static inline constinit Tovin::Run<> InitAds;          // so are the sheets
    static inline constinit Tovin::Run<> GoOnWithCashRewards;
    static inline constinit Tovin::Run<> StartAds; // by the outside services, which may use the device now
    static inline constinit Tovin::Run<> AddGuide; // to GameMgr
    static inline constinit Tovin::Run<> StartGuide;

    // --- what they know; false or empty without them ---
    static inline constinit Tovin::Delegate<bool()> IsOrganicInstall;
    static inline constinit Tovin::Run<> MarkInstallNonOrganic;
    static inline constinit Tovin::Delegate<bool()> IsCashOutActive;
    static inline constinit Tovin::Delegate<bool()> IsDiamondPaymentActive;
    static inline constinit Tovin::Delegate<bool()> IsAllCashedOut;        // no sum is left to play for
    static inline constinit Tovin::Delegate<std::string()> CurrencySymbol; // of the player's country
    static inline constinit Tovin::Delegate<bool(int guide)> IsGuideFinish;
    static inline constinit Tovin::Delegate<bool(int guide)> IsGuiding; // it is running
};

} // namespace Corvanta::Game
