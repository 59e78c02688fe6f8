/*
 * Edits one line of text and draws its caret. Text from code and from the player goes through
 * Filtered, which drops what the content type or the limit refuses, and then through Change, which
 * stores it, moves the caret and signals listeners. The caret counts characters while the string
 * is indexed in bytes, so ByteOf translates before each cut. Show picks the stretch of text that
 * fits and keeps its measurements, which clicks and Draw rely on later.
 */
#include "engine/ui/input_field.h"

#include "engine/base/clock.h"
#include "engine/base/utf8.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<InputField> registeredInputField;

namespace {

// Length in bytes of the character that begins there; 0 for what is no UTF-8.
size_t LengthAt(std::string_view text, size_t at) {
    const auto lead = static_cast<unsigned char>(text[at]);
    // Stays 0 for a byte that can't begin a character, such as 0x80 to 0xC1; the loop below then
    // does nothing.
    size_t length = 0;
    if (lead < 0x80) length = 1;
    else if (lead >= 0xC2 && lead < 0xF5) length = lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    if (at + length > text.size()) return 0;
    for (size_t i = 1; i < length; ++i)
        if (BeginsCharacter(text[at + i])) return 0;
    return length;
}

// Where the character of that index begins, in bytes.
size_t ByteOf(std::string_view text, int character) {
    // A broken byte counts as one character, so the loop always advances. An index past the end
    // gives the size. In "aéb", character 2 begins at byte 3, as é takes two.
    size_t at = 0;
    while (character-- > 0 && at < text.size()) at += std::max<size_t>(LengthAt(text, at), 1);
    return at;
}

} // namespace

// --- text ---

bool InputField::Takes(std::string_view text, std::string_view character) const {
    const char c = character[0];
    const auto isMissing = [&](char once) { return text.find(once) == std::string_view::npos; };
    // The cast matters where char is signed: the first byte of é would be negative and pass for a
    // control character.
    if (static_cast<unsigned char>(c) < 0x20 || c == 0x7F) return false;
    const bool isDigit = c >= '0' && c <= '9';
    switch (m_Content) {
        case Content::Number:
            return isDigit || (c == '-' && text.empty());
        case Content::Decimal:
            return isDigit || (c == '-' && text.empty()) || (c == '.' && isMissing('.'));
        case Content::Email:
            return character.size() == 1 && c != ' ' && (c != '@' || isMissing('@'));
        default:
            return true;
    }
}

std::string InputField::Filtered(std::string_view text, std::string_view before,
                                 std::string_view after) const {
    std::string taken(before);
    // Zero or negative once the limit is reached, and then nothing is taken. With a limit of 5 and
    // two characters on each side of the caret, "xyz" gives "x".
    int room =
        m_CharacterLimit > 0 ? m_CharacterLimit - CountCharacters(before) - CountCharacters(after) : 1 << 30;
    for (size_t at = 0; at < text.size() && room > 0;) {
        const size_t length = LengthAt(text, at);
        const std::string_view character = text.substr(at, length);
        at += std::max<size_t>(length, 1);
        // Judged against what was taken so far together with what follows the caret: as Decimal,
        // "1.2.3" becomes "1.23", since the second point finds the first.
        if (length == 0 || !Takes(taken + std::string(after), character)) continue;
        taken += character;
        --room;
    }
    return taken.substr(before.size());
}

void InputField::SetText(std::string_view text) {
    std::string taken = Filtered(text, "", "");
    // Counted before the call, as the move may empty the string before the other argument is
    // worked out.
    const int length = CountCharacters(taken);
    Change(std::move(taken), length);
}

// The text already there is filtered again under the new rules: "12.5" becomes "125" as Number,
// with the caret at its end.
void InputField::SetContent(Content content) {
    m_Content = content;
    SetText(std::string(m_Text));
    Show();
}

void InputField::Change(std::string text, int caret) {
    const bool isNew = text != m_Text;
    m_Text = std::move(text);
    SetCaret(caret);
    // Comes last, so that a handler finds text, caret and display in agreement and may itself set
    // the text.
    if (isNew) onValueChanged(m_Text);
}

void InputField::SetCaret(int character) {
    m_Caret = std::clamp(character, 0, CountCharacters(m_Text));
    m_CaretMoved = Clock::UnscaledTime();
    Show();
}

// Handles runs of plain text, backspaces and returns in order. Whether the field is still typing
// is asked each round, as a handler may deselect or disable it; the rest of the input is then
// dropped.
void InputField::Type(std::string_view typed) {
    while (!typed.empty() && IsTyping()) {
        const size_t end = std::min(typed.find_first_of("\b\n"), typed.size());
        const size_t at = ByteOf(m_Text, m_Caret);
        const std::string before = m_Text.substr(0, at), after = m_Text.substr(at);
        if (end > 0) {
            const std::string taken = Filtered(typed.substr(0, end), before, after);
            Change(before + taken + after, m_Caret + CountCharacters(taken));
            typed.remove_prefix(end);
            continue;
        }
        if (typed[0] == '\n') {
            // Deselected before the signal, so a handler that activates the field again keeps it
            // selected.
            PointerEvents::Select({});
            onSubmit(m_Text);
        } else if (m_Caret > 0) {
            // Cuts by character, not by byte: with the caret after "aé", both bytes of é go.
            Change(before.substr(0, ByteOf(before, m_Caret - 1)) + after, m_Caret - 1);
        }
        typed.remove_prefix(1);
    }
}

// --- the player ---

void InputField::Activate() {
    if (!IsInteractable()) return;
    PointerEvents::Select(&Node());
    SetCaret(CountCharacters(m_Text));
}

bool InputField::IsTyping() const { return PointerEvents::Selected() == &Node() && IsInteractable(); }

void InputField::OnPointerClick(const PointerEvent& event) {
    if (!IsInteractable()) return;
    const RectTransform* rect = m_TextComponent ? m_TextComponent->Node().Rect() : nullptr;
    const auto point = rect ? FromScreen(*rect, event.position, event.camera) : std::nullopt;
    if (!point) return;
    // Between the two characters whose border is nearest.
    int caret = m_ShownFrom;
    const float left = ShownLeft();
    // With characters 10 wide, a click 14 from the left passes the middle of the first at 5 but
    // not that of the second at 15, so the caret lands between them.
    while (caret < m_ShownTo &&
           (WidthOf(m_ShownFrom, caret) + WidthOf(m_ShownFrom, caret + 1)) / 2 < point->x - left) {
        ++caret;
    }
    SetCaret(caret);
}

void InputField::OnEnabled() {
    Control::OnEnabled();
    if (m_TextComponent) {
        TextStyle style = m_TextComponent->Style();
        // The widths measured here hold only for a single line at a fixed size.
        style.wraps = style.isBestFit = false;
        style.alignY = AlignY::Middle;
        m_TextComponent->SetStyle(style);
    }
    Show();
}

void InputField::OnFrame() {
    Control::OnFrame();
    if (const std::string_view typed = Input::TypedText(); !typed.empty() && IsTyping()) Type(typed);
}

// --- looks ---

std::string InputField::Display(int from, int to) const {
    std::string shown;
    if (m_Content == Content::Password) {
        for (int i = from; i < to; ++i) shown += "•";
        return shown;
    }
    const size_t begin = ByteOf(m_Text, from);
    return m_Text.substr(begin, ByteOf(m_Text, to) - begin);
}

float InputField::WidthOf(int from, int to) const {
    // With an end mark, as spaces at the end of a line may have no width.
    const TextStyle& style = m_TextComponent->Style();
    return TextLayout::PreferredSize(Display(from, to) + "|", style).x -
           TextLayout::PreferredSize("|", style).x;
}

void InputField::Show() {
    if (m_Placeholder) m_Placeholder->SetEnabled(m_Text.empty());
    if (!m_TextComponent) return;
    const RectTransform* rect = m_TextComponent->Node().Rect();
    const float room = rect && rect->Size().x > 0 ? rect->Size().x : std::numeric_limits<float>::max();
    const int length = CountCharacters(m_Text);
    // With characters 10 wide and room for 30, five characters and the caret at the end show 2 to
    // 5. Moving the caret to 1 pulls the start back to 1, and the end is then trimmed to 4, never
    // to before the caret.
    m_ShownFrom = std::min(m_ShownFrom, m_Caret);
    while (m_ShownFrom < m_Caret && WidthOf(m_ShownFrom, m_Caret) > room) ++m_ShownFrom;
    // Room that became free at the end is filled from the front.
    while (m_ShownFrom > 0 && WidthOf(m_ShownFrom - 1, length) <= room) --m_ShownFrom;
    m_ShownTo = length;
    while (m_ShownTo > m_Caret && WidthOf(m_ShownFrom, m_ShownTo) > room) --m_ShownTo;
    m_TextComponent->SetText(Display(m_ShownFrom, m_ShownTo));
    m_CaretOffset = WidthOf(m_ShownFrom, m_Caret);
    m_ShownWidth = WidthOf(m_ShownFrom, m_ShownTo);
}

// Needs a text component with a rectangle, which callers check first. Of 80 free units, centred
// text begins 40 in and right-aligned text 80.
float InputField::ShownLeft() const {
    const Rect rect = m_TextComponent->Node().Rect()->LocalRect();
    const float free = rect.size.x - m_ShownWidth;
    const AlignX align = m_TextComponent->Style().alignX;
    return rect.min.x + (align == AlignX::Left ? 0 : align == AlignX::Center ? free / 2 : free);
}

void InputField::Draw(DrawList& list, const DrawState& state) {
    if (!m_TextComponent || !m_TextComponent->Node().Rect() || !IsTyping()) return;
    const double shownFor = Clock::UnscaledTime() - m_CaretMoved;
    // Visible in the first half of each second since the caret last moved, so it shows at once
    // after every keystroke: at 0.3 yes, at 0.7 no, at 1.2 again.
    if (std::fmod(shownFor, 1.0) >= 0.5) return;
    const SceneObject& node = m_TextComponent->Node();
    const float height = m_TextComponent->Style().size * 1.15f, width = 3;
    const float x = ShownLeft() + m_CaretOffset, y = node.Rect()->LocalRect().Center().y - height / 2;
    const uint32_t color = Pack(m_TextComponent->GetColor());
    const auto corner = [&](float right, float up) {
        return Vertex{node.ToWorld({x + right * width, y + up * height, 0}), {right, up}, color};
    };
    const Vertex quad[]{corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
    list.AddQuads(state, quad, nullptr);
}

} // namespace Engine
