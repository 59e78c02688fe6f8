/*
 * Checks widgets that place, size, order or move nodes by comparing the numbers they leave with
 * ones worked out by hand. Some act when they are told: the layouts on BuildChild, the effect
 * order on SetOrder. Others work as frames pass, such as the paged view, the size follower and the
 * tween. The fixture supplies boxes of equal children and a view with five pages, and fields are
 * set from JSON as in a template.
 */
#include "engine/render/sprite_renderer.h"
#include "framework/ui/widgets/lists/one_shot_layouts.h"
#include "framework/ui/widgets/lists/scroll_rect_auto_adjust_position.h"
#include "framework/ui/widgets/motion/switch_anim_shader_effect.h"
#include "framework/ui/widgets/motion/tween_behaviour.h"
#include "framework/ui/widgets/place/camera_size_adjuster.h"
#include "framework/ui/widgets/place/rect_transform_helper.h"
#include "framework/ui/widgets/place/set_effect_order.h"
#include "framework/ui/widgets/place/sorting_order_observer.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Vec2;
using Engine::Vec3;

namespace {

class LayoutsTest : public UiTest {
protected:
    // Children of 40 x 20; `hidden` is switched off.
    Ref<SceneObject> MakeBox(int count, int hidden) {
        const auto box = MakeNode("Box", {0, 0}, {300, 300});
        for (int i = 0; i < count; ++i) MakeNode("Child", {0, 0}, {40, 20}, box)->SetActive(i != hidden);
        return box;
    }
    // Leaves out inactive children, so a test sees whether a hidden one has left a gap between the
    // others.
    std::vector<Vec2> Places(const Ref<SceneObject>& box) {
        std::vector<Vec2> places;
        for (SceneObject* child : box->Children())
            if (child->IsActive()) places.push_back(child->Rect()->AnchoredPosition());
        return places;
    }
    // A view of 100 x 100 onto five pages.
    void MakePages(const char* fields) {
        // Five pages of 100 leave 400 to scroll, so the pages rest at 0, 0.25, 0.5, 0.75 and 1.
        const auto node = MakeImage("View", {0, 0}, {100, 100});
        view = node->Add<Engine::ScrollView>();
        const auto content = MakeNode("Content", {0, 0}, {500, 500}, node);
        view->SetContent(content->Rect());
        // Comes last, so that the pager wakes with the view and its content in place.
        pages = AddAuthored<ScrollRectAutoAdjustPosition>(node, fields);
    }
    Ref<Engine::ScrollView> view;
    Ref<ScrollRectAutoAdjustPosition> pages;
};

TEST_F(LayoutsTest, PlacesTheActiveChildrenOnce) {
    const auto grid = MakeBox(6, 2);
    const auto layout = grid->Add<GrideLayout>();
    Author(layout, R"({"m_Col": 2, "m_Row": 1, "m_Spacing": 10, "m_CellSize": [100, 50]})");
    layout->BuildChild();
    // Two cells of 100 and a gap of 10 make a row 210 wide, with centres at -55 and 55. Rows are
    // 50 + 10 apart, starting at -25. Five active children take three rows although m_Row is 1.
    EXPECT_EQ(Places(grid), (std::vector<Vec2>{{-55, -25}, {55, -25}, {-55, -85}, {55, -85}, {-55, -145}}));
    // The cell sets the height alone: 40 x 20 has become 40 x 50.
    EXPECT_EQ(grid->Child(0)->Rect()->Size(), Vec2(40, 50));
    Author(layout, R"({"m_Col": 0})");
    layout->BuildChild();
    EXPECT_TRUE(Logged("row or col cant be 0"));
    // A column count of 0 is reported and then treated as 1. Cell and spacing keep their earlier
    // values, as the JSON didn't name them, so the fifth child lies at -25 - 4 * 60 = -265.
    EXPECT_EQ(Places(grid).back(), Vec2(0, -265));

    // The spacing goes in front of an active child unless it is the box's very first. With the
    // middle one hidden the places are -10 and -35; with the first hidden the next still gets its
    // 5, which gives -15 and -40.
    for (const auto& [hidden, first] : {std::pair(1, -10.0f), {0, -15.0f}}) {
        const auto box = MakeBox(3, hidden);
        const auto stack = box->Add<VerticalLayout>();
        Author(stack, R"({"spacing": 5})");
        stack->BuildChild();
        EXPECT_EQ(Places(box), (std::vector<Vec2>{{0, first}, {0, first - 25}}));
    }
}

TEST_F(LayoutsTest, APagedViewComesToRestOnAPage) {
    MakePages(R"({"m_ScrollRect": "."})");
    view->SetAxes(false, true);
    // Calls the drag handlers directly, so the view itself doesn't scroll and the result depends
    // on the start position and the direction alone.
    const auto drag = [&](float from, float way) {
        view->SetVerticalPosition(from);
        pages->OnBeginDrag({.position = {0, 0}});
        pages->OnEndDrag({.position = {0, way}});
        StepSeconds(0.3);
        return view->NormalizedPosition().y;
    };
    EXPECT_NEAR(drag(0.6f, 100), 0.6f, 1e-3f) << "it doesn't know of any pages yet";
    pages->EnableAutoAdjust(1);
    EXPECT_NEAR(drag(0.6f, 100), 0.6f, 1e-3f);
    pages->EnableAutoAdjust(5);
    // From 0.6 the neighbours are 0.5 and 0.75. The direction decides, not the distance: down
    // would reach 0.75 even though 0.5 is nearer.
    EXPECT_NEAR(drag(0.6f, 100), 0.5f, 1e-3f);
    EXPECT_NEAR(drag(0.6f, -100), 0.75f, 1e-3f);
    pages->Move2Next();
    StepSeconds(0.3);
    EXPECT_NEAR(view->NormalizedPosition().y, 1, 1e-3f);

    // By the finger itself, and kept within the edges.
    AddAuthored<ScrollRectProtect>(&view->Node(), "{}");
    Drag({0, 40}, {0, -40});
    Lift({0, -40});
    Step();
    EXPECT_LE(view->NormalizedPosition().y, 1);
    StepSeconds(0.5);
    // Moves 60 of the 400 to scroll, from 1 to about 0.85, and the direction carries it on to the
    // page at 0.75.
    Drag({0, -40}, {0, 20});
    Lift({0, 20});
    StepSeconds(0.5);
    EXPECT_NEAR(view->NormalizedPosition().y, 0.75f, 1e-3f);
}

TEST_F(LayoutsTest, FitsTheCameraToTheScreen) {
    // The screen is 750 x 1334.
    const struct {
        const char* fields;
        float size;
    } cases[] = {
        {R"({"m_ReferenceResolution": [750, 1334]})", 6.67f},
        {R"({"m_ReferenceResolution": [1500, 1334]})", 13.34f},
        {R"({"m_ReferenceResolution": [1500, 1334], "m_NeedFit": false})", 6.67f},
        {R"({"m_ReferenceResolution": [750, 1000], "m_MatchMode": "Width"})", 6.67f},
        {R"({"m_ReferenceResolution": [750, 2000], "m_MatchMode": "Width"})", 10},
    };
    for (const auto& c : cases) {
        const auto node = SceneObject::Create("Camera");
        // Added before the adjuster, which needs a camera on the node when it wakes.
        const auto other = node->Add<Engine::Camera>();
        AddAuthored<CameraSizeAdjuster>(node, c.fields);
        EXPECT_NEAR(other->OrthographicSize(), c.size, 1e-3f) << c.fields;
    }
}

TEST_F(LayoutsTest, FollowsSizesAndOrders) {
    const auto node = MakeNode("Node", {0, 0}, {10, 10});
    MakeNode("Other", {0, 0}, {30, 40});
    AddAuthored<SizeAdjuster>(node, R"({"m_Target": "../Other", "m_Offset": [1, 2]})");
    Step();
    // The other node's 30 x 40 plus the offset of 1 and 2.
    EXPECT_EQ(node->Rect()->SizeDelta(), Vec2(31, 42));

    canvas->Get<Engine::Canvas>()->SetSortingOrder(20);
    const auto sprite = node->Add<Engine::SpriteRenderer>();
    // The order is the canvas's 20 plus the offset, 23. The observer below writes to the same
    // sprite, so its 20 + 1 replaces it.
    AddAuthored<SetEffectOrder>(node, R"({"parentCanvas": "..", "offset": 3})")->SetOrder();
    EXPECT_EQ(sprite->SortingOrder(), 23);
    AddAuthored<SortingOrderObserver>(node,
                                      R"({"m_TargetCanvas": "..", "m_OrderOffset": 1, "m_Renderer": "."})")
        ->OnSortingOrderUpdate();
    EXPECT_EQ(sprite->SortingOrder(), 21);
}

TEST_F(LayoutsTest, MovesByItselfOrWhenTold) {
    const auto node = MakeNode("Node", {5, 0}, {10, 10});
    // The start is taken from where the node is, x = 5, since the JSON gives only the end. The
    // delay keeps it there at 0.4 s, and by 1.2 s it has arrived.
    const auto tween = AddAuthored<PositionTweenBehaviour>(node, R"({"m_AutoPlayOnStart": true,
        "m_AutoSyncStartPosition": true, "m_EndPosition": [100, 0, 0], "m_DelayTime": 0.5})");
    StepSeconds(0.4);
    EXPECT_EQ(node->LocalPosition().x, 5);
    StepSeconds(0.8);
    EXPECT_EQ(node->LocalPosition().x, 100);
    // Puts the node back at its start at once, before any frame passes.
    tween->StartAnim(0.1f);
    EXPECT_EQ(node->LocalPosition().x, 5);
    StepSeconds(0.2);
    const float x = node->LocalPosition().x;
    EXPECT_GT(x, 5);
    // Stopping leaves the node where it is, neither back at the start nor moved on to the end.
    tween->StopAnim();
    StepSeconds(1);
    EXPECT_EQ(node->LocalPosition().x, x);
}

} // namespace
