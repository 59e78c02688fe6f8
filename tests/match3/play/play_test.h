#pragma once

#include <algorithm>
#include <vector>

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "framework/core/events/event_system.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "tests/match3/support/board_test.h"

// Plays levels with a finger and hears what they tell.
class PlayTest : public BoardTest {
protected:
    ~PlayTest() override { Match3Engine::GameShell::Install(nullptr); }

    static Engine::Ref<Match3Engine::Match3LevelMgr> Level() {
        return Match3Engine::Match3EngineMgr::S->Match3LevelMgr();
    }
    static Engine::Ref<Match3Engine::Match3InputMgr> Hand() {
        return Match3Engine::Match3EngineMgr::S->Match3InputMgr();
    }
    static Engine::Ref<Match3Engine::Match3TargetMgr> Targets() {
        return Match3Engine::Match3EngineMgr::S->Match3TargetMgr();
    }

    // --- the finger; each call is one frame ---

    // In the middle of a cell, moved by so many cells' widths to the right and down.
    Engine::Vec2 OnScreen(Cell cell, Engine::Vec2 offset = {0, 0}) const {
        const Engine::Vec3 moved(offset.x * 0.9f, -offset.y * 0.9f, 0);
        return Engine::Vec2(Engine::Camera::Main()->WorldToScreen(At(cell)->GetPosition() + moved));
    }
    void Press(Cell cell) { Touch(Engine::Touch::Phase::Began, OnScreen(cell)); }
    void Lift(Cell cell) { Touch(Engine::Touch::Phase::Ended, OnScreen(cell)); }
    void Tap(Cell cell) {
        Press(cell);
        Lift(cell);
    }
    // Presses and moves half a cell in the direction, without lifting.
    void Drag(Cell cell, Engine::Vec2 direction) {
        Press(cell);
        Touch(Engine::Touch::Phase::Moved, OnScreen(cell, direction * 0.5f));
    }
    void LiftAfterDrag(Cell cell, Engine::Vec2 direction) {
        Touch(Engine::Touch::Phase::Ended, OnScreen(cell, direction * 0.5f));
    }
    void Swipe(Cell cell, Engine::Vec2 direction) {
        Drag(cell, direction);
        LiftAfterDrag(cell, direction);
    }
    static void Touch(Engine::Touch::Phase phase, Engine::Vec2 place) {
        Engine::Input::Feed(phase, place);
        Step();
    }

    // --- events, by number, in the order in which they came ---

    void Listen(std::vector<Match3Engine::Match3EventID> events) {
        for (const auto event : events)
            Tovin::EventSystem::S->Register(event, [this](int key, Tovin::Args) { heard.push_back(key); });
    }
    int CountHeard(Match3Engine::Match3EventID event) const {
        return static_cast<int>(std::count(heard.begin(), heard.end(), static_cast<int>(event)));
    }

    // Plays until the level is in that state. False when it doesn't come to that in so many seconds.
    static bool PlayUntil(Match3Engine::LevelStateID state, double seconds = 60) {
        for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
            if (Level()->GetCurState() == state) return true;
            Step();
        }
        return false;
    }

    std::vector<int> heard;
};
