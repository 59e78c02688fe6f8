/*
 * Gives tests about destruction a board, short ways to the managers involved and a record of the
 * pieces destroyed. The constructor listens for OnElementDestroyed and the handler notes each
 * piece's cell; Destroy() sends cells through the pipeline, and Cleared() draws the noted cells as
 * rows of text to compare. PlayMixed() supplies a board without matches, and StopFalling() keeps
 * the layout still.
 */
#pragma once

#include "framework/core/events/event_system.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

// Boards on which things are destroyed. Remembers what was.
class DestructionTest : public BoardTest {
protected:
    using Rows = std::vector<std::string>;

    DestructionTest() {
        Tovin::EventSystem::S->Register(Match3Engine::Match3EventID::OnElementDestroyed,
                                        Engine::Bind<&DestructionTest::OnElementDestroyed>(this));
    }

    // Colours that form no line, however two neighbours are swapped.
    static Rows Mixed(int columns, int rows) {
        Rows board;
        for (int row = 0; row < rows; ++row) {
            board.emplace_back();
            // Each row is the one above moved on by two colors: 12345, 34512, 51234. Along a row
            // or a column a color comes back only after five cells.
            for (int column = 0; column < columns; ++column)
                board.back() += static_cast<char>('1' + (column + 2 * row) % 5);
        }
        return board;
    }
    void PlayMixed(int columns, int rows, const std::string& more = "") { Play(Mixed(columns, rows), more); }
    // Whatever happens, pieces stay in their cells.
    static void StopFalling() {
        // Nothing here takes this lock back, so falling stays blocked even when effects that hold
        // it up for a while have ended.
        Match3Engine::Match3EngineMgr::S->GlobalStateMgr()->AddFallBlockLockCount(1);
    }

    static Match3Engine::ElementDestroyPipelineMgr& Pipeline() {
        return *Match3Engine::Match3EngineMgr::S->ElementDestroyPipelineMgr();
    }
    static Match3Engine::ExplosionPipelineMgr& Explosions() {
        return *Match3Engine::Match3EngineMgr::S->ExplosionPipelineMgr();
    }
    static const Match3Engine::FieldBoardController& Board() {
        return *Match3Engine::Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    }
    void Destroy(const std::vector<Cell>& cells, Match3Engine::DestroyReason reason, int color = -1) const {
        Match3Engine::ElementDestroyPipelineMgr::Squares squares;
        for (const Cell cell : cells) squares.push_back(At(cell));
        Pipeline().HandleDestroy(squares, reason, 0, color);
    }

    // The layers that one kind still has in a cell, 0 once it has gone.
    int Layers(Cell cell, Match3Engine::ElementType type) const {
        const Element element = At(cell)->GetElement(type);
        return element ? element->GetLayerCount() : 0;
    }

    // The board with a # where a piece was destroyed.
    Rows Cleared() const {
        Rows rows(static_cast<size_t>(Board().GetMaxRows()),
                  std::string(static_cast<size_t>(Board().GetMaxCols()), '.'));
        // A cell that is destroyed twice still shows one #; how often and in what order is in
        // destroyed.
        for (const Cell cell : destroyed)
            rows[static_cast<size_t>(cell.y)][static_cast<size_t>(cell.x)] = '#';
        return rows;
    }

    std::vector<Cell> destroyed; // the pieces' cells, in order

private:
    void OnElementDestroyed(int, Tovin::Args args) {
        // The element is the argument at index 3. Ice over a piece has another type and is passed
        // over, so a cell is noted only when the piece itself goes.
        const auto element = args.Get<Element>(3);
        if (element->GetElementType() == Match3Engine::ElementType::Item)
            destroyed.push_back(element->GetCoord());
    }
};
