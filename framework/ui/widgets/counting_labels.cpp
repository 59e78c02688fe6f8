/*
 * Drives two number labels. One counts: SetTargetValue fixes the whole difference, and OnFrame
 * adds a share of it until the time is up. The other shows its count at once and leaves the motion
 * to a tween.
 */
#include "framework/ui/widgets/counting_labels.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<NumberUpdateAnim> registeredNumberUpdateAnim;
static const Engine::RegisterComponent<TextCountChanger> registeredTextCountChanger;

void NumberUpdateAnim::InitLabel(BigInteger number, const std::string& unit) {
    m_Number = std::move(number);
    m_Unit = unit;
    Show();
}

void NumberUpdateAnim::SetTargetValue(BigInteger number, float duration) {
    if (m_IsChange) {
        // Step and duration stay, so the count runs on as before and jumps to the new target at
        // its end.
        m_TargetNumber = std::move(number);
        return;
    }
    if (number.Equals(m_Number)) return;
    m_StepValue = BigInteger::Subtract(number, m_Number);
    m_TargetNumber = std::move(number);
    m_Duration = duration;
    m_IsChange = true;
}

void NumberUpdateAnim::OnFrame() {
    if (!m_IsChange) return;
    const float frame = Engine::Clock::FrameTime();
    m_Passtime += frame;
    // With 0.5 seconds and frames of 0.125 there are 4 steps, so a difference of 1000 adds 250 a
    // frame. A frame longer than the duration gives 0, and the division is skipped.
    const int steps = frame > 0 ? static_cast<int>(m_Duration / frame) : 0;
    if (steps > 0) m_Number = BigInteger::Add(m_Number, BigInteger::Divide(m_StepValue, steps));
    if (m_Passtime >= m_Duration) {
        m_Number = m_TargetNumber;
        m_Passtime = 0;
        m_IsChange = false;
    }
    Show();
}

void NumberUpdateAnim::Show() {
    if (!m_ShowNumberLabel) m_ShowNumberLabel = Node().Get<Engine::Text>();
    m_ShowNumberLabel->SetText(m_Unit + m_Number.ToString());
}

void TextCountChanger::SetCount(int count, bool anim) {
    if (!m_Label) m_Label = Node().Get<Engine::Text>();
    // Looks at the old count, so it must come before the new one is stored.
    if (m_Count > 0 && anim) Pop();
    m_Count = count;
    m_Label->SetText(std::to_string(count));
}

void TextCountChanger::Pop() {
    // Stops a hop still under way, so that two don't scale the label at once.
    m_Tweener.Kill();
    const Ref<SceneObject> label = &m_Label->Node();
    m_Tweener = Engine::Tweens::Sequence();
    m_Tweener.Append(Engine::Tweens::Scale(label, 1.2f, 0.3f)).Append(Engine::Tweens::Scale(label, 1, 0.2f));
}

} // namespace Tovin
