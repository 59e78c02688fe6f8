/*
 * Gives tests of the cash rewards a game without screens, and a recorder for the analytics events
 * it sends. Start brings up the managers and the tables in a fixed order, and Settle then waits
 * until answers and sheets are in. StartAgain ends the run and repeats this at a later time.
 * CashService and the service hooks are shared by all tests in the process, so the fixture resets
 * them at both ends.
 */
#pragma once

#include <string>
#include <vector>

#include "cash/country_mgr.h"
#include "cash/rich_ox_mgr.h"
#include "cash/small_payment_mgr.h"
#include "engine/base/background.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/actors/abstract_actor.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/table_module.h"
#include "game/game_services.h"
#include "outside/cash/wallet_pages.h"
#include "tests/support/game_test.h"
#include "tests/support/toasts.h"

using Corvanta::Game::GameDataMgr;
using Corvanta::Game::SmallPaymentMgr;
using Outside::CashService;
using Tovin::EventSystem;
using Tovin::OXEventID;
using Tovin::PaymentKind;
using Tovin::RichOXMgr;
using Tovin::SDKEventID;
using Texts = std::vector<std::string>;

// A player of the cash rewards, with the sheets and rates that the game ships, but without its screens.
class CashTest : public GameTest {
protected:
    // Frames as on a machine that is never too slow for its own threads.
    static void Play(double seconds) {
        // Adding 0.5 rounds to the nearest frame: 0.01 seconds is 0.6 of a frame and plays one.
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i) {
            // Background work ends before each frame, so results don't depend on how threads are
            // scheduled.
            Engine::BackgroundWork::WaitForAll();
            Step();
        }
    }
    CashTest() {
        CashService::ForgetScript();
        Outside::WalletPages::OnOpen({}); // there are no panels here
        Corvanta::Game::GameServices::IsOrganicInstall = [] { return false; };
    }
    ~CashTest() override {
        CashService::ForgetScript();
        // A recorder installed by a test may refer to that test's own list, so it must not stay
        // installed.
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
    }

    // In the order of a real start.
    static void Start(const std::string& country = "US", bool isEnabled = true) {
        // Country and switch are set before anything starts that could read them. OnSheetsRead has
        // to wait until the tables are loaded, and the control event is sent after it.
        CashService::SetCountry(country);
        Tovin::SDKConfig::S->richOXConfig.isEnable = isEnabled;
        StartGame();
        Tovin::CountryMgr::S->Init();
        SmallPaymentMgr::S->Init();
        RichOXMgr::S->Init();
        const auto actor = Engine::SceneObject::Create("Game")->Add<Tovin::AbstractModuleMgr>();
        const auto tables = actor->AddCom<Tovin::TableModule>();
        EXPECT_TRUE(StepUntil([&] { return tables->isTableLoadFinish(); }));
        RichOXMgr::S->OnSheetsRead();
        EventSystem::S->Send(SDKEventID::OnIsControlChanged);
        Settle();
    }
    // Everything asked for so far is answered, and the country's sheets are in.
    static void Settle() {
        // Answers may set off the loading of more sheets, so time passes first, then the loading
        // is awaited, and half a second remains for what follows from it.
        Play(2);
        EXPECT_TRUE(StepUntil([] { return !Tovin::TableMgr::S->isLoading(); }));
        Play(0.5);
    }
    static void StartAgain(double secondsLater = 0, const std::string& country = "US") {
        Kill();
        Engine::Application::BeginRun();
        Engine::Clock::Advance(secondsLater);
        Start(country);
    }

    static void PassLevels(int count) {
        // Settles once after the loop, so the requests of several levels can be open at the same
        // time.
        for (int i = 0; i < count; ++i) {
            GameDataMgr::S->GetLevelInfoData().PassLevel();
            RichOXMgr::S->DoCustomRulesMission("10001");
        }
        Settle();
    }
    static double Cash() { return GameDataMgr::S->GetPlayerInfoData().sumPlayerCash; }
    static int Diamonds() { return GameDataMgr::S->GetPlayerInfoData().sumDiamondNum; }
};

// Writes down what analytics hear, with the values in the order of their names: "c_country success US_0 1".
class HeardEvents final : public Tovin::IDataAnalysis {
public:
    // Keeps a reference, so the list must outlive the installed recorder.
    explicit HeardEvents(Texts& events) : m_Events(events) {}

private:
    template <class Values> void Add(std::string id, const Values& values) {
        // The map is sorted by name, which fixes the order of the values. Wrapping each in Arg
        // lets maps of strings and maps of Args share this code.
        for (const auto& [name, value] : values) id += " " + Tovin::Arg(value).template Get<std::string>();
        m_Events.push_back(id);
    }
    void CustomEvent(const std::string& id, const std::string&) override { m_Events.push_back(id); }
    void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
        Add(id, values);
    }
    void CustomEventDicLifeCircleSingle(const std::string& id,
                                        const std::map<std::string, std::string>& values) override {
        // The added "once" tells these events from ordinary ones with the same id.
        Add(id + " once", values);
    }
    void PendraEvt_UserLogin(const std::string&, const std::string& type) override {
        m_Events.push_back("login " + type);
    }
    void PendraEvt_WithdrawSuccess(const std::string& id, double) override {
        m_Events.push_back("withdraw " + id);
    }
    void PendraEvt_WithdrawFail(const std::string& id, const std::string& type, double,
                                const std::string&) override {
        m_Events.push_back("withdraw failed " + id + " " + type);
    }

    Texts& m_Events;
};
