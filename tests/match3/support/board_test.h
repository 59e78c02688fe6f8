#pragma once

#include <string>
#include <vector>

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "tests/support/framework_test.h"

// A level of the test's own, on the real board with the real pieces:
//
//     Play({"121",
//           "212",
//           "113"});
//     Swap({2, 1}, {2, 2});
//     Settle();
//     EXPECT_EQ(Colors(), ...);
//
// Levels are written as content/README.md tells. Digits are colours, '.' is a piece of any colour, ' ' a hole
// and 'o' an empty cell. No new pieces come in unless the level says "v" (an entry with an empty cell), "."
// with `letsPiecesIn`, or has a legend of its own.
class BoardTest : public FrameworkTest {
protected:
    using Square = Engine::Ref<Match3Engine::SquareController>;
    using Item = Engine::Ref<Match3Engine::ElementItemController>;
    using Element = Engine::Ref<Match3Engine::ElementController>;
    using Cell = Tovin::Vector2Int; // column, row

    BoardTest();

    // Loads the board and begins to play, without a start panel.
    void Play(const std::vector<std::string>& rows, const std::string& more = "");
    // A whole level file, without its class. Stops before the start panel closes.
    void Load(const std::string& json);
    void Load(std::unique_ptr<Match3Engine::LevelData> level);
    // The start panel closes, and the level begins.
    void Begin();
    // Home, as the game unloads a level.
    void Leave();

    // How long a frame takes while the board settles.
    double m_FrameTime = 1.0 / 60;
    // Until every piece rests, at most so many seconds of the game. False when it doesn't come to that.
    bool Settle(double seconds = 20);
    // By the player's finger. Doesn't wait for what comes of it.
    void Swap(Cell from, Cell to);

    // Of a board at rest: each piece is seen in the one place where it belongs, and no cell waits in vain.
    void ExpectWholeBoard() const;

    Square At(Cell cell) const;
    Item ItemAt(Cell cell) const;
    // What stands there, in rows: digits for colours, letters for other kinds, '.' for no piece, ' ' for
    // holes. Letters: h and v stripes, b and B bombs, U umbrella, M monkey, F fish, D drink, X metal box, W
    // vending machine, P pens, G goldfish bowl.
    std::vector<std::string> Pieces() const;
    static char SignOf(const Item& item);

    // One of any kind, made for the cell as the level would.
    Element Put(Cell cell, const std::string& word);
};
