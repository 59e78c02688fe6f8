/*
 * Puts an interface of tracks over a player of single clips, with one completion signal that is
 * emptied whenever an animation is set.
 */
#include "engine/flow/skeletal_animation.h"

namespace Engine {

static const RegisterComponent<SkeletalAnimation> registeredSkeletalAnimation;

Signal<>& SkeletalAnimation::SetAnimation(int track, std::string_view name, bool loops) {
    if (track != 0) ReportOnce("track " + std::to_string(track) + " doesn't exist, track 0 plays instead");
    // Listeners of the animation before go too, so callers connect anew each time.
    m_Completed.Clear();
    Start(name, loops);
    return m_Completed;
}

void SkeletalAnimation::Initialize() {
    m_Completed.Clear();
    Clear();
}

void SkeletalAnimation::OnStep() {
    if (Current().empty() && !m_StartingAnimation.empty())
        SetAnimation(0, m_StartingAnimation, m_StartingLoop);
}

} // namespace Engine
