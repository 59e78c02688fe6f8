/*
 * Sets up a whole game with play money switched on and gives the tests short ways to win levels,
 * press buttons and read the balance. GoHome comes first, as the other helpers work on the running
 * game and its panels. A video asked for through the ad service below isn't shown: its callback
 * lands in a shared list, and the test calls it to say how the video ended. The destructor puts
 * the shared switches back, so that one test doesn't colour the next.
 */
#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "cash/rich_ox_mgr.h"
#include "cash/small_payment_mgr.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/abstract_panel.h"
#include "match3/play/event_id.h"
#include "outside/cash/cash_service.h"
#include "tests/support/whole_game.h"

using Corvanta::Game::GameDataMgr;
using Corvanta::Game::RewardCashType;
using Corvanta::Game::SmallPaymentMgr;
using Outside::CashService;
using Fate = CashService::Fate;
using Tovin::EventSystem;
using Tovin::SDKUI;
using Tovin::UIID;
using Tovin::UIMgr;

// What the player sees and gets where there is play money, on good days and bad ones of the service.
class CashPanels : public WholeGameTest {
protected:
    struct Ads final : Tovin::IAdService {
        bool IsAdReady(const std::string&) override { return true; }
        bool IsPlacementReady(const std::string&) override { return true; }
        void Show(const std::string&, const std::string&, Tovin::AdShowResultDelegate result,
                  Tovin::Run<>) override {
            // Kept unanswered, so a test can look at the game while the video still counts as
            // running.
            videos.push_back(std::move(result));
        }
    };

    CashPanels() {
        // The list is static and outlives the fixture, so callbacks of the test before must go.
        videos.clear();
        s_HasCashRewards = true;
    }
    ~CashPanels() override {
        s_HasCashRewards = false;
        CashService::ForgetScript();
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IAdService>());
    }

    static void GoHome(const char* country = "US") {
        CashService::SetCountry(country);
        StartAndGoHome();
        Play(2);
        // Put in after the start, where it takes the place of the game's own ad service.
        Tovin::ServicesAbove::Install(std::make_unique<Ads>());
    }
    // Passes the level and opens the panel that follows.
    static void WinLevel() {
        GameDataMgr::S->GetLevelInfoData().PassLevel();
        Play(1);
        UIMgr::S->OpenTopPanel(UIID::RewardCashPanel, {}, {RewardCashType::Level});
        Play(0.5);
    }

    // So many at once, with all that they pay.
    static void WinLevels(int count) {
        for (int i = 0; i < count; ++i) {
            GameDataMgr::S->GetLevelInfoData().PassLevel();
            Tovin::RichOXMgr::S->DoCustomRulesMission("10001");
        }
        Play(1);
    }

    static const Tovin::SceneObject& Part(Tovin::AnyUIID panel, const char* path) {
        const auto open = UIMgr::S->FindPanel(panel);
        const auto part = open ? open->Node().Find(path) : nullptr;
        // Throws for a closed panel as well as for a missing part, so callers needn't check.
        if (!part) throw std::runtime_error(std::string("no ") + path);
        return *part;
    }
    static std::string TextOf(Tovin::AnyUIID panel, const char* path) {
        return Part(panel, path).Get<Engine::Text>()->GetText();
    }
    // As often as a nervous finger does, where the button answers at all.
    static void Press(Tovin::AnyUIID panel, const char* path, int times = 3) {
        const auto button = Part(panel, path).Get<Engine::Button>();
        // Asks before each click, since the first may disable the button: then three presses make
        // one click.
        for (int i = 0; i < times; ++i)
            if (button && button->IsInteractable()) button->onClick();
    }
    static bool IsOpen(Tovin::AnyUIID panel) { return bool(UIMgr::S->FindPanel(panel)); }
    static double Cash() { return GameDataMgr::S->GetPlayerInfoData().sumPlayerCash; }

    static inline std::vector<Tovin::AdShowResultDelegate> videos;
};
