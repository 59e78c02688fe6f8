#pragma once

#include <utility>
#include <vector>

#include "engine/flow/clip_player.h"

namespace Engine {

// Answered by components that want to hear the events which an Animation beside them sends.
class IAnimationEventReceiver {
public:
    virtual ~IAnimationEventReceiver() = default;
    virtual void OnAnimationEvent(const std::string& function) = 0;
};

// Plays single clips by name, without transitions.
class Animation final : public ClipPlayer {
public:
    // The first clip without a name.
    void Play(std::string_view clip = {});
    // Back to how everything stood.
    void Stop() { Clear(); }

    // From now on, each end of the clip calls the function of that name on the components beside this one.
    void AddEndEvent(std::string clip, std::string function);

    template <class V> void Fields(V& v) {
        ClipPlayer::Fields(v);
        v("m_PlaysAutomatically", m_PlaysAutomatically);
    }

private:
    void OnStep() override;
    void OnClipEnd() override;
    void OnReset() override { m_HasBegun = false; }

    bool m_PlaysAutomatically = true;
    bool m_HasBegun = false;
    std::vector<std::pair<std::string, std::string>> m_EndEvents; // clip, function
};

} // namespace Engine
