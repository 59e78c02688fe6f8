#pragma once

#include <string>
#include <vector>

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
    struct Parameter {
        std::string name;
        bool isOn = false;
        bool isTrigger = false;
    };

    void OnStep() override;
    void OnClipEnd() override;
    void OnReset() override;
    const Parameter* Find(std::string_view name) const;
    void Set(std::string_view name, bool isOn, bool isTrigger);
    bool Applies(const AnimationTransition& transition, bool isAtEnd) const;
    bool Pass(bool isAtEnd);
    void ReportIfUnused(std::string_view name) const;

    std::vector<Parameter> m_Parameters; // those ever used
    bool m_HasNews = true;               // since no transition applied
    bool m_IsHeld = false;
};

} // namespace Engine
