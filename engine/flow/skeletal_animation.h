#pragma once

#include "engine/flow/clip_player.h"

namespace Engine {

// A character or hand that is moved by the clips of its data, one at a time.
class SkeletalAnimation final : public ClipPlayer {
public:
    // Plays it from the start in place of what ran before. What is returned calls at the end of each loop,
    // until the next animation is set. There is only track 0.
    Signal<>& SetAnimation(int track, std::string_view name, bool loops);

    void SetData(Ref<AnimationSet> data) { SetClips(std::move(data)); }
    // Begins anew, with the animation that it was authored to start with.
    void Initialize();

    template <class V> void Fields(V& v) {
        ClipPlayer::Fields(v);
        v("m_StartingAnimation", m_StartingAnimation);
        v("m_StartingLoop", m_StartingLoop);
    }

private:
    void OnStep() override;
    void OnClipEnd() override { m_Completed(); }
    void OnReset() override { m_Completed.Clear(); }

    std::string m_StartingAnimation;
    bool m_StartingLoop = true;
    Signal<> m_Completed;
};

} // namespace Engine
