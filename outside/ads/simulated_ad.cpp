/*
 * Plays a simulated ad over the game and tells the MediatedAd what becomes of it. Show
 * instantiates the picture and Begin sets it up; OnFrame then adds up the time watched and calls
 * Finish once the ad's length is reached. Closing hands over to onClosed, which must not be empty,
 * or Close does nothing.
 */
#include "outside/ads/simulated_ad.h"

#include <cmath>

#include "engine/assets/assets.h"
#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "outside/ads/mediated_ad.h"

namespace Outside {

using Engine::Clock;

static const Engine::RegisterComponent<SimulatedAd> registeredSimulatedAd;

namespace {

constexpr double kVideoSeconds = 5;
constexpr double kSecondsUntilClosable = 3; // of what gives no reward
constexpr double kLongestSeconds = 20;

} // namespace

bool SimulatedAd::Show(const std::shared_ptr<MediatedAd>& ad, std::function<void()> onClosed) {
    const auto picture = Engine::Assets::Load<Engine::SceneObject>("UI/SimulatedAd");
    // The ad has been told nothing by then and onClosed won't be called, so the caller has to act
    // on false.
    if (!picture) return false;
    const auto node = Engine::Instantiate(picture);
    node->KeepAcrossScenes();
    node->Get<SimulatedAd>()->Begin(ad, std::move(onClosed));
    return true;
}

void SimulatedAd::Begin(const std::shared_ptr<MediatedAd>& ad, std::function<void()> onClosed) {
    m_Ad = ad;
    m_OnClosed = std::move(onClosed);
    m_Close->onClick.Add(Engine::Bind<&SimulatedAd::Close>(this));
    m_More->onClick.Add(Engine::Bind<&SimulatedAd::OnMore>(this));
    m_Message->SetText(IsRewarded() ? "Watch to the end for your reward" : "The game goes on in a moment");
    m_Gift->SetActive(IsRewarded());
    m_Film->SetActive(!IsRewarded());
    m_Close->Node().SetActive(IsRewarded());
    m_Done->SetActive(false);
    // Taken back in OnGone rather than in Close, so that it also ends when the object goes another
    // way.
    KeepGameBack(+1);
    m_Ad->TellShown();
}

void SimulatedAd::OnFrame() {
    const double length = IsRewarded() ? kVideoSeconds : kSecondsUntilClosable;
    m_Watched += Clock::UnscaledFrameTime();
    m_Progress->SetFillAmount(static_cast<float>(m_Watched / length));
    // Rounded up: with 2.3 of 5 seconds watched it shows 3, and 0 only at the end.
    m_Countdown->SetText(std::to_string(static_cast<int>(std::ceil(std::max(length - m_Watched, 0.0)))));
    if (m_Watched >= length && !m_IsOver) Finish();
    if (m_Watched >= kLongestSeconds && !IsRewarded()) Close();
}

void SimulatedAd::Finish() {
    m_IsOver = true;
    m_Countdown->Node().SetActive(false);
    m_Done->SetActive(true);
    m_Close->Node().SetActive(true);
    m_Message->SetText(IsRewarded() ? "The reward is yours!" : "Thank you! You can go on now.");
    if (!IsRewarded()) return;
    m_Ad->TellCompleted();
    m_Ad->TellRewarded();
}

void SimulatedAd::OnMore() {
    m_MoreText->SetText("A real ad opens a page now");
    m_Ad->TellClicked();
}

void SimulatedAd::Close() {
    if (!m_OnClosed) return;
    Engine::Destroy(Engine::Ref<Engine::SceneObject>(&Node()));
    // Emptied before it is called, so a second Close, by tap or by time-out, calls nothing.
    std::exchange(m_OnClosed, nullptr)();
}

void SimulatedAd::OnGone() {
    if (m_Ad) KeepGameBack(-1);
}

bool SimulatedAd::IsRewarded() const { return m_Ad->Format() == AdFormat::RewardedVideo; }

void SimulatedAd::KeepGameBack(int change) {
    // A count, not a flag: of two ads at once, the first to go leaves 1, and the game stays
    // covered and muted.
    static int s_Shown = 0;
    s_Shown += change;
    Engine::Input::SetCovered(s_Shown > 0);
    Engine::Mixer::SetMuted(s_Shown > 0);
}

} // namespace Outside
