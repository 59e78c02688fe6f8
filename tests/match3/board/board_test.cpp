#include "match3/board/field_board_controller.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

using Rows = std::vector<std::string>;

TEST_F(BoardTest, StandsAsTheLevelDrawsIt) {
    Play({"12 3", ".Mm.", "3121"}, R"("legend": {"M": "monkey:2", "m": "metal-box"})");
    ASSERT_TRUE(Settle());
    const Rows pieces = Pieces();
    EXPECT_EQ(pieces[0], "12 3");
    EXPECT_EQ(pieces[1].substr(1, 2), "MX");
    EXPECT_EQ(pieces[2], "3121");
    EXPECT_EQ(ItemAt({1, 1})->GetLayerCount(), 2);
}
