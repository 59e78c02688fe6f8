#include "engine/flow/animator.h"

#include <algorithm>

namespace Engine {

static const RegisterComponent<Animator> registered;

// --- parameters ---

void Animator::SetBool(std::string_view name, bool value) {
    CheckName(name);
    const auto found = m_Bools.find(name);
    if (found != m_Bools.end()) found->second = value;
    else m_Bools.emplace(name, value);
}

bool Animator::GetBool(std::string_view name) const {
    const auto found = m_Bools.find(name);
    return found != m_Bools.end() && found->second;
}

void Animator::SetTrigger(std::string_view name) {
    CheckName(name);
    if (!m_Triggers.contains(name)) m_Triggers.emplace(name);
}

void Animator::ResetTrigger(std::string_view name) {
    if (const auto found = m_Triggers.find(name); found != m_Triggers.end()) m_Triggers.erase(found);
}

void Animator::CheckName(std::string_view name) const {
    if (!Clips()) return ReportOnce("it has no clips");
    const auto& all = Clips()->transitions;
    const bool isUsed = std::any_of(all.begin(), all.end(), [&](const AnimationTransition& transition) {
        const std::string_view when = transition.when;
        return when == name || (when.starts_with('!') && when.substr(1) == name);
    });
    if (!isUsed) ReportOnce("no transition asks for '" + std::string(name) + "'");
}

// --- clips ---

void Animator::Play(std::string_view clip, float normalizedTime) {
    m_IsHeld = false;
    const AnimationClip* found = Clips() ? Clips()->Find(clip) : nullptr;
    Start(clip, found && found->loops, normalizedTime);
}

void Animator::Hold(std::string_view clip, float normalizedTime) {
    Play(clip, normalizedTime);
    Freeze();
    m_IsHeld = true;
}

bool Animator::Applies(const AnimationTransition& transition, bool isAtEnd) const {
    if (!transition.from.empty() && transition.from != Current()) return false;
    if (transition.when.empty()) return isAtEnd;
    if (m_Triggers.contains(transition.when)) return true;
    // A boolean stays as it is, so it doesn't start the same clip over and over.
    if (transition.to == Current()) return false;
    return transition.when[0] == '!' ? !GetBool(std::string_view(transition.when).substr(1)) : GetBool(transition.when);
}

bool Animator::Pass(bool isAtEnd) {
    for (const AnimationTransition& transition : Clips()->transitions) {
        if (!Applies(transition, isAtEnd)) continue;
        ResetTrigger(transition.when);
        Play(transition.to);
        return true;
    }
    return false;
}

void Animator::OnStep() {
    if (m_IsHeld || !Clips() || Clips()->clips.empty()) return;
    if (Current().empty()) Play(Clips()->clips[0].name);
    Pass(false);
}

void Animator::OnClipEnd() {
    if (!IsPlaying() && Clips()) Pass(true);
}

void Animator::OnReset() {
    m_Bools.clear();
    m_Triggers.clear();
    m_IsHeld = false;
}

} // namespace Engine
