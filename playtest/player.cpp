/*
 * Plays the match-3 board by touch, with one step for each call of Play. Queued touches are fed
 * first; then it waits until the board has been still for a while, judges whether the last move
 * was taken, and chooses the next. The choice comes from the game's own autoplay search, narrowed
 * to the best scores or not, depending on the care. Make turns it into touches and keeps a
 * description, which CheckLastMove reports if the count of moves hasn't changed by the next time
 * the board is still.
 */
#include "playtest/player.h"

#include <algorithm>
#include <cstdio>
#include <iterator>

#include "engine/base/enum_name.h"
#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/autoplay/auto_play_util.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"

using namespace Match3Engine;

// Longer than the board looks for new matches.
static constexpr int kStillFrames = 20;

void Player::Play() {
    const bool isUmbrellaStarting = GameShell::S->IsShowingPowerUmbrella();
    if (!m_Touches.empty()) {
        // It takes the board from under the finger.
        if (isUmbrellaStarting) m_LastMove.clear();
        const Touch touch = m_Touches.back();
        m_Touches.pop_back();
        if (touch.kind == Touch::Press) Engine::Input::Feed(Engine::Touch::Phase::Began, touch.place);
        if (touch.kind == Touch::Move) Engine::Input::Feed(Engine::Touch::Phase::Moved, touch.place);
        if (touch.kind == Touch::Lift) Engine::Input::Feed(Engine::Touch::Phase::Ended, touch.place);
        return;
    }
    // Only still frames in a row count, and a single restless one starts again from 0. Judging
    // earlier could take a move that is still being worked out for one that was refused.
    const bool isStill = Match3EngineMgr::S->Match3LevelMgr()->IsBoardAtRest() && !isUmbrellaStarting;
    m_StillFrames = isStill ? m_StillFrames + 1 : 0;
    if (m_StillFrames < kStillFrames) return;
    m_StillFrames = 0;
    // Has to come before Make, which overwrites m_LastMove, and before the return below, or the
    // last move of a level would go unchecked.
    CheckLastMove();
    // The level only waits for its verdict.
    const auto input = Match3EngineMgr::S->Match3InputMgr();
    if (input->LeftMoveCount() <= 0) return;
    // A player with less care looks at the goals before moves 0, 2, 4 and so on, and takes any
    // move at random in between.
    const bool looksAtGoals = m_Care == Care::Full || input->CurMoveCount() % 2 == 0;
    const Moves moves = looksAtGoals ? BestOf(AllMoves()) : AllMoves();
    if (!moves.empty())
        Make(moves[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(moves.size())))]);
}

// A move was refused if the count is what it was before: with 7 noted, 7 now means refused and 8
// means taken. The level and count noted here are what the next move is measured against, so they
// are updated even when no move was made.
void Player::CheckLastMove() {
    const int moves = Match3EngineMgr::S->Match3InputMgr()->CurMoveCount();
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    // The level that it was made in may be over by now.
    if (!m_LastMove.empty() && level == m_Level && moves == m_MovesBefore) {
        ++m_RefusedMoves;
        std::fprintf(stderr, "Refused in level %d: %s\n", level->CurLevel(), m_LastMove.c_str());
    }
    m_Level = level;
    m_MovesBefore = moves;
    m_LastMove.clear();
}

// These have no scores yet; BestOf has to work them out before it compares.
Player::Moves Player::AllMoves() {
    Moves all;
    for (const auto find : {AutoPlayUtil::GetUmbrellasCombines, AutoPlayUtil::GetPossibleTwoBombCombines,
                            AutoPlayUtil::GetPossibleBonusCombines, AutoPlayUtil::GetPossibleMatch3Combines,
                            AutoPlayUtil::GetPossibleOneBombCombines}) {
        Moves found = find();
        std::move(found.begin(), found.end(), std::back_inserter(all));
    }
    return all;
}

Player::Moves Player::BestOf(Moves moves) {
    for (AutoPlayCombine& move : moves) move.CalculateScore();
    const auto isWorse = [](const AutoPlayCombine& a, const AutoPlayCombine& b) { return a.score < b.score; };
    const auto best = std::max_element(moves.begin(), moves.end(), isWorse);
    // With no moves there is no best one, and reading its score below would go past the end.
    if (best == moves.end()) return moves;
    // Keeps all that share the top score, so 3, 7, 7 leaves two moves for chance to choose from.
    // The score is captured as a copy because erasing shifts the elements, and a reference to the
    // best would soon show another move's.
    std::erase_if(moves, [score = best->score](const AutoPlayCombine& move) { return move.score < score; });
    return moves;
}

void Player::Make(const AutoPlayCombine& move) {
    // Put into words now, because the items may have moved or be gone by the time the move is
    // judged.
    m_LastMove = Engine::EnumName(move.combineResult) + " from " +
                 move.nextSwitchingItem->GetSquareController()->GetSquareName() + " to " +
                 move.nextSwitchedItemSquare->GetSquareName();
    const auto onScreen = [](const SquareController& square) {
        return Engine::Vec2(Engine::Camera::Main()->WorldToScreen(square.GetPosition()));
    };
    const Engine::Vec2 from = onScreen(*move.nextSwitchingItem->GetSquareController());
    const Engine::Vec2 to = onScreen(*move.nextSwitchedItemSquare);
    // A move whose two items are the same one is made by tapping it twice where it is, not by a
    // drag.
    if (move.nextSwitchingItem == move.nextSwitchedItem)
        m_Touches = {{Touch::Press, from}, {Touch::Lift, from}, {Touch::Press, from}, {Touch::Lift, from}};
    else m_Touches = {{Touch::Press, from}, {Touch::Move, to}, {Touch::Lift, to}};
    // Written above in the order of playing, but Play takes from the back.
    std::reverse(m_Touches.begin(), m_Touches.end());
}
