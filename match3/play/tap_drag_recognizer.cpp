#include "match3/play/tap_drag_recognizer.h"

#include "engine/base/clock.h"
#include "match3/board/elements/element_item_controller.h"

namespace Match3Engine {

using Engine::Clock;
using Engine::Vec2;

namespace {

// How far the finger moves before it is clear where to. Somebody who taps twice in a hurry slips more easily.
constexpr float kDragDistance = 0.1f;
constexpr float kSlipOfSecondTap = 0.3f;
// Between the two presses of a double tap, and how long the second may last.
constexpr double kDoubleTapSeconds = 0.4;
constexpr double kPatience = 0.3;

} // namespace

void TapDragRecognizer::Press(const Item& item, Engine::Vec3 place) {
    m_Item = item;
    m_From = m_To = place;
    m_PressTime = Clock::Time();
    m_IsDown = true;
    m_IsDrag = m_IsDragOver = false;
}

void TapDragRecognizer::Move(Engine::Vec3 place) {
    if (!m_IsDown) return;
    m_To = place;
    const float slip = IsSecondPress() ? kSlipOfSecondTap : kDragDistance;
    m_IsDrag |= glm::distance(Vec2(m_From), Vec2(m_To)) > slip;
}

TapDragRecognizer::Tap TapDragRecognizer::Lift() {
    if (!std::exchange(m_IsDown, false)) return Tap::None;
    m_LiftTime = Clock::Time();
    const bool isSecond = IsSecondPress();
    m_TappedItem = nullptr;
    if (m_IsDrag) return Tap::None;
    if (isSecond && m_LiftTime - m_PressTime < kDoubleTapSeconds) return Tap::Double;
    m_TappedItem = m_Item;
    m_TapTime = m_PressTime;
    return Tap::Single;
}

void TapDragRecognizer::Cancel() {
    m_IsDown = false;
    m_IsDragOver = true;
    m_TappedItem = nullptr;
}

TapDragRecognizer::Item TapDragRecognizer::DraggedItem() const {
    const bool isWanted = m_IsDown || Clock::Time() - m_LiftTime <= kPatience;
    return isWanted && !m_IsDragOver ? m_Item : nullptr;
}

bool TapDragRecognizer::IsSecondPress() const {
    return m_TappedItem && m_TappedItem == m_Item && m_PressTime - m_TapTime < kDoubleTapSeconds;
}

} // namespace Match3Engine
