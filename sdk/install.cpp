/*
 * Plugs the singletons of this folder into two registries, ServicesAbove and GameServices, so that
 * their callers needn't include anything from here. Two adapter objects forward level reports and
 * analytics events; a set of function slots covers the store pages, the start of the outside
 * services and attribution. All of it is filled in during static initialization, while the
 * singletons are looked up later, at each call.
 */
#include "framework/core/platform/services_above.h"
#include "game/game_services.h"
#include "sdk/analytics/apps_flyer_instance.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/gg_mgr.h"
#include "sdk/sdk_mgr.h"
#include "sdk/social/social_mgr.h"

// This folder's share of the start-up.
namespace Corvanta::Game {
namespace {

using Tovin::AppsFlyerInstance;
using Tovin::DataAnalysisMgr;

// These two may also be told something by objects that say goodbye when the game ends. Then nobody listens
// any more.
class LevelReports final : public ILevelReports {
    void UpdateLevelCount(int level) override {
        // One Ref is taken, tested and used, so the test and the call concern the same object.
        if (const Tovin::Ref<Tovin::GgMgr> mgr = Tovin::GgMgr::S) mgr->UpdateLevelCount(level);
    }
};

class Analysis final : public Tovin::IDataAnalysis {
    // Runs the call on the hub, or drops it silently when there is none. It finishes before Tell
    // returns, so the lambdas below may capture their arguments by reference; a call kept for
    // later would need copies.
    template <class Call> static void Tell(Call call) {
        if (const Tovin::Ref<DataAnalysisMgr> hub = DataAnalysisMgr::S) call(*hub);
    }

    void CustomEvent(const std::string& eventID, const std::string& label) override {
        Tell([&](auto& hub) { hub.CustomEvent(eventID, Tovin::LabelOf(label)); });
    }
    void CustomEventDic(const std::string& eventID, const Tovin::EventParams& dic) override {
        Tell([&](auto& hub) { hub.CustomEventDic(eventID, dic); });
    }
    void CustomEventWithAppsflyer(const std::string& eventID, const std::string& label) override {
        Tell([&](auto& hub) { hub.CustomEventWithAppsflyer(eventID, Tovin::LabelOf(label)); });
    }
    void CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                          Tovin::EventTexts& dic) override {
        Tell([&](auto& hub) { hub.CustomValueEvent(eventID, value, label, dic); });
    }
    void CustomEventWithDate(const std::string& eventID, const std::string& label, bool max) override {
        Tell([&](auto& hub) { hub.CustomEventWithDate(eventID, label, max); });
    }
    void CustomEventDailySingle(const std::string& eventID, const std::string& label, bool max) override {
        Tell([&](auto& hub) { hub.CustomEventDailySingle(eventID, label, max); });
    }
    void CheckRemoteConfig() override {
        Tell([](auto& hub) { hub.CheckRemoteConfig(); });
    }
    void CustomEventDicLifeCircleSingle(const std::string& eventID, const Tovin::EventTexts& dic) override {
        Tell([&](auto& hub) { hub.CustomEventDicLifeCircleSingle(eventID, dic); });
    }
    void PendraEvt_UserLogin(const std::string& userId, const std::string& type) override {
        Tell([&](auto& hub) {
            // The interface carries no result, so a login told here counts as a success with an
            // empty message; report one only after it succeeded.
            hub.PendraEvt_UserLogin(userId, type, Tovin::PendraEvtDefine::CommonResultType::Success, "");
        });
    }
    void PendraEvt_WithdrawSuccess(const std::string& withdrawId, double value) override {
        Tell([&](auto& hub) { hub.PendraEvt_WithdrawSuccess(withdrawId, value); });
    }
    void PendraEvt_WithdrawFail(const std::string& withdrawId, const std::string& type, double cash,
                                const std::string& msg) override {
        Tell([&](auto& hub) { hub.PendraEvt_WithdrawFail(withdrawId, type, cash, msg); });
    }
};

// The constant exists for its initializer's sake. The order of static initialization between
// source files isn't fixed, so the body just stores objects and functions; a singleton reached
// directly here could run before what it relies on is set up.
const bool installed = [] {
    Tovin::ServicesAbove::Install(std::make_unique<Analysis>());
    Tovin::ServicesAbove::OpenMarketRatePage = [] { Tovin::SocialMgr::S->OpenMarketRatePage(); };
    Tovin::ServicesAbove::OpenMarketDownloadPage = [](const std::string& appIdentifier) {
        Tovin::SocialMgr::S->OpenMarketDownloadPage(appIdentifier);
    };
    GameServices::Install(std::make_unique<LevelReports>());
    GameServices::StartOutsideServices = [] { Tovin::SDKMgr::S->Init(); };
    // Reaching the instance is the whole step; the result is dropped.
    GameServices::LoadAttribution = [] { AppsFlyerInstance::S.Get(); };
    GameServices::IsOrganicInstall = [] { return AppsFlyerInstance::S->IsOrganic(); };
    GameServices::MarkInstallNonOrganic = [] { AppsFlyerInstance::S->SetTestModeB(); };
    return true;
}();

} // namespace
} // namespace Corvanta::Game
