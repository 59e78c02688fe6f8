#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/ui/control.h"
#include "engine/ui/text.h"

namespace Engine {

// A line of text that the player types while the field is selected.
class InputField final : public Control, public IPointerClick, public IDrawable {
public:
    enum class Content { Text, Number, Decimal, Email, Password };

    InputField() : Control(1) {}

    const std::string& GetText() const { return m_Text; }
    // Characters that the field doesn't take are left out.
    void SetText(std::string_view text);
    void SetContent(Content content);
    // In characters; 0: no limit.
    void SetCharacterLimit(int limit) { m_CharacterLimit = limit; }

    // Shows the text, on one line that moves along with the caret.
    void SetTextComponent(Ref<Text> text) { m_TextComponent = std::move(text); }
    // Shown while the field is empty.
    void SetPlaceholder(Ref<Graphic> placeholder) { m_Placeholder = std::move(placeholder); }

    // After each change, by the player or by code.
    Signal<const std::string&> onValueChanged;
    // When the player confirms with the return key.
    Signal<const std::string&> onSubmit;

    // Selects the field, which begins the typing.
    void Activate();
    bool IsTyping() const;
    // Before which character typed text goes.
    int Caret() const { return m_Caret; }
    void SetCaret(int character);

    void OnPointerClick(const PointerEvent& event) override;
    IDrawable* AsDrawable() override { return IsEnabled() ? this : nullptr; }
    // The caret.
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        Control::Fields(v);
        v("m_Text", m_Text);
        v("m_Content", m_Content);
        v("m_CharacterLimit", m_CharacterLimit);
        v("m_TextComponent", m_TextComponent);
        v("m_Placeholder", m_Placeholder);
    }

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    void Type(std::string_view typed);
    void Change(std::string text, int caret);
    bool Takes(std::string_view text, std::string_view character) const;
    std::string Filtered(std::string_view text, std::string_view before, std::string_view after) const;

    void Show();
    // What stands for the characters from one up to another on the screen: dots for a password.
    std::string Display(int from, int to) const;
    float WidthOf(int from, int to) const;
    // Where the shown text begins, in the text component's space.
    float ShownLeft() const;

    std::string m_Text;
    Content m_Content = Content::Text;
    int m_CharacterLimit = 0;
    Ref<Text> m_TextComponent;
    Ref<Graphic> m_Placeholder;

    int m_Caret = 0;
    double m_CaretMoved = 0;
    // The characters for which there is room.
    int m_ShownFrom = 0;
    int m_ShownTo = 0;
    float m_ShownWidth = 0;
    float m_CaretOffset = 0; // from where the shown text begins
};

} // namespace Engine
