#pragma once

#include <map>
#include <set>

#include "engine/flow/clip_player.h"

namespace Engine {

// Plays its set's clips as named booleans and triggers ask for, along the set's transitions. Begins with the
// first clip, and begins anew, with all parameters forgotten, when its object was deactivated meanwhile.
class Animator final : public ClipPlayer {
public:
    void SetBool(std::string_view name, bool value);
    bool GetBool(std::string_view name) const;
    // Stays set until a transition uses it.
    void SetTrigger(std::string_view name);
    void ResetTrigger(std::string_view name);

    // Passes to a clip at once, without a transition.
    void Play(std::string_view clip, float normalizedTime = 0);
    // Shows that moment of a clip and stays there until something else is played.
    void Hold(std::string_view clip, float normalizedTime);

private:
    void OnStep() override;
    void OnClipEnd() override;
    void OnReset() override;
    bool Applies(const AnimationTransition& transition, bool isAtEnd) const;
    bool Pass(bool isAtEnd);
    void CheckName(std::string_view name) const;

    std::map<std::string, bool, std::less<>> m_Bools;
    std::set<std::string, std::less<>> m_Triggers;
    bool m_IsHeld = false;
};

} // namespace Engine
