#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/field_board_controller.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "tests/match3/support/board_test.h"
#include "tests/match3/support/level_lint.h"

using namespace Match3Engine;

// All levels that the game ships.
class ShippedLevels : public BoardTest {
protected:
    static std::vector<std::pair<std::string, Engine::Ref<LevelData>>> All() {
        std::vector<std::pair<std::string, Engine::Ref<LevelData>>> levels;
        for (const std::string& path : Engine::Assets::PathsIn("LevelData")) {
            if (path.ends_with("_9000")) continue; // a test's own
            levels.emplace_back(path, Engine::Assets::Load<LevelData>(path));
        }
        return levels;
    }
};

TEST_F(ShippedLevels, CanBeWon) {
    ASSERT_FALSE(All().empty());
    for (const auto& [path, level] : All()) {
        ASSERT_TRUE(level) << path << " can't be read: " << (log.empty() ? "" : log.back());
        EXPECT_TRUE(path.ends_with("_" + std::to_string(level->level)))
            << path << " calls itself " << level->level;
        for (const std::string& fault : FaultsOf(*level)) ADD_FAILURE() << path << ": " << fault;
    }
}

TEST_F(ShippedLevels, BeginWithAMoveAndWithoutAMatch) {
    for (const auto& [path, level] : All()) {
        if (!level) continue;
        for (const uint64_t seed : {1, 2, 3}) {
            Engine::Random::SetSeed(seed);
            Load(level->DeepCopy());
            const auto before = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
            EXPECT_TRUE(Settle(3)) << path << " never comes to rest";
            for (const Item& item : before)
                EXPECT_TRUE(item) << path << ": a piece goes before the level begins";
            EXPECT_TRUE(Match3MoveTipMgr::GetNextCombine()) << path << " has no move with seed " << seed;
            Leave();
        }
    }
}

// An empty board must fill up from its entries, or what is cleared stays empty.
TEST_F(ShippedLevels, LetPiecesReachEveryCell) {
    for (const auto& [path, level] : All()) {
        if (!level) continue;
        const auto bare = level->DeepCopy();
        for (const auto& square : bare->fieldDBData->squareDataArray) {
            if (!square->HasGround()) continue;
            square->squareFallWayData.Reset();
            std::erase_if(square->elementDataList,
                          [](const auto& e) { return e->elementType != ElementType::Ground; });
            square->AddElementData(
                ElementData::Make(ElementType::Item, ElementSubType::Item_EmptyElement, 1, 1));
        }
        Load(bare->DeepCopy());
        Step(600);
        const auto pieces = Pieces();
        for (size_t row = 0; row < pieces.size(); ++row) {
            const size_t col = pieces[row].find('.');
            EXPECT_EQ(col, std::string::npos)
                << path << ": no piece gets to column " << col << ", row " << row;
        }
        Leave();
    }
}
