/*
 * Two children, one with a button and one with a text, are handed to LogTools through a functor
 * that stands in for the panel's layout. Lines logged afterwards must pile up in the text, and a
 * click on the button must bring the text back once Show(false) has hidden it.
 */
#include "game/ui/log_tools.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::Ref;
using Tovin::SceneObject;

// What the panel's layout would give it.
struct Layout {
    Ref<Engine::Button> button;
    Ref<Engine::Text> text;
    // Overload resolution picks by field type, so a field of another type falls to the generic
    // overload and stays as it is.
    void operator()(const char*, Ref<Engine::Button>& field) const { field = button; }
    void operator()(const char*, Ref<Engine::Text>& field) const { field = text; }
    void operator()(const char*, auto&) const {}
};

using LogOnScreen = GameTest;

TEST_F(LogOnScreen, GathersLinesAndComesBackWhenHidden) {
    const auto node = SceneObject::Create("Log");
    // Inactive until the fields are filled, so that activation finds the button and the text in
    // place.
    node->SetActive(false);
    const auto make = [&](const char* name) {
        const auto child = SceneObject::Create(name, node);
        child->Add<Engine::RectTransform>();
        return child;
    };
    const Layout layout{make("Button")->Add<Engine::Button>(), make("Text")->Add<Engine::Text>()};
    const auto tools = node->Add<LogTools>();
    tools->Fields(layout);
    node->SetActive(true);

    tools->Info("one\n");
    tools->Info("two\n");
    EXPECT_EQ(layout.text->GetText(), "one\ntwo\n");
    tools->Show(false);
    EXPECT_FALSE(layout.text->Node().IsActive());
    layout.button->onClick();
    EXPECT_TRUE(layout.text->Node().IsActive());
}
