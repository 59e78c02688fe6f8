#pragma once

#include <string>
#include <vector>

#include "engine/base/object.h"
#include "engine/input/input.h"
#include "playtest/player.h"

namespace Engine {
class SceneObject;
}

// Somebody who has just installed the game: does what a hand shows, presses the buttons that lead on, and
// plays with that care whenever the board is theirs.
class NewPlayer {
public:
    explicit NewPlayer(Care care = Care::Full) : m_Board(care) {}

    // Once a frame, before it.
    void Play();
    // Moves that the game had offered and then didn't take.
    int RefusedMoves() const { return m_Board.RefusedMoves(); }

private:
    using Object = Engine::Ref<Engine::SceneObject>;

    bool FollowHand();
    bool FollowLesson();
    bool PressOn();
    void Tap(Engine::Vec2 place, int times = 1);
    void Drag(Engine::Vec2 from, Engine::Vec2 to);
    void Gesture(const std::string& clip, Engine::Vec2 place);

    struct Touch {
        Engine::Touch::Phase phase;
        Engine::Vec2 place;
    };
    std::vector<Touch> m_Touches; // still to be made, the next one last
    int m_Rest = 0;               // frames to look at the screen
    Player m_Board;
};
