/*
 * Plays one clip at a time on request and passes its ends on as named events to components on the
 * same object. If it plays automatically, the first step starts the set's first clip unless Play
 * came earlier; after a reset this happens again.
 */
#include "engine/flow/animation.h"

#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Animation> registeredAnimation;

void Animation::Play(std::string_view clip) {
    m_HasBegun = true;
    if (clip.empty() && Clips() && !Clips()->clips.empty()) clip = Clips()->clips[0].name;
    const AnimationClip* found = Clips() ? Clips()->Find(clip) : nullptr;
    Start(clip, found && found->loops);
}

void Animation::AddEndEvent(std::string clip, std::string function) {
    m_EndEvents.emplace_back(std::move(clip), std::move(function));
}

void Animation::OnStep() {
    if (m_PlaysAutomatically && !m_HasBegun) Play();
}

void Animation::OnClipEnd() {
    // Copied, as is the function's name below, because a receiver may start another clip or add
    // events.
    const std::string ended = Current();
    for (size_t i = 0; i < m_EndEvents.size(); ++i) {
        if (m_EndEvents[i].first != ended) continue;
        const std::string function = m_EndEvents[i].second;
        const auto receivers = Node().GetAll<IAnimationEventReceiver>();
        if (receivers.empty()) ReportOnce("nobody receives the event '" + function + "'");
        for (const auto& receiver : receivers)
            if (receiver) receiver->OnAnimationEvent(function);
    }
}

} // namespace Engine
