/*
 * Compares the events that the game reports with exact lists, so a changed name, parameter or
 * order fails. The events are read back from the log file that the outside services write. Heard()
 * also empties that log, so each call returns just what was reported since the one before, and a
 * test calls it once to drop what it doesn't care about.
 */
#include <sstream>

#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "engine/ui/button.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/ui/abstract_panel.h"
#include "match3/board/match3_event_id.h"
#include "outside/event_log.h"
#include "tests/support/whole_game.h"

using Tovin::UIID;
using Texts = std::vector<std::string>;

namespace {

class GameAnalytics : public WholeGameTest {
protected:
    // Of one service, as all hear the same.
    static Texts Heard() {
        // A file that isn't there gives an empty list. Of a line holding " embed EnterLevel {...}"
        // the part "EnterLevel {...}" is kept, and lines of other services are passed over.
        Texts heard;
        std::istringstream lines(Engine::Files::ReadWhole(Outside::EventLog::File()).value_or(""));
        // The spaces on both sides keep the name from matching inside a longer word.
        const std::string service = " embed ";
        for (std::string line; std::getline(lines, line);) {
            if (const size_t at = line.find(service); at != line.npos)
                heard.push_back(line.substr(at + service.size()));
        }
        Engine::Files::Delete(Outside::EventLog::File());
        return heard;
    }
    static void TapIn(Tovin::AnyUIID panel, const char* path) { Tap(*Shown(panel)->Node().Find(path)); }
};

} // namespace

TEST_F(GameAnalytics, FollowThePlayerIntoALevelAndOutOfIt) {
    StartAndGoHome();
    EXPECT_EQ(Heard(),
              (Texts{R"(w_user_segment {"description":"Ecpm_bonus_events","type":"a"})",
                     R"(IPU_RewardVideo {"label":"INIT_0"})", R"(IPU_Interstitial {"label":"INIT_0"})",
                     R"(w_page_view {"page":"MainGamePanel"})",
                     R"(SinglePanelEvent {"label":"MainGamePanel_open"})",
                     R"(PanelEvent {"label":"MainGamePanel_open"})"}));
    TapIn(UIID::MainGamePanel, "Buttons/Play/Button");
    Play(2);
    TapIn(UIID::LevelStartPanel, "Window/Start");
    Play(8);
    // The level is won by sending the event instead of playing, which is why LevelPass tells of 0
    // steps.
    Tovin::EventSystem::S->Send(Match3Engine::Match3EventID::OnAllTargetFinished);
    Play(1);
    Texts heard = Heard();
    // This drops the SinglePanelEvent lines as well, since the text is found inside that name too.
    // The page views stay and still show the order of the panels.
    std::erase_if(heard, [](const std::string& line) { return line.find("PanelEvent") != line.npos; });
    EXPECT_EQ(heard, (Texts{R"(EnterLevel {"LevelID":"1"})", R"(w_page_view {"page":"LevelStartPanel"})",
                            R"(LevelStart {"EnterCount":"0","LevelID":"1"})",
                            R"(w_page_view {"page":"PlayingPanel"})",
                            R"(LevelPass {"LevelID":"1","Steps":"0","TrialCount":"1"})"}));
}

TEST_F(GameAnalytics, HearOfAVideoAndOfWhatItEarned) {
    StartAndGoHome();
    Play(17);
    // Throws away what the start reported, so that the list below begins with the video.
    Heard();
    Tovin::CustomExtensions::PlayAd("Test", [](bool) {});
    // Long enough for the video to earn its reward, without which the list would not end with
    // c_ads_reward_succeed.
    Play(7);
    Engine::FindObject("SimulatedAd")->Find("Canvas/Close")->Get<Engine::Button>()->onClick();
    Play(1);
    EXPECT_EQ(Heard(), (Texts{R"(c_ads_reward_click {"label":"Test"})",
                              R"(c_ads_reward_ready {"label":"Test"})", R"(ShowAD {"label":"Test-request"})",
                              R"(ad_button_click {"ad_position":"Test"})", R"(ShowAD {"label":"Test-0"})",
                              R"(ad_show {"ad_position":"Test","is_success":"success"})",
                              R"(IPU_RewardVideo {"label":"IPU_0"})", R"(Impression_Video {"label":"wesdk"})",
                              R"(c_ads_reward_succeed {"label":"Test"})"}));
    // The video leaves its traces in the settings too, and one video makes the count 1.
    EXPECT_GT(Engine::Settings::GetFloat("taichi_ecpm_today"), 0);
    EXPECT_EQ(Engine::Settings::GetInt("gg_ipu_firstday"), 1);
}
