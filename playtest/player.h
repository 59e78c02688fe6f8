#pragma once

#include <string>
#include <vector>

#include "engine/base/maths.h"
#include "match3/play/autoplay/auto_play_combine.h"
#include "match3/play/match3_level_mgr.h"

// How much somebody thinks before a move.
enum class Care {
    Full,            // sees every move and takes the one that promises most
    EverySecondMove, // and makes the others without a look at the goals
};

// Plays a level with a finger.
class Player {
public:
    explicit Player(Care care = Care::Full) : m_Care(care) {}

    // Once a frame, before it.
    void Play();
    // Moves that the game had offered and then didn't take.
    int RefusedMoves() const { return m_RefusedMoves; }

private:
    struct Touch {
        enum { Press, Move, Lift, Rest } kind;
        Engine::Vec2 place{0, 0};
    };

    using Moves = std::vector<Match3Engine::AutoPlayCombine>;
    static Moves AllMoves();
    static Moves BestOf(Moves moves);
    void Make(const Match3Engine::AutoPlayCombine& move);

    void CheckLastMove();

    Care m_Care;
    int m_StillFrames = 0;
    std::string m_LastMove;                            // none yet: empty
    Engine::Ref<Match3Engine::Match3LevelMgr> m_Level; // where that was
    int m_MovesBefore = 0;
    int m_RefusedMoves = 0;
    std::vector<Touch> m_Touches; // still to be made, the next one last
};
