/*
 * Chooses which clip of the set plays next. Setting a parameter only stores it and marks that
 * there is news; the next step then goes through the transitions in order and starts the target of
 * the first that applies. Transitions without a condition wait for the end of a clip instead.
 * Playing a clip raises the mark too, because other transitions may apply from there.
 */
#include "engine/flow/animator.h"

#include <algorithm>

namespace Engine {

static const RegisterComponent<Animator> registeredAnimator;

// --- parameters ---

void Animator::SetBool(std::string_view name, bool value) { Set(name, value, false); }
void Animator::SetTrigger(std::string_view name) { Set(name, true, true); }
void Animator::ResetTrigger(std::string_view name) { Set(name, false, true); }

bool Animator::GetBool(std::string_view name) const {
    const Parameter* parameter = Find(name);
    return parameter && parameter->isOn;
}

const Animator::Parameter* Animator::Find(std::string_view name) const {
    const auto found = std::find_if(m_Parameters.begin(), m_Parameters.end(),
                                    [&](const Parameter& parameter) { return parameter.name == name; });
    return found == m_Parameters.end() ? nullptr : &*found;
}

void Animator::Set(std::string_view name, bool isOn, bool isTrigger) {
    auto* parameter = const_cast<Parameter*>(Find(name));
    if (!parameter) {
        // Happens once per name, as the parameter stays in the list from then on.
        ReportIfUnused(name);
        parameter = &m_Parameters.emplace_back(Parameter{std::string(name)});
    }
    parameter->isOn = isOn;
    parameter->isTrigger = isTrigger;
    m_HasNews = true;
}

void Animator::ReportIfUnused(std::string_view name) const {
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
    m_HasNews = true;
    const AnimationClip* found = Clips() ? Clips()->Find(clip) : nullptr;
    Start(clip, found && found->loops, normalizedTime);
}

void Animator::Hold(std::string_view clip, float normalizedTime) {
    Play(clip, normalizedTime);
    Freeze();
    // Set last, because Play clears it. Freeze stops the time, and this keeps OnStep from taking a
    // transition away from the held clip.
    m_IsHeld = true;
}

bool Animator::Applies(const AnimationTransition& transition, bool isAtEnd) const {
    if (!transition.from.empty() && transition.from != Current()) return false;
    const std::string_view when = transition.when;
    if (when.empty()) return isAtEnd;
    // A boolean that was never set counts as false, so this can apply from the start.
    if (when.starts_with('!')) return !GetBool(when.substr(1)) && transition.to != Current();
    const Parameter* parameter = Find(when);
    // A boolean stays on, so it must not start the same clip over and over.
    return parameter && parameter->isOn && (parameter->isTrigger || transition.to != Current());
}

bool Animator::Pass(bool isAtEnd) {
    for (const AnimationTransition& transition : Clips()->transitions) {
        if (!Applies(transition, isAtEnd)) continue;
        const Parameter* used = Find(transition.when);
        // Used up before the clip starts, or it could set off another transition at the next step.
        if (used && used->isTrigger) ResetTrigger(transition.when);
        Play(transition.to);
        return true;
    }
    return false;
}

void Animator::OnStep() {
    if (m_IsHeld || !Clips() || Clips()->clips.empty()) return;
    if (Current().empty()) Play(Clips()->clips[0].name);
    // After a transition the mark stays, so the next step tries again from the new clip. Once none
    // applies, the search rests until a parameter is set or a clip is played.
    if (m_HasNews) m_HasNews = Pass(false);
}

void Animator::OnClipEnd() {
    // At the end of a loop the clip is still playing, so only clips that don't loop pass on here.
    if (!IsPlaying() && Clips()) Pass(true);
}

void Animator::OnReset() {
    for (Parameter& parameter : m_Parameters) parameter.isOn = false;
    m_IsHeld = false;
}

} // namespace Engine
