/*
 * Checks the developers' canvas: it is placed only while all keys are allowed, its group opens and
 * closes with a toggle, and its buttons send single calls with what stands in the input fields.
 */
#include "cash/rich_ox_demo.h"

#include "engine/input/input.h"
#include "outside/cash/cash_ledger.h"
#include "tests/cash/cash_test.h"

using Corvanta::Game::RichOXDemo;

TEST_F(CashTest, GivesTheCanvasForSingleCallsOnlyToDevelopers) {
    Start();
    RichOXDemo::PlaceForDevelopers();
    EXPECT_FALSE(Engine::FindComponent<RichOXDemo>());

    Engine::Input::AllowAllKeys(true);
    RichOXDemo::PlaceForDevelopers();
    Engine::Input::AllowAllKeys(false);
    const auto canvas = Engine::FindComponent<RichOXDemo>();
    ASSERT_TRUE(canvas);
    const auto group = canvas->Node().Find("Canvas/Group");
    const auto press = [&](const char* button) {
        canvas->Node().Find(std::string("Canvas/") + button)->Get<Engine::Button>()->onClick();
        Settle();
    };
    // Each pass looks first and toggles afterwards, so the third press leaves the group open for
    // the buttons below.
    for (const bool isOpen : {false, true, false}) {
        const auto look = group->Get<Engine::CanvasGroup>();
        EXPECT_EQ(look->Alpha(), isOpen);
        EXPECT_EQ(look->IsInteractable(), isOpen);
        press("Toggle");
    }

    group->Find("Task")->Get<Engine::InputField>()->SetText("10009");
    press("Group/Button2");
    EXPECT_TRUE(Logged("ox_do_variable_mission:")) << "without an amount it is 0";
    EXPECT_EQ(Diamonds(), 0);
    group->Find("Phone")->Get<Engine::InputField>()->SetText("7.5");
    press("Group/Button2");
    // The press without an amount added 0, so 7.5 is the whole balance, and the count shows 7 of
    // it.
    EXPECT_EQ(Diamonds(), 7);
    press("Group/Button0");
    EXPECT_TRUE(Logged("ox_user_info:***"));
    EXPECT_FALSE(Logged(RichOXMgr::S->userBeanInfo().id));
}
