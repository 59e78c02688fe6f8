/*
 * Drives three list views in a scroll view on a test screen and compares which indices they fill
 * and where the instances stand. A test calls MakeList and then SetDataCount, which fills the
 * first items through the cell renderer; later ones are filled when the test moves the scroll
 * view's content and runs Step. The fixture's item, view and rendered belong to that path, and a
 * second MakeList points item and view at the newer list.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/ui/widgets/lists/u_grid_list_view.h"
#include "framework/ui/widgets/lists/u_simple_diff_size_list_view.h"
#include "framework/ui/widgets/lists/u_simple_list_view.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Vec2;

namespace {

// Opens what templates set and screens override.
template <class List> class Open : public List {
public:
    using List::itemPrefab, List::layout, List::spacing, List::padding, List::needMask, List::content,
        List::GetStartIndex;
    void OnClick(int index) override { clicked.push_back(index); }
    void OnProgress(float to) override { progress = to; }
    std::vector<int> clicked;
    float progress = -1;
};

// Even indices are 50 high and odd ones 50 + growth, so 50 and 100 to begin with.
struct GrowingItem final : IUListItemView {
    Vec2 GetItemSize(int index) const override {
        return {100, 50.0f + growth * static_cast<float>(index % 2)};
    }
    float growth = 50;
};

class ListViewTest : public UiTest {
protected:
    // 300 x 400 in the middle of the screen with items of 100 x 100.
    template <class List, class Item = UListItemView> Ref<Open<List>> MakeList(Vec2 spacing = {0, 0}) {
        item = MakeNode("Item", {0, 0}, {100, 100});
        item->Add<Item>();
        item->SetActive(false);
        const auto node = MakeImage("List", {0, 0}, {300, 400});
        view = node->Add<Engine::ScrollView>();
        const auto list = node->Add<Open<List>>();
        list->itemPrefab = item;
        list->spacing = spacing;
        // Shown() reads the index back from the name, so a renderer that replaces this one has to
        // set it, too.
        list->SetCellRenderer([this](const Ref<SceneObject>& root, int index) {
            root->SetName(std::to_string(index));
            rendered.push_back(index);
        });
        return list;
    }
    // Leaves the record empty, so that a check sees just the fills since the one before.
    std::vector<int> Rendered() { return std::exchange(rendered, {}); }
    // Names and places of what is shown, from the list's top left corner.
    std::string Shown(const Ref<SceneObject>& content) {
        std::map<int, std::string> shown;
        for (SceneObject* cell : content->Children()) {
            if (!cell->IsActiveSelf()) continue;
            // Half the size left and up from the centre: a 100 x 100 cell centred at 50,-50 gives
            // 0,0.
            const Vec2 corner = Vec2(cell->LocalPosition()) - cell->Rect()->Size() * Vec2(0.5f, -0.5f);
            shown[std::stoi(cell->Name())] =
                std::to_string(std::lround(corner.x)) + "," + std::to_string(std::lround(corner.y));
        }
        std::string text;
        for (const auto& [index, place] : shown)
            text += (text.empty() ? "" : " ") + std::to_string(index) + ":" + place;
        return text;
    }

    Ref<SceneObject> item;
    Ref<Engine::ScrollView> view;
    std::vector<int> rendered;
};

TEST_F(ListViewTest, FillsOnlyWhatComesIntoView) {
    const auto list = MakeList<USimpleListView>({0, 10});
    list->SetDataCount(1000);
    // Rows start 110 apart, so 0 to 3 cover the 400 units of the view, and a fifth waits below.
    EXPECT_EQ(Rendered(), (std::vector{0, 1, 2, 3, 4}));
    EXPECT_EQ(Shown(&list->content->Node()), "0:0,0 1:0,-110 2:0,-220 3:0,-330 4:0,-440");
    EXPECT_EQ(list->content->Size(), Vec2(300, 1000 * 110 - 10));

    const auto scrollTo = [&](float y) {
        view->Content()->SetAnchoredPosition({0, y});
        Step();
    };
    scrollTo(109);
    EXPECT_EQ(Rendered(), std::vector<int>()) << "still the first row";
    scrollTo(111);
    EXPECT_EQ(Rendered(), std::vector{5});
    EXPECT_EQ(list->GetCellRootByIndex(5)->Node().Name(), "5");
    EXPECT_FALSE(list->GetCellRootByIndex(0));
    // 60000 / 110 is 545.4, so row 545 is on top and all five instances get a new index.
    scrollTo(60000);
    EXPECT_EQ(Rendered(), (std::vector{545, 546, 547, 548, 549}));
    EXPECT_EQ(list->content->Node().ChildCount(), 5) << "instances are used again";
    EXPECT_FALSE(item->IsActive());

    list->ForceUpdateList();
    EXPECT_TRUE(Rendered().empty());
    list->SetDataCount(2);
    EXPECT_EQ(Rendered(), (std::vector{0, 1}));
    EXPECT_EQ(Shown(&list->content->Node()), "0:0,0 1:0,-110");
    list->SetDataCount(0);
    EXPECT_EQ(Shown(&list->content->Node()), "");
    EXPECT_EQ(list->progress, 1);
}

TEST_F(ListViewTest, LaysOutGridsAndSizes) {
    // Two columns and their gap take 210 of the 300 units; a third would need 320.
    const auto grid = MakeList<UGridListView>({10, 0});
    grid->SetDataCount(5);
    EXPECT_EQ(Shown(&grid->content->Node()), "0:0,0 1:110,0 2:0,-100 3:110,-100 4:0,-200");
    EXPECT_EQ(grid->content->Size(), Vec2(300, 300));

    const auto sideways = MakeList<UGridListView>();
    sideways->layout = Layout::Horizontal;
    sideways->SetDataCount(6);
    EXPECT_EQ(Shown(&sideways->content->Node()), "0:0,0 1:0,-100 2:0,-200 3:0,-300 4:100,0 5:100,-100");

    const auto sizes = MakeList<USimpleDiffSizeListView, GrowingItem>({0, 10});
    // Without a height the corner lies level with the centre, so Shown() gives the centres: item 0
    // takes 10 to 60, centre 35, and item 1 takes 70 to 170, centre 120.
    item->Rect()->SetSize({100, 0});
    sizes->SetDataCount(10000);
    // The gap comes before an item. Instances keep the template's size, the list only places their centres.
    EXPECT_EQ(Shown(&sizes->content->Node()), "0:0,-35 1:0,-120 2:0,-205 3:0,-290 4:0,-375 5:0,-460");
    Rendered();
    // A pair takes 60 + 110 = 170, or 85 an item, so item 9990 with its gap begins at 85 * 9990,
    // and 50 more is still inside its 60.
    view->Content()->SetAnchoredPosition({0, 85 * 9990 + 50});
    Step();
    EXPECT_EQ(Rendered().front(), 9990);

    sizes->SetDataCount(4);
    Rendered();
    item->Get<GrowingItem>()->growth = 150;
    sizes->ForceUpdateList();
    EXPECT_TRUE(Rendered().empty()) << "shown items move, but aren't filled again";
    EXPECT_EQ(Shown(&sizes->content->Node()), "0:0,-35 1:0,-170 2:0,-305 3:0,-440");
}

TEST_F(ListViewTest, GoesOnWhereNoItemFits) {
    const auto grid = MakeList<UGridListView>();
    item->Rect()->SetSize({500, 100});
    grid->SetDataCount(3);
    EXPECT_TRUE(Logged("ScrollRect size is too small to contain even one item"));
    EXPECT_EQ(Rendered(), (std::vector{0, 1, 2}));

    const auto list = MakeList<USimpleListView>();
    item->Rect()->SetSize({0, 0});
    list->SetDataCount(3);
    EXPECT_EQ(Rendered(), (std::vector{0, 1, 2}));
}

TEST_F(ListViewTest, SnapsToWholeItems) {
    const auto list = MakeList<USimpleListView>();
    list->SetDataCount(11);
    // Eleven items make ten steps of 0.1: 0.44 goes to 0.4, 0.46 to 0.5, and 2 is held at 1.
    for (const auto& [percent, end] : {std::pair(0.44f, 0.4f), {0.46f, 0.5f}, {2.0f, 1.0f}}) {
        list->Move2Target(percent);
        StepSeconds(0.3);
        EXPECT_NEAR(list->normalizedPosition().y, end, 1e-3f);
    }
    list->Move2Pre();
    StepSeconds(0.3);
    EXPECT_NEAR(list->normalizedPosition().y, 0.9f, 1e-3f);
    list->Move2Next();
    list->OnBeginDrag({});
    StepSeconds(0.3);
    EXPECT_NEAR(list->normalizedPosition().y, 0.9f, 1e-3f) << "a drag stops it";

    // One item or none leaves no step to divide by; a NaN position would fail the comparison with
    // zero.
    for (const int count : {1, 0}) {
        list->SetDataCount(count);
        list->MoveByIndex(0);
        list->Move2Next();
        list->Jump2Index(0);
        StepSeconds(0.3);
        EXPECT_EQ(view->Content()->AnchoredPosition(), Vec2(0, 0));
    }
}

TEST_F(ListViewTest, TellsWhichItemWasTapped) {
    const auto list = MakeList<USimpleListView>({0, 20});
    list->SetDataCount(100);
    // Items start 120 apart, so 1200 brings item 10 to the top edge. The first three taps fall on
    // 1250 in item 10, 1310 in the gap and 1360 in item 11.
    view->Content()->SetAnchoredPosition({0, 1200});
    Step();
    Tap({-100, 150}); // the tenth from the list's top edge at 200
    Tap({-100, 90});  // the gap
    Tap({-100, 40});
    Tap({100, 40}); // beside the items
    EXPECT_EQ(list->clicked, (std::vector{10, 11}));
}

TEST_F(ListViewTest, TheOwnerMayChangeTheListWhileItIsFilled) {
    const auto list = MakeList<USimpleListView>();
    list->SetCellRenderer([&](const Ref<SceneObject>& root, int index) {
        root->SetName(std::to_string(index));
        // This comes back into the list in the middle of a fill. The inner call stops at index 1,
        // so it doesn't repeat itself, and the outer one must not go on with its hundred items.
        if (index == 2) list->SetDataCount(2);
    });
    list->SetDataCount(100);
    EXPECT_EQ(Shown(&list->content->Node()), "0:0,0 1:0,-100");
}

struct OneLongItem final : IUListItemView {
    Vec2 GetItemSize(int index) const override { return {100, index == 1 ? 900.0f : 50.0f}; }
};

TEST_F(ListViewTest, LeavesNoGapBelowALongItem) {
    const auto list = MakeList<USimpleDiffSizeListView, OneLongItem>();
    list->SetDataCount(100);
    // Until it is nearly gone, with 350 units below it.
    for (float y = 0; y < 900; y += 25) {
        view->Content()->SetAnchoredPosition({0, y});
        Step();
    }
    // At the last offset, 875, the view ends at 1275: item 1 reaches down to 950 and is still the
    // first, and item 8 takes 1250 to 1300.
    EXPECT_EQ(list->GetStartIndex(), 1);
    EXPECT_TRUE(list->GetCellRootByIndex(8));
}

TEST_F(ListViewTest, AnItemMayGrowWhileItIsFilled) {
    const auto list = MakeList<USimpleDiffSizeListView, GrowingItem>();
    list->SetCellRenderer([&](const Ref<SceneObject>& root, int index) {
        root->SetName(std::to_string(index));
        rendered.push_back(index);
        // The exchange stores 70 before the list is updated, so later fills find 70 and don't
        // update again.
        if (std::exchange(item->Get<GrowingItem>()->growth, 70) != 70) list->ForceUpdateList();
    });
    list->SetDataCount(100);
    EXPECT_EQ(Rendered(), (std::vector{0, 1, 2, 3, 4, 5}));
    // Their sizes are 50 and 120, the template's 100.
    EXPECT_EQ(Shown(&list->content->Node()), "0:0,25 1:0,-60 2:0,-145 3:0,-230 4:0,-315 5:0,-400");
}

TEST_F(ListViewTest, ScrollsThroughTenThousandRowsWithAFewInstances) {
    const auto list = MakeList<USimpleListView>();
    list->SetDataCount(10000);
    Rendered();
    size_t most = 0;
    for (int frame = 0; frame < 600; ++frame) {
        view->Content()->SetAnchoredPosition({0, static_cast<float>(frame) * 150});
        Step();
        most = std::max(most, Rendered().size());
    }
    // 150 units a frame pass one or two rows of 100.
    EXPECT_EQ(most, 2u);
    EXPECT_EQ(list->content->Node().ChildCount(), 5);
}

} // namespace
