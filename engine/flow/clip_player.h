#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/flow/animation_set.h"
#include "engine/scene/component_class.h"

namespace Engine {

struct AnimatedProperty;

// Base of the components that play clips on their object and what stands below it. When a clip makes way for
// another, and when the object is deactivated, the nodes return to how they stood without it. A missing set,
// clip, node or property is legal and logged once.
class ClipPlayer : public Component {
public:
    Ref<AnimationSet> Clips() const { return m_Clips; }

    // 1 is the clip's own pace, 0 holds it where it is.
    float Speed() const { return m_Speed; }
    void SetSpeed(float speed) { m_Speed = std::max(speed, 0.0f); }

    // Of the current clip: 0 at its start, 1 at its end.
    float NormalizedTime() const;
    void SetNormalizedTime(float time);

    // Until a clip that doesn't loop has come to its end.
    bool IsPlaying() const { return m_IsPlaying; }
    // The clip's name; empty before the first one.
    const std::string& Current() const { return m_Current; }

    // Hears a clip's name at each end, also at that of each loop.
    Signal<const std::string&>& ClipEnded() { return m_ClipEnded; }

    template <class V> void Fields(V& v) {
        v("m_Clips", m_Clips);
        v("m_Speed", m_Speed);
    }

protected:
    // One that doesn't exist ends at once, so that whoever waits for its end isn't left waiting.
    void Start(std::string_view clip, bool loops, float normalizedTime = 0);
    // Stops here and keeps the pose.
    void Freeze() { m_IsPlaying = false; }
    // Back to how everything stands without a clip.
    void Clear();
    void SetClips(Ref<AnimationSet> clips);
    void ReportOnce(const std::string& what) const;

    // Before the clip moves on.
    virtual void OnStep() {}
    virtual void OnClipEnd() {}
    // The object was deactivated; clips were cleared.
    virtual void OnReset() {}

    void OnEnabled() final;
    void OnDisabled() final;

private:
    friend class Animations;
    // A track on its way to a node.
    struct Target {
        const AnimationTrack* track;
        Ref<Object> owner;
        const AnimatedProperty* property; // none: the sprite
        Vec4 rest;
        Ref<Sprite> restSprite;
    };

    void Advance(float seconds);
    void Pose();
    void Bind();
    void Unbind();
    const AnimationClip* Clip() const;

    Ref<AnimationSet> m_Clips;
    float m_Speed = 1;

    std::string m_Current;
    int m_ClipIndex = -1;
    size_t m_Starts = 0; // tells whether a callback began something else
    float m_Length = 0;
    float m_Time = 0;
    bool m_IsPlaying = false;
    bool m_Loops = false;
    std::vector<Target> m_Targets;
    Signal<const std::string&> m_ClipEnded;
};

} // namespace Engine
