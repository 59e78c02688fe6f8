/*
 * Plays a list of text lines one after another. OnPanelOpen clears the old state and fades in the
 * two pictures; then ShowLine types a line, OnLineComplete waits half a second, and AllowNext lets
 * a tap through to OnClickContinue, which steps the index and goes back to ShowLine. Once the
 * index reaches the end of the list, CloseAndTell closes the panel and runs the callback.
 * m_IsTypewriting and m_IsCanContinueNext together decide whether a tap counts.
 */
#include "guide/panels/my_guide_tips_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/text/helper_text.h"
#include "framework/ui/widgets/motion/tween_helper.h"
#include "game/helpers/game_extensions.h"

namespace Corvanta::Game {

using Engine::Tween;
using Engine::Tweens;
using Tovin::Bind;

static const Engine::RegisterComponent<MyGuideTipsPanel> registeredMyGuideTipsPanel;

static constexpr float kFadeSeconds = 0.2f;
static constexpr float kSecondsPerSign = 0.03f;

void MyGuideTipsPanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    m_ContinueBtn->onClick.Add(Bind<&MyGuideTipsPanel::OnClickContinue>(this));
}

void MyGuideTipsPanel::OnPanelOpen(Tovin::Args args) {
    m_StringArray = args.Get<std::vector<std::string>>(0);
    std::erase_if(m_StringArray, [](const std::string& line) { return Tovin::Helper::Trim(line).empty(); });
    // A second argument of another type clears the callback, so a place can be given as the third
    // one without a callback.
    if (args.Count() > 1) m_EndCallBack = args[1].Is<Tovin::Run<>>() ? args.Get<Tovin::Run<>>(1) : nullptr;
    if (args.Count() > 2) m_Root->SetLocalPosition(args.Get<Engine::Vec3>(2));

    m_TextIndex = 0;
    m_IsCanContinueNext = m_IsTypewriting = false;
    m_TextTween.Kill();
    // A fade-in still running from an earlier opening would call ShowLine in the middle of the new
    // one.
    m_ShowAnimeSequence.Kill();
    m_Pause.Stop();
    m_GuideTips->SetText("");
    m_NextImg->Node().SetActive(false);
    for (const auto& image : {m_GuideManImg, m_GuideTextBgImg}) image->SetColor({1, 1, 1, 0});
    m_ShowAnimeSequence = Tweens::Sequence()
                              .Append(Tweens::Fade(m_GuideManImg, 1, kFadeSeconds))
                              .AppendInterval(0.3f)
                              .Append(Tweens::Fade(m_GuideTextBgImg, 1, kFadeSeconds))
                              .OnComplete([this] { ShowLine(); });
}

void MyGuideTipsPanel::ShowLine() {
    // With no lines at all this holds right after the fade-in: the panel closes and the callback
    // runs without a word shown.
    if (m_TextIndex >= m_StringArray.size()) return CloseAndTell();
    m_GuideTips->SetText("");
    m_NextImg->Node().SetActive(false);
    m_IsTypewriting = true;
    m_TextTween.Kill();
    m_TextTween = Tovin::TweenHelper::DoText(m_GuideTips, m_StringArray[m_TextIndex], kSecondsPerSign)
                      .OnComplete([this] { OnLineComplete(); });
}

void MyGuideTipsPanel::OnLineComplete() {
    constexpr float kUntilNext = 0.5f;
    m_IsTypewriting = false;
    m_Pause = GameExtensions::CallWithDelay(Tovin::Ref<Tovin::Component>(this),
                                            Bind<&MyGuideTipsPanel::AllowNext>(this), kUntilNext);
}

void MyGuideTipsPanel::AllowNext() {
    m_IsCanContinueNext = true;
    m_NextImg->Node().SetActive(true);
    // One endless swing serves all lines. It is relative, so a second one on top would start from
    // wherever the first had moved the mark.
    if (m_NextTween.IsPlaying()) return;
    const Tovin::Ref<Tovin::SceneObject> mark = &m_NextImg->Node();
    m_NextTween =
        Tweens::LocalMove(mark, {10, 0, 0}, 0.25f).SetRelative().SetLoops(Tween::kEndless, Tween::Loop::Yoyo);
}

void MyGuideTipsPanel::OnClickContinue() {
    if (m_IsTypewriting || !m_IsCanContinueNext) return;
    // Taken back before the next line starts, so each pause lets one tap through.
    m_IsCanContinueNext = false;
    ++m_TextIndex;
    ShowLine();
}

void MyGuideTipsPanel::CloseAndTell() {
    // Copied first, so that nothing is read from the panel's field after it has closed.
    const Tovin::Run<> tell = m_EndCallBack;
    CloseSelfPanel();
    if (tell) tell();
}

void MyGuideTipsPanel::CompleteTextImmediately() {
    if (!m_IsTypewriting) return;
    m_TextTween.Complete();
    for (const auto& image : {m_GuideManImg, m_GuideTextBgImg}) image->SetColor({1, 1, 1, 1});
}

void MyGuideTipsPanel::OnClose() {
    m_TextTween.Kill();
    m_ShowAnimeSequence.Kill();
    m_NextTween.Kill();
}

} // namespace Corvanta::Game
