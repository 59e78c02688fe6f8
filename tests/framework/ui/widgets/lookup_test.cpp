/*
 * Checks helpers that find components by node path, attach, grey and place UI nodes, and look
 * sprites up by name. The tests build small trees below the fixture's canvas, call a helper and
 * compare the nodes' state or, for failed lookups, the collected log. The sprite tests go from
 * sets filled by hand, through a handler that searches several of them, to a set loaded from a
 * package by a resource loader.
 */
#include "engine/ui/text.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/widgets/place/rect_transform_helper.h"
#include "framework/ui/widgets/place/ui_center_helper.h"
#include "framework/ui/widgets/sprites_data.h"
#include "framework/ui/widgets/ui_finder.h"
#include "framework/ui/widgets/ui_helper.h"
#include "tests/support/test_package.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Image;
using Engine::Text;
using Engine::Vec2;

namespace {

using LookupTest = UiTest;

TEST_F(LookupTest, FindsComponentsByPathAndLogsOnlyMissingNodes) {
    const auto window = MakeNode("Window", {0, 0}, {100, 100});
    const auto title = MakeImage("Title", {0, 0}, {100, 100}, window);
    // Inactive nodes are found by path; the search through children takes them only with the last
    // argument true.
    title->SetActive(false);
    EXPECT_EQ(UIFinder::Find<Image>(canvas, "Window/Title"), title->Get<Image>());
    EXPECT_EQ(UIFinder::FindInChild<Image>(canvas, "Window", "Title"), title->Get<Image>());
    EXPECT_EQ(UIFinder::FindInChildChildren<Image>(canvas, "Window", true), title->Get<Image>());
    EXPECT_FALSE(UIFinder::FindInChildChildren<Image>(canvas, "Window", false));
    // The node is there without such a component, which gives null and no log line, as a missing
    // root does in the next check.
    EXPECT_FALSE(UIFinder::Find<Text>(canvas, "Window/Title"));
    EXPECT_FALSE(UIFinder::FindTransform({}, "Window"));
    EXPECT_TRUE(log.empty());

    EXPECT_FALSE(UIFinder::FindTransform(canvas, "A"));
    EXPECT_FALSE(UIFinder::Find<Image>(canvas, "B"));
    EXPECT_FALSE(UIFinder::FindInChildChildren<Image>(canvas, "C"));
    EXPECT_EQ(log, (std::vector<std::string>{"Error Not Find Obj:A", "Error Not Find Compoment:B",
                                             "Error Not Find Obj:C", "Error Not Find:C"}));
}

TEST_F(LookupTest, AttachedUiKeepsItsOwnLayout) {
    const auto parent = MakeNode("Parent", {50, 60}, {300, 300});
    // A scaled and turned parent would show up if attaching converted the layout to keep the place
    // on the screen; position, size and scale have to stay as they were.
    parent->SetLocalScale(2);
    parent->SetLocalEuler({0, 0, 90});
    const auto object = MakeNode("Object", {7, 8}, {30, 40});
    object->SetLocalScale(3);
    UIHelper::AttachUI(object, parent);
    EXPECT_EQ(object->Parent(), parent);
    EXPECT_EQ(object->Rect()->AnchoredPosition(), Vec2(7, 8));
    EXPECT_EQ(object->Rect()->SizeDelta(), Vec2(30, 40));
    EXPECT_EQ(object->LocalScale().x, 3);
    EXPECT_NEAR(Engine::ToEuler(object->Rotation()).z, 0, 0.01f);
    UIHelper::AttachUI({}, parent);
}

TEST_F(LookupTest, GreysAWholeTree) {
    const auto root = MakeImage("Root", {0, 0}, {100, 100});
    // The label lies two levels down below a plain node, so the colour has to pass through nodes
    // that have none themselves.
    const auto label =
        MakeNode("Label", {0, 0}, {100, 100}, MakeNode("Row", {0, 0}, {100, 100}, root))->Add<Text>();
    UIHelper::SetUINodeGrey(root);
    EXPECT_EQ(root->Get<Image>()->GetColor(), (Engine::Color{0.5f, 0.5f, 0.5f, 1}));
    EXPECT_EQ(label->GetColor(), (Engine::Color{0.5f, 0.5f, 0.5f, 1}));
    UIHelper::SetUINodeNormal(root);
    EXPECT_EQ(label->GetColor(), Engine::Color::White());
}

TEST_F(LookupTest, OnlyATouchIsOverUi) {
    MakeImage("Button", {0, 0}, {100, 100});
    Engine::Input::FeedHover(OnScreen({0, 0}));
    Step();
    EXPECT_FALSE(UIHelper::IsPointOverUI());
    Press({0, 0});
    EXPECT_TRUE(UIHelper::IsPointOverUI());
    Lift({0, 0});
    Press({200, 0});
    EXPECT_FALSE(UIHelper::IsPointOverUI());
}

TEST_F(LookupTest, PlacesRectangles) {
    const auto node = MakeNode("Node", {0, 0}, {375, 667});
    const auto corners = RectTransformHelper::GetRectTransformViewPort(node->Rect());
    EXPECT_NEAR(corners[0].x, 0.25f, 1e-3f);
    EXPECT_NEAR(corners[1].y, 0.75f, 1e-3f);

    const auto modify = node->Add<RectTransformModify>();
    const std::vector<Vec2> points{{10, 10}, {10, 50}, {-30, 50}, {-30, 10}};
    // Three points make no rectangle and leave the node as it was.
    modify->SetLocatingPoints(std::span(points).first(3));
    EXPECT_EQ(node->Rect()->Size(), Vec2(375, 667));
    // The points span -30 to 10 and 10 to 50, a 40 x 40 box around -10,30. The second argument
    // adds to its size, giving 42 x 44, and the third moves it to -9,31.
    modify->SetLocatingPoints(points, {2, 4}, {1, 1});
    EXPECT_EQ(Vec2(node->LocalPosition()), Vec2(-9, 31));
    EXPECT_EQ(node->Rect()->Size(), Vec2(42, 44));
}

TEST_F(LookupTest, CentresAnIconWithItsText) {
    const auto icon = MakeImage("Icon", {0, 5}, {10, 10})->Get<Image>();
    const uint8_t pixels[40 * 4]{};
    const Engine::Ref<Engine::Texture> texture = new Engine::Texture(40, 1, pixels);
    const auto sprite = Engine::Sprite::Of(texture);
    icon->SetSprite(sprite.get());
    const auto text = MakeNode("Text", {0, 6}, {10, 10})->Add<Text>();
    text->Node().Rect()->SetPivot({0, 0.5f});
    text->SetText("120");
    UICenterHelper::CenterImageWithText(icon, text, 8);
    // Half the sprite's width of 40 leads to the icon's left edge, while the text's pivot already
    // is its left edge. Centred means equal distances from 0, and the text starts 40 + 8 = 48
    // after the icon's edge.
    const float left = icon->Node().LocalPosition().x - 20;
    const float right = text->Node().LocalPosition().x + text->PreferredWidth();
    EXPECT_NEAR(left, -right, 1e-3f);
    EXPECT_NEAR(text->Node().LocalPosition().x - left, 48, 1e-3f);
    EXPECT_EQ(icon->Node().LocalPosition().y, 5);
    delete texture.Get();
}

TEST_F(LookupTest, LooksSpritesUpByName) {
    const uint8_t pixel[4]{};
    Engine::Texture texture(1, 1, pixel);
    const auto make = [&](const char* name) {
        auto sprite = Engine::Sprite::Of(&texture);
        sprite->SetName(name);
        return sprite;
    };
    const auto first = make("icon"), second = make("icon"), coin = make("coin");
    SpritesData early, late;
    early.AddSprite(first.get());
    // A name already in the set and a null are both ignored, which leaves icon and coin.
    early.AddSprite(second.get());
    early.AddSprite(coin.get());
    early.AddSprite({});
    EXPECT_EQ(early.spritesList().size(), 2u);
    late.AddSprite(second.get());
    SpritesHandler handler;
    EXPECT_FALSE(handler.FindSprite("icon"));
    // The later set wins, and a null entry is passed over.
    handler.SetData({&early, &late, {}});
    EXPECT_EQ(handler.FindSprite("icon"), second.get());
    EXPECT_EQ(handler.FindSprite("coin"), coin.get());
    EXPECT_FALSE(handler.FindSprite(""));
    // The handler notices the emptied set without a new SetData and falls back to the earlier one,
    // which kept the first icon.
    late.ClearAllSprites();
    EXPECT_EQ(handler.FindSprite("icon"), first.get());
}

TEST_F(LookupTest, LoadsASpriteByItselfOrOutOfASet) {
    const std::string drawing =
        R"(<svg width="2" height="2" viewBox="0 0 2 2"><rect width="2" height="2"/></svg>)";
    const TestPackage package(
        {{"assets/resources/Coin.svg", drawing},
         {"assets/resources/Set/Gem.svg", drawing},
         {"assets/resources/Set.json", R"({"class": "SpritesData", "m_SpriteList": ["@Set/Gem"]})"}});
    const auto loader = ResLoader::Allocate("test");
    const auto find = [&](const char* name) {
        return CustomExtensions::FindSprite(loader, "Resources/Set", name);
    };
    EXPECT_EQ(find("Resources/Coin")->Name(), "Coin");
    EXPECT_EQ(find("Gem")->Name(), "Gem");
    EXPECT_FALSE(find("Pearl"));
    // Done while the package and the loader still exist, since locals are destroyed after this.
    Engine::FrameLoop::ShutDown();
    Singletons::Reset();
}

} // namespace
