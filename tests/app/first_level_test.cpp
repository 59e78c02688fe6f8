/*
 * Wins the first level with a player that reads the board, then checks that the moves it noted win
 * it again when given on the command line. In the first run the player component feeds taps and
 * drags as scripts and adds each to a shared list of arguments. The next two runs get that list,
 * and their logs must be equal line by line. Between runs the singletons, the game data and the
 * record are reset, or a later run wouldn't start as a new game.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "app/game_run.h"
#include "app/script.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/saves/data_record.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_handler.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/autoplay/auto_play_util.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "match3/play/tutorial/match3_tutorial_mgr.h"

using Engine::Clock;
using Match3Engine::Match3EngineMgr;

namespace {

constexpr double kFrame = 1.0 / 60;

// Plays any level by looking at the board, and notes its moves as the command line takes them.
class Player : public Engine::Component {
public:
    // Static, because the test reads it after the run.
    static inline std::vector<std::string> s_Arguments;

private:
    // By now the run has set the clock, and its first frame is over.
    void OnFirstFrame() override { m_Start = Clock::RealTime() - kFrame; }
    // What is fed now is heard in the next frame.
    void OnFrame() override {
        // Time of the coming frame: when OnFirstFrame ran, the run was 1/60 old, so at that moment
        // this would give 2/60.
        const double time = Clock::RealTime() - m_Start + kFrame;
        // A running script has the frame to itself until two frames after its end, so that the
        // last input is heard before a new one is chosen.
        if (m_Script && time < m_Script->End() + 2 * kFrame) return m_Script->Play(time);
        m_Script.reset();
        if (!Match3EngineMgr::S) return;
        if (const auto guide = Tovin::UIMgr::S->FindPanel(Tovin::UIID::MyGuidePanel)) {
            // The half frame keeps the noted time away from a frame's edge, where the six decimals
            // of to_string could round it into the wrong frame.
            if (!guide->Node().Find("Shield")->IsActive())
                Tap(*guide->Node().Find("Tapping/At/Touch"), time + kFrame / 2);
            return;
        }
        // Twenty still frames in a row, a third of a second, are needed; one with movement starts
        // the count anew.
        m_StillFrames = IsBoardStill() ? m_StillFrames + 1 : 0;
        if (m_StillFrames < 20) return;
        m_StillFrames = 0;
        if (IsLesson()) return Follow(*Match3Engine::Match3TutorialMgr::S, time + kFrame / 2);
        const auto moves = Match3Engine::AutoPlayUtil::GetPossibleMatch3Combines();
        if (moves.empty()) return;
        const auto isWanted = [](const auto& move) { return move.matchColor <= 2; };
        // Takes the first move of a wanted colour, or else the first of all; the list isn't empty
        // here.
        const auto found = std::find_if(moves.begin(), moves.end(), isWanted);
        Swap(found == moves.end() ? moves[0] : *found, time + kFrame / 2);
    }

    static bool IsBoardStill() {
        if (!Match3EngineMgr::S) return false;
        const auto level = Match3EngineMgr::S->Match3LevelMgr();
        // A lesson counts as well, even if the level doesn't report itself as playing.
        return (level->IsLevelPlaying() || IsLesson()) &&
               !Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished() && !level->HaveAnyItemLocked() &&
               !level->HaveAnyItemFalling();
    }

    static bool IsLesson() {
        const auto panel = Tovin::UIMgr::S->FindPanel(Tovin::UIID::Match3TutorialPanel);
        return panel && panel->Node().Find("Dark")->IsActive();
    }
    // Where the hand shows it. A step that wants a mere tap gets one as well.
    void Follow(const Match3Engine::Match3TutorialMgr& lesson, double time) {
        const Engine::Vec3 from = lesson.TipSquare()->GetPosition();
        Drag(from, from - lesson.HandMoveDir(), time);
    }

    void Swap(const Match3Engine::AutoPlayCombine& move, double time) {
        Drag(move.nextSwitchingItem->GetSquareController()->GetPosition(),
             move.nextSwitchedItemSquare->GetPosition(), time);
    }
    void Drag(Engine::Vec3 from, Engine::Vec3 to, double time) {
        const auto board = Engine::Camera::Main();
        Do("--drag", std::to_string(time) + ":" + Place(from, board) + "," + Place(to, board));
    }
    void Tap(const Engine::SceneObject& hand, double time) {
        Do("--tap",
           std::to_string(time) + ":" + Place(hand.Position(), Tovin::UIMgr::S->uiRoot()->uiCamera()));
    }
    void Do(const std::string& what, const std::string& how) {
        // Noted and parsed as the same text, so the first run plays just what the later ones will
        // read.
        s_Arguments.insert(s_Arguments.end(), {what, how});
        m_Script = std::make_unique<Script>(CommandLine::Parse({what, how}));
    }
    static std::string Place(Engine::Vec3 position, const Engine::Ref<Engine::Camera>& camera) {
        const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
        const Engine::Vec2 place(camera->WorldToScreen(position));
        // Brings the point to a screen 750 wide whose y runs down from the top. On a 1500 by 2668
        // screen the scale is 0.5, and (300, 2000) becomes 150,334.
        const float scale = 750 / screen.x;
        return std::to_string(place.x * scale) + "," + std::to_string((screen.y - place.y) * scale);
    }

    double m_Start = 0;
    int m_StillFrames = 0;
    std::unique_ptr<Script> m_Script;
};

// The log of a whole run, by a player who has just installed the game.
std::vector<std::string> PlayWith(const std::vector<std::string>& arguments) {
    std::vector<std::string> log;
    const int subscription = Engine::Console::Subscribe(
        [&log](Engine::Console::Kind, const std::string& text) { log.push_back(text); });
    EXPECT_EQ(RunGame(CommandLine::Parse(arguments)), 0);
    // Comes before the return, as the callback holds a reference to the local log.
    Engine::Console::Unsubscribe(subscription);
    Tovin::Singletons::Reset();
    Corvanta::Game::GameDataHandler::Forget();
    Tovin::DataRecord::S->Reset(); // no guide is known yet
    return log;
}

} // namespace

TEST(FirstLevel, IsWonFromTheCommandLineTheSameWayEachTime) {
    std::vector<std::string> arguments{"--headless", "--seconds", "90",       "--tap",
                                       "3:375,1160", "--tap",     "4:375,960"};
    Engine::SceneObject::Create("Player")->Add<Player>();
    PlayWith(arguments);
    arguments.insert(arguments.end(), Player::s_Arguments.begin(), Player::s_Arguments.end());

    const auto log = PlayWith(arguments);
    EXPECT_TRUE(std::find(log.begin(), log.end(), "RewardCashPanel end in") != log.end());
    EXPECT_EQ(PlayWith(arguments), log);
}
