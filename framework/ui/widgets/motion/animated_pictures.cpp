/*
 * Moves, turns, fades and scales pictures in four components that share no state. The swing is a
 * routine that steps once a frame until it has died down, the cloud is placed anew in every
 * OnFrame, and the stars and the card hand their work to tweens. Whatever can be started again
 * first stops its predecessor where both would drive the same value.
 */
#include "framework/ui/widgets/motion/animated_pictures.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/maths/random_helper.h"

namespace Tovin {

static const Engine::RegisterComponent<CircleRotateAnim> registeredCircleRotateAnim;
static const Engine::RegisterComponent<CloudAnim> registeredCloudAnim;
static const Engine::RegisterComponent<StarAnim> registeredStarAnim;
static const Engine::RegisterComponent<FlipAnim> registeredFlipAnim;

using Engine::Clock;
using Engine::Tweens;
using Engine::Vec3;

// --- CircleRotateAnim ---

void CircleRotateAnim::OnEnabled() {
    // The rotation and m_PreRotateAngle are reset together, as the latter is the share of the
    // swing in the former.
    if (m_Target) m_Target->SetLocalEuler(Vec3(0));
    m_PreRotateAngle = 0;
}

void CircleRotateAnim::StartAction() {
    float decay = m_DecalFactor, amplitude = m_MaxOffsetAngle;
    if (m_RandomDecalFactor) {
        // The lower limit of 2 keeps the swing shrinking, without which the routine wouldn't end.
        decay = std::max(decay + static_cast<float>(RandomHelper::Range(-5, 5)), 2.0f);
        amplitude = std::max(amplitude + static_cast<float>(RandomHelper::Range(-10, 10)), 5.0f);
    }
    // A swing that is stopped here doesn't reach OnFinish. Its tilt stays in m_PreRotateAngle, and
    // the first step of the new swing takes it back.
    StopAllRoutines();
    StartRoutine(Swing(amplitude, decay));
}

Engine::Routine CircleRotateAnim::Swing(float amplitude, float decay) {
    float phase = 0, seconds = 0;
    // The amplitude falls evenly with time: 45 degrees at a decay of 10 are 25 after two seconds
    // and gone after 4.5.
    for (float left = amplitude; left > 0; left = amplitude - seconds * decay) {
        const float angle = left * std::sin(glm::radians(phase));
        phase += m_RotateSpeed * Clock::FrameTime();
        seconds += Clock::FrameTime();
        if (!m_Target) co_return;
        // Only the difference to the last frame is applied, so a turn that something else gives
        // the target meanwhile is kept.
        m_Target->SetLocalRotation(m_Target->LocalRotation() *
                                   Engine::FromEuler({0, 0, angle - m_PreRotateAngle}));
        m_PreRotateAngle = angle;
        co_await Engine::NextFrame();
    }
    if (OnFinish) OnFinish();
}

// --- CloudAnim ---

void CloudAnim::OnWake() {
    // Each path counts its height from this place; counted from the current one, the heights would
    // add up.
    m_OriPosition = Node().LocalPosition();
    ChoosePath(false);
}

void CloudAnim::ChoosePath(bool startsAtEdge) {
    const bool driftsLeft = RandomHelper::Range(0, 10) >= 6;
    // m_SpeedX is an upper limit that counts only above 30; the default of 10 gives a speed of 30.
    const float speed = std::trunc(m_SpeedX > 30 ? RandomHelper::Range(30.0f, m_SpeedX) : 30);
    m_CurrentSpeed = driftsLeft ? -speed : speed;
    m_BaseY = m_OriPosition.y + static_cast<float>(RandomHelper::Range(10, 100));
    if (startsAtEdge) Node().SetLocalPosition({driftsLeft ? m_Rect.Max().x : m_Rect.min.x, m_BaseY, 0});
    m_R = RandomHelper::Range(15.0f, m_Rect.size.y);
}

void CloudAnim::OnFrame() {
    Vec3 place = Node().LocalPosition();
    place.x += m_CurrentSpeed * Clock::FrameTime();
    // The wave hangs on the place and not on time, one rise and fall in about 209 units, so a
    // faster cloud also bobs faster.
    place.y = m_BaseY + std::sin(place.x * 0.03f) * m_R;
    Node().SetLocalPosition(place);
    if (place.x < m_Rect.min.x || place.x > m_Rect.Max().x) ChoosePath(true);
}

// --- StarAnim ---

// Fades to the one opacity and then to the other, each over a time by chance.
static Engine::Sequence Twinkle(const Ref<Engine::Image>& star, float first, Engine::Vec2 firstSeconds,
                                float second, Engine::Vec2 secondSeconds) {
    // The times are drawn once, when the sequence is built: a looping star repeats its own rhythm,
    // while its neighbours have others.
    Engine::Sequence twinkle = Tweens::Sequence();
    twinkle.Append(Tweens::Fade(star, first, RandomHelper::Range(firstSeconds.x, firstSeconds.y)));
    twinkle.Append(Tweens::Fade(star, second, RandomHelper::Range(secondSeconds.x, secondSeconds.y)));
    return twinkle;
}

const std::vector<Ref<Engine::Image>>& StarAnim::Stars() {
    if (m_Stars.empty()) m_Stars = Node().GetAllInChildren<Engine::Image>();
    return m_Stars;
}

void StarAnim::OnWake() {
    if (!m_IsAutoPlay) return;
    for (const Ref<Engine::Image>& star : Stars()) {
        Twinkle(star, 0, {1, 2}, 1, {0.5f, 2})
            .SetDelay(RandomHelper::Range(1.0f, 4.0f))
            .SetLoops(Engine::Tween::kEndless);
    }
}

void StarAnim::ShowOnce() {
    for (const Ref<Engine::Image>& star : Stars()) {
        // Otherwise the endless twinkling from OnWake would go on changing the same opacity.
        Tweens::KillAll(star);
        Twinkle(star, 1, {0.2f, 0.5f}, 0, {0.5f, 1}).SetDelay(1);
    }
}

Engine::Routine StarAnim::Loop() {
    while (true) {
        for (const Ref<Engine::Image>& star : Stars()) {
            Tweens::KillAll(star);
            Twinkle(star, 1, {0.2f, 0.3f}, 0, {0.5f, 0.6f}).SetDelay(0.8f);
        }
        // A round takes at most 0.8 + 0.3 + 0.6 = 1.7 seconds, so it is over before the next one
        // kills its tweens.
        co_await Engine::Seconds(1.8);
    }
}

// --- FlipAnim ---

void FlipAnim::FlipPage() { FlipPage(Engine::Ease::OutQuad, 0.3f); }

void FlipAnim::FlipPage(Engine::Ease ease, float duration) {
    // Of a flip that is still under way; it would bring back both sides.
    m_Hiding.Kill();
    m_Showing.Kill();
    // Both pages start from a full front and a closed back, even if the last flip was cut short.
    // The back waits for one duration until the front is narrow, so a flip of 0.3 takes 0.6
    // seconds.
    m_FrontPage->SetLocalScale(1);
    m_BackPage->SetLocalScale({0, 1, 1});
    m_Hiding = Tweens::Scale(m_FrontPage, {0, 1, 1}, duration).SetEase(ease);
    m_Showing = Tweens::Scale(m_BackPage, {1, 1, 1}, duration).SetEase(ease).SetDelay(duration);
    // The tweens have their pages already; the swap only makes the next flip start from the page
    // that is now coming up.
    std::swap(m_FrontPage, m_BackPage);
}

} // namespace Tovin
