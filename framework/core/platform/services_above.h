#pragma once

#include <map>
#include <memory>
#include <string>

#include "framework/core/args.h"
#include "framework/core/types.h"

// What the framework asks of the layers that stand on it. They install themselves at start-up; until then no
// ad is ready and events go nowhere.
namespace Tovin {

// What became of an ad, told once it is closed. The reward's id is empty without one.
using AdShowResultDelegate =
    Delegate<void(bool isShowSuccess, bool isRewardSuccess, bool isClickAd, const std::string& rewardID)>;

class IAdService {
public:
    virtual ~IAdService() = default;
    // False for a name that nobody knows.
    virtual bool IsAdReady(const std::string& adInterface) = 0;
    // Whether the placement's time has come again and its first ad interface is ready.
    virtual bool IsPlacementReady(const std::string& placementID) = 0;
    // Also to players who have paid for no ads. An unknown placement is logged and never answers.
    virtual void Show(const std::string& placementID, const std::string& tag,
                      AdShowResultDelegate callBack) = 0;
    // The ad sheets have changed.
    virtual void ReInitAllAdData() {}
};

class IDataAnalysis {
public:
    virtual ~IDataAnalysis() = default;
    virtual void CustomEvent(const std::string& eventID, const std::string& label) = 0;
    // With named values: numbers and texts.
    virtual void CustomEventDic(const std::string&, const std::map<std::string, Arg>&) {}
    // Reaches the attribution service as well.
    virtual void CustomEventWithAppsflyer(const std::string& eventID, const std::string& label) {
        CustomEvent(eventID, label);
    }
    // The services may add to the map.
    virtual void CustomValueEvent(const std::string&, float /*value*/, const std::string& /*label*/,
                                  std::map<std::string, std::string>&) {}
    // The days since the install follow the label; with `max` no more than 30.
    virtual void CustomEventWithDate(const std::string&, const std::string& /*label*/, bool /*max*/) {}
    // The same, but once on each of these days.
    virtual void CustomEventDailySingle(const std::string&, const std::string& /*label*/, bool /*max*/) {}
    virtual void CheckRemoteConfig() {}
    // Once in the life of the install.
    virtual void CustomEventDicLifeCircleSingle(const std::string&,
                                                const std::map<std::string, std::string>&) {}
    // The services know the player by that id from now on.
    virtual void PendraEvt_UserLogin(const std::string& /*userId*/, const std::string& /*type*/) {}
    virtual void PendraEvt_WithdrawSuccess(const std::string& /*withdrawId*/, double /*value*/) {}
    virtual void PendraEvt_WithdrawFail(const std::string& /*withdrawId*/, const std::string& /*type*/,
                                        double /*cash*/, const std::string& /*msg*/) {}
};

class ServicesAbove {
public:
    static void Install(std::unique_ptr<IAdService> ads);
    static void Install(std::unique_ptr<IDataAnalysis> analysis);

    static IAdService& Ads();
    static IDataAnalysis& Analysis();

    // AutoTranslation::ReTranslationAll.
    static inline Run<> ReTranslationAll;
    // The player's country code in lower case, as CountryMgr has it; empty while not known.
    static inline Delegate<std::string()> CountryCodePostfix;
    // The store's page of an application, by its identifier.
    static inline Run<const std::string&> OpenMarketDownloadPage;
    // The store's page of this game, where players rate it.
    static inline Run<> OpenMarketRatePage;
};

} // namespace Tovin
