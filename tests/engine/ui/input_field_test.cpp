/*
 * Types into an input field as a keyboard would and checks its value, its caret, its events and
 * what its text component shows. The constructor joins the field to a text and a placeholder, and
 * Type feeds characters and then runs a frame in which the field takes them. Typing reaches the
 * field only while it is selected by Tap or Activate. Many of the strings hold letters of several
 * bytes, because carets, limits and backspaces count letters.
 */
#include "engine/ui/input_field.h"
#include "engine/scene/scene_object.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class InputFieldTest : public UiTest {
protected:
    InputFieldTest() {
        const auto node = MakeImage("Field", {0, 0}, {400, 60});
        text = MakeNode("Text", {0, 0}, {380, 60}, node)->Add<Text>();
        placeholder = MakeNode("Placeholder", {0, 0}, {380, 60}, node)->Add<Text>();
        // Authored fields are set before the object wakes.
        node->SetActive(false);
        field = node->Add<InputField>();
        field->SetTextComponent(text);
        field->SetPlaceholder(placeholder);
        node->SetActive(true);
    }
    void Type(std::string_view typed) {
        Input::FeedText(typed);
        Step();
    }

    Ref<InputField> field;
    Ref<Text> text, placeholder;
};

TEST_F(InputFieldTest, TakesWhatIsTypedWhileItIsSelected) {
    std::vector<std::string> heard;
    field->onValueChanged.Add([&](const std::string& value) { heard.push_back(value); });
    field->onSubmit.Add([&](const std::string& value) { heard.push_back("submitted " + value); });
    // Nothing is selected yet, so this is dropped and doesn't turn up after the tap.
    Type("lost");
    EXPECT_TRUE(placeholder->IsEnabled());
    Tap({0, 0});
    Type("Zoë");
    EXPECT_FALSE(placeholder->IsEnabled());
    Type("\b\b");
    Type("é!\n");
    // The line break before this has submitted the text and ended the typing.
    Type("late");
    // Letters typed in one frame are heard as one change, while each of the two backspaces is
    // heard by itself.
    EXPECT_EQ((std::vector<std::string>{"Zoë", "Zo", "Z", "Zé!", "submitted Zé!"}), heard);
    EXPECT_EQ("Zé!", text->GetText());
    EXPECT_FALSE(field->IsTyping());
}

TEST_F(InputFieldTest, TypesAtTheCaret) {
    field->SetText("añb");
    field->Activate();
    // The 2 counts letters: the caret stands behind the ñ, which is three bytes into the text.
    field->SetCaret(2);
    Type("日");
    EXPECT_EQ("añ日b", field->GetText());
    Type("\b\b");
    EXPECT_EQ("ab", field->GetText());
    EXPECT_EQ(1, field->Caret());
    // Only one letter stands before the caret; the other two backspaces find nothing and leave the
    // b alone.
    Type("\b\b\b");
    EXPECT_EQ("b", field->GetText());
    // A tap puts the caret where it lands: here before the only letter.
    Tap({-195, 0});
    Type("<");
    // This lies to the right of the text, so the caret goes behind the last letter.
    Tap({195, 0});
    Type(">");
    EXPECT_EQ("<b>", field->GetText());
}

TEST_F(InputFieldTest, LeavesOutWhatItDoesntTake) {
    // A limit of 0 means no limit. Broken UTF-8 is dropped along with the tab, and only the first
    // point of a decimal and the first @ of an address are kept.
    const struct {
        InputField::Content content;
        int limit;
        const char *typed, *taken;
    } cases[]{
        {InputField::Content::Text, 4, "ñandú!", "ñand"},
        {InputField::Content::Text, 0, "a\tb\xFF\xC3", "ab"},
        {InputField::Content::Number, 0, "+62 812-34x", "6281234"},
        {InputField::Content::Decimal, 0, "-1.5.2", "-1.52"},
        {InputField::Content::Email, 0, "me @home@é.id", "me@home.id"},
        {InputField::Content::Password, 3, "pässe", "päs"},
    };
    for (const auto& c : cases) {
        field->SetText("");
        field->SetContent(c.content);
        field->SetCharacterLimit(c.limit);
        field->Activate();
        Type(c.typed);
        EXPECT_EQ(c.taken, field->GetText()) << c.typed;
    }
    // The last case left three letters in the field, so the text component shows three dots.
    EXPECT_EQ("•••", text->GetText()) << "a password isn't shown";
}

TEST_F(InputFieldTest, KeepsTheCaretInSightInALongText) {
    const std::string address = "a.very.long.address.of.somebody.who.plays@example.org";
    field->SetText(address);
    // SetText leaves the caret at the end, so the end of the address is shown. 380 is the width of
    // the text's rectangle.
    EXPECT_TRUE(address.ends_with(text->GetText()));
    EXPECT_LE(TextLayout::PreferredSize(text->GetText(), text->Style()).x, 380);
    field->SetCaret(0);
    EXPECT_TRUE(address.starts_with(text->GetText()));
    EXPECT_LE(TextLayout::PreferredSize(text->GetText(), text->Style()).x, 380);
}

} // namespace
