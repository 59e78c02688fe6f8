/*
 * Fills a bar in two stages: m_Progress runs towards 1 by one unit a second, and the shown value
 * follows it at kFillSpeed. Reports can only push m_Progress ahead, so the bar moves without them,
 * too. Once both are full, a short delay passes before the callback and the closing. Beside this,
 * a timer repeats the caption's jump.
 */
#include "game/ui/home/loading_panel.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/time/timer.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::Clock;
using Tovin::Bind;
using Tovin::Timer;

static const Engine::RegisterComponent<LoadingPanel> registeredLoadingPanel;

// Shares of the bar a second.
static constexpr float kFillSpeed = 0.6f;
// Where the bar waits for what isn't ready.
static constexpr float kAlmostFull = 0.9f;
static constexpr float kDelayTime = 0.15f;
static constexpr float kLetterDelay = 0.1f;

void LoadingPanel::OnUIInit() {
    // With 7 letters a round lasts 1.0 s, but the last letter starts at 0.6 s and lands at 1.1 s,
    // so rounds overlap a little.
    m_TotalDelay = static_cast<float>(m_LoadingTexts.size()) * kLetterDelay + 0.3f;
}

void LoadingPanel::OnOpen() {
    RegisterEvent(EventID::OnUpdateLoadProgress, Bind<&LoadingPanel::OnUpdateLoadProgress>(this));
    m_Progress = 0;
    currentSliderProgress = 0;
    m_IsFakeAddprogress = true;
    m_IsCallbackCalled = false;
}

void LoadingPanel::OnPanelOpen(Tovin::Args args) {
    m_Fill->SetFillAmount(0);
    if (args.Count() > 0) m_EndedCallBack = args.Get<Tovin::Run<>>(0);
    if (args.Count() > 1) m_IsReady = args.Get<Tovin::Delegate<bool()>>(1);
    // Opened again without this, an earlier timer would go on beside the new one.
    Timer::S->Cancel(m_TimerId);
    PlayCaption(0);
    m_TimerId = Timer::S->Post2Scale(Bind<&LoadingPanel::PlayCaption>(this), m_TotalDelay, -1);
}

void LoadingPanel::OnClose() {
    if (Timer::S) Timer::S->Cancel(m_TimerId);
    m_IsLoadOver = false;
    m_IsFakeAddprogress = false;
}

void LoadingPanel::OnUpdateLoadProgress(int, Tovin::Args args) {
    if (args.Count() == 0) return;
    // At 0.5, a report of 0.3 changes nothing and one of 0.8 moves the target to 0.8.
    SetProgress(std::max(m_Progress, args.Get<float>(0)));
    SetFill();
}

void LoadingPanel::SetFill() {
    if (currentSliderProgress < m_Progress) currentSliderProgress += kFillSpeed * Clock::FrameTime();
    // Capped before the test for the end: held at 0.9, the bar can't set m_IsLoadOver. Unhindered
    // it takes about 1.65 s to 0.99, though m_Progress is full after 1 s.
    if (!IsReady()) currentSliderProgress = std::min(currentSliderProgress, kAlmostFull);
    if (currentSliderProgress >= 0.99f) m_IsLoadOver = true;
    currentSliderProgress = std::min(currentSliderProgress, 1.0f);
    m_Fill->SetFillAmount(currentSliderProgress);
}

void LoadingPanel::OnFrame() {
    if (!m_IsFakeAddprogress) return;
    SetProgress(m_Progress + Clock::FrameTime());
    SetFill();
    if (m_Progress < 1 || !m_IsLoadOver) return;
    m_Addtime += Clock::FrameTime();
    if (m_Addtime < kDelayTime || m_IsCallbackCalled) return;
    // Set before the call, so a further frame can't call back twice.
    m_IsCallbackCalled = true;
    m_EndedCallBack();
    CloseSelfPanel();
}

// The letters jump one after the other.
void LoadingPanel::PlayCaption(int) {
    for (size_t i = 0; i < m_LoadingTexts.size(); ++i) {
        const auto& letter = m_LoadingTexts[i];
        const float size = letter->Rect()->Size().y * letter->WorldScale().y;
        // Ends a jump of the last round first, so that the new one doesn't start from a letter in
        // mid-air.
        Engine::Tweens::CompleteAll(letter);
        Engine::Tweens::Jump(letter, letter->Position(), Tovin::RandomHelper::Range(0.5f, 0.7f) * size, 1,
                             0.5f)
            .SetDelay(static_cast<float>(i) * kLetterDelay)
            .SetEase(Engine::Ease::InOutSine);
    }
}

} // namespace Corvanta::Game
