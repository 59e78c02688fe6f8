/*
 * Checks the tables that describe the board's elements and the code that draws colours for pieces.
 * Two tests ask ElementConfigMgr and its sprites directly, also with values outside the tables.
 * The crate test adds a row to the item table and plays a level with it, from the legend word
 * through damage to the level target. The last two sample ElementColorGenerator many times, since
 * its answers are random.
 */
#include <map>
#include <set>

#include "engine/assets/assets.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_view.h"
#include "match3/destruction/effects/missile_find_target_factory.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;
using enum ElementSubType;

namespace {

class ElementConfigTest : public BoardTest {};

TEST_F(ElementConfigTest, AnswersForKindsThatItDoesNotKnow) {
    const ElementConfigMgr& config = *ElementConfigMgr::S;
    EXPECT_EQ(config.GetMaxLayer(ElementType::Parasitism, Parasitism_PaperBox), 3);
    // A kind looked up under the wrong type gets a plain value, one layer here, instead of an
    // error.
    EXPECT_EQ(config.GetMaxLayer(ElementType::Item, Ground_Movable), 1);
    EXPECT_EQ(config.GetPriority(ElementType::Ground, Ground_Normal), 1);
    EXPECT_FALSE(config.IsMatchRangeClearEnabled(ElementType::BaseBoard, BaseBoard_Normal));
    EXPECT_FALSE(config.GetElementItemConfig(Ground_Normal));
    EXPECT_EQ(ElementConfigMgr::GetElementConfigName(ElementType::Mask), "Config/ElementMaskConfig");
    EXPECT_EQ(ElementConfigMgr::GetElementConfigName(ElementType::None), "");
}

TEST_F(ElementConfigTest, ShowsTheNearestNumberOfLayers) {
    const ElementSpriteConfig& sprites = *ElementConfigMgr::S->GetElementSpriteConfig();
    const auto box = [&](int layers) { return sprites.GetElementSprite(Parasitism_PaperBox, 1, layers); };
    EXPECT_TRUE(box(1) && box(1) != box(2) && box(2) != box(3));
    // Layer counts outside 1 to 3 go to the nearer end: 0 shows the sprite of 1, and 7 that of 3.
    EXPECT_EQ(box(0), box(1));
    EXPECT_EQ(box(7), box(3));
    EXPECT_EQ(sprites.GetElementTargetSprite(Item_GoldfishBowl, 1),
              sprites.GetElementSprite(Item_GoldfishBowl, 1, 5));
    EXPECT_FALSE(sprites.GetElementSprite(Item_Normal, 9, 1));
    EXPECT_TRUE(sprites.GetPenContainerSprite(5));
    EXPECT_FALSE(sprites.GetPenContainerSprite(6));
    EXPECT_FALSE(sprites.GetPenContainerSprite(-1));
}

// No other code knows this kind, and no kind of the game has its words.
TEST_F(ElementConfigTest, MakesAPlainObstacleOfItsRowAlone) {
    constexpr auto kCrate = static_cast<ElementSubType>(199);
    using Engine::Assets;
    ElementItemConfig::ItemConfig crate;
    crate.elementSubType = kCrate;
    crate.levelWord = "test-crate";
    crate.spriteList = {Assets::Load<Engine::Sprite>("Board/Item_MetalBox_1"),
                        Assets::Load<Engine::Sprite>("Board/Item_MetalBox_2")};
    crate.poolName = "TestCrate";
    crate.elementTemplate = Assets::Load<SceneObject>("Prefabs/Item/Item");
    crate.priority = 20;
    crate.maxLayer = 2;
    crate.isFallable = crate.isExplosionDestroyable = crate.isMatchRangeClearEnabled = true;
    crate.pressEffect.effects = {"FishPressEffect"};
    crate.destroyEffect.effects = {"PaperBoxDestroyEffect_1", "PaperBoxDestroyEffect_2"};
    crate.destroyEffect.showTime = 1;
    // The order matters: the row must be in the table before LoadConfig reads it, and Play comes
    // last because its legend uses the new word.
    Assets::Load<ElementItemConfig>("Config/ElementItemConfig")->elementConfigItemList.push_back(crate);
    Tovin::GameObjectPoolMgr::S->RemoveAllPool(false);
    Match3EngineMgr::LoadConfig();

    Play({"212c", "1213"}, R"("legend": {"c": "test-crate:2"}, "targets": {"test-crate": 1})");
    const Item item = ItemAt({3, 0});
    const auto shown = [&] {
        return item->GetElementView()->Node().GetInChildren<Engine::SpriteRenderer>()->GetSprite();
    };
    ASSERT_EQ(item->GetElementSubType(), kCrate);
    // Sprites are listed from one layer up, so a crate with two layers shows index 1, and index 0
    // after a hit.
    EXPECT_EQ(shown(), crate.spriteList[1]);
    item->OnPressed();
    EXPECT_TRUE(Engine::FindObject("FishPressEffect"));

    // The swap gives 2 2 2 in the top row, right next to the crate in column 3, and 1 1 1 in the
    // row below. The crate loses a single layer, from 2 to 1.
    Swap({1, 0}, {1, 1}); // a line beside it
    StepSeconds(0.5);
    EXPECT_TRUE(Engine::FindObject("PaperBoxDestroyEffect_2"));
    ASSERT_TRUE(Settle());
    EXPECT_EQ(item->GetLayerCount(), 1);
    EXPECT_EQ(shown(), crate.spriteList[0]);

    const auto missile = MissileFindTargetFactory::GetMarmaladeFindTarget(kCrate, 1)->FindTarget();
    ASSERT_EQ(missile.As<ElementItemController>(), item);
    const auto targets = Match3EngineMgr::S->Match3TargetMgr();
    // The lost layer hasn't counted for the target of one crate; that takes the crate's end.
    EXPECT_TRUE(targets->IsTargetUnFinished(kCrate, 1));
    missile->ResetVlaue();
    missile->DestroyTarget();
    StepSeconds(1);
    EXPECT_FALSE(item);
    EXPECT_FALSE(targets->IsTargetUnFinished(kCrate, 1));
}

TEST_F(ElementConfigTest, DrawsColoursThatCompleteNoLine) {
    const auto drawn = [this](Cell cell) {
        std::set<int> colors;
        for (int i = 0; i < 200; ++i) colors.insert(ElementColorGenerator::GenColor(At(cell)));
        return colors;
    };
    // Two reds to the right and two yellows below; a green on either side is fine.
    Play({"3o311", "54245", "45254"}, R"("colors": [1, 2, 3, 4])");
    // 1 would complete 1 1 1 to the right and 2 would complete 2 2 2 downwards, which leaves 3 and
    // 4.
    EXPECT_EQ(drawn({2, 0}), (std::set{3, 4}));
    EXPECT_EQ(drawn({1, 0}), (std::set{1, 2, 3, 4}));
    Leave();
    Play({"o11", "2..", "2.."}, R"("colors": [1, 2])");
    // 1 completes the row and 2 the column, so the draw falls back on all colours of the level.
    EXPECT_EQ(drawn({0, 0}), (std::set{1, 2})) << "where nothing is safe";
}

TEST_F(ElementConfigTest, DrawsColoursAsOftenAsTheLevelSays) {
    Play({"12"}, R"("colors": [1, 2, 3], "odds": [0.5, 0, 0.25])");
    std::map<int, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[ElementColorGenerator::RandomColor(true)];
    // The odds add up to 0.75 and the missing 0.25 goes to colour 3, which gets 0.5, or 2000 of
    // 4000. The standard deviation is about 32 draws, so 150 leaves ample room for chance.
    EXPECT_NEAR(drawn[1], 2000, 150);
    EXPECT_EQ(drawn[2], 0);
    EXPECT_NEAR(drawn[3], 2000, 150) << "with what is left over";
}

} // namespace
