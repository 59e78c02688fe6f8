/*
 * A shop panel with a button and an inactive hint is opened, and the hint's guide is started for
 * that button. It runs until it is hidden or the button is clicked. Only a click made while it
 * runs counts as followed, and that outlasts closing and reopening the panel.
 */
#include "guide/optional_guide.h"

#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "tests/framework/ui/panel_test.h"

using Corvanta::Game::OptionalGuide;
using Tovin::UIMgr;

static const Engine::RegisterComponent<TestPanel> hintTestPanelRegistered;

TEST_F(PanelTest, OptionalGuidesPointAtAButtonUntilItWasClickedOnce) {
    files["assets/resources/Shop.json"] = PanelJson(1, "", R"(
        "Buy": {"rect": {}, "components": {"Image": {}, "Button": {}}},
        "Hint": {"active": false, "rect": {},
            "components": {"OptionalGuide": {"m_GuideHand": "Hand", "m_GuideTarget": "Target", "m_GuideText": "Words"}},
            "children": {"Hand": {"rect": {}, "components": {"Image": {}}}, "Words": {"rect": {}, "components": {"Text": {}}},
                         "Target": {"rect": {"pos": [100, 0]}}}},)");
    Install();
    // Guides already followed are remembered, so a leftover record would keep the first StartGuide
    // from returning true.
    Engine::Settings::DeleteAll();
    Register(Shop, "Shop");
    const auto open = [] {
        UIMgr::S->OpenPanel(Shop);
        Step(2);
        return Find(Shop)->Node().Find("Hint");
    };
    const auto button = [] { return Find(Shop)->Node().Find("Buy")->Get<Engine::Button>(); };
    auto hint = open();
    const auto guide = hint->Get<OptionalGuide>();
    EXPECT_TRUE(guide->StartGuide("BuyThis", button()));
    EXPECT_FALSE(guide->StartGuide("BuyThis", button())) << "it is there already";
    StepSeconds(0.3);
    const auto hand = hint->Find("Hand");
    // The hand is on its way from 0 to the target at 100. HideGuide puts it back to 0.
    EXPECT_GT(hand->LocalPosition().x, 10);
    guide->HideGuide();
    EXPECT_FALSE(hint->IsActive());
    EXPECT_EQ(hand->LocalPosition().x, 0);
    button()->onClick();
    EXPECT_TRUE(guide->StartGuide("BuyThis", button())) << "that click wasn't its doing";
    button()->onClick();
    EXPECT_FALSE(hint->IsActive());

    UIMgr::S->ClosePanelAsUIID(Shop);
    Step(2);
    hint = open();
    // Both the hint and its component are looked up again, since the panel was opened anew.
    EXPECT_FALSE(hint->Get<OptionalGuide>()->StartGuide("BuyThis", button()));
    EXPECT_FALSE(hint->IsActive());
}
