#pragma once

#include <string>
#include <string_view>

#include "engine/base/delegate.h"
#include "engine/flow/tweens.h"
#include "engine/scene/component_class.h"
#include "engine/scene/look.h"

namespace Engine {

// A named part of the screen that comes and goes with an animation: a panel or something on it. While hidden
// it is invisible and lets touches through, but its object stays active.
//
// Every hiding ends in OutFinished, whatever its length, also when it interrupts a showing, when there was
// nothing to hide and while the object is inactive; only showing the element again first takes it back. The
// animations run on unscaled time, so they work in a paused game.
class AnimatedElement final : public Component {
public:
    static constexpr std::string_view kDefaultCategory = "Uncategorized";

    // All elements of that name, wherever they are.
    static void HideAll(std::string_view name, std::string_view category = kDefaultCategory);
    // For pools: what stands on a used object begins as on a new one.
    static void StartAnew(const SceneObject& object);

    // Plays from the start even if the element is already there, but leaves a running animation alone.
    void Show(bool instantly = false);
    void Hide(bool instantly = false);
    // From the start of its showing to the start of its hiding.
    bool IsVisible() const { return m_IsVisible; }
    // An OutFinished is yet to come.
    bool IsHiding() const { return m_State == State::Hiding; }

    const std::string& ElementName() const { return m_ElementName; }
    void SetElementName(std::string name) { m_ElementName = std::move(name); }
    const std::string& Category() const { return m_Category; }
    void SetStartHidden(bool startHidden) { m_StartHidden = startHidden; }
    void SetAnimateAtStart(bool animate) { m_AnimateAtStart = animate; }
    // Puts it into its state at the start, unless it is on its way out. Happens by itself when it wakes; to
    // be called after a change of the two settings above.
    void Initialize();

    Signal<>& InStarted() { return m_InStarted; }
    Signal<>& InFinished() { return m_InFinished; }
    Signal<>& OutStarted() { return m_OutStarted; }
    Signal<>& OutFinished() { return m_OutFinished; }

    enum class Motion {
        None,
        Fade,
        Pop, // grows with a little overshoot
        SlideLeft,
        SlideRight,
        SlideUp,
        SlideDown, // the way it comes in; it leaves the way it came
    };

    template <class V> void Fields(V& v) {
        v("m_ElementName", m_ElementName);
        v("m_Category", m_Category);
        v("m_StartHidden", m_StartHidden);
        v("m_AnimateAtStart", m_AnimateAtStart);
        v("m_In", m_In);
        v("m_Out", m_Out);
        v("m_InSeconds", m_InSeconds);
        v("m_OutSeconds", m_OutSeconds);
        v("m_Body", m_Body);
    }

protected:
    void OnWake() override;
    void OnFirstFrame() override;
    void OnGone() override;

private:
    enum class State { Resting, Showing, Hiding };

    bool StartsVisible() const { return !m_StartHidden && !m_AnimateAtStart; }
    void Play(State state, bool instantly);
    void Finish();
    void Pose(Motion motion, float shown);
    Look::Change PoseOfBody(Motion motion, float shown) const;
    SceneObject& Body() const;

    std::string m_ElementName;
    std::string m_Category{kDefaultCategory};
    bool m_StartHidden = false;
    bool m_AnimateAtStart = false;
    Motion m_In = Motion::Pop;
    Motion m_Out = Motion::Pop;
    float m_InSeconds = 0.35f;
    float m_OutSeconds = 0.2f;
    // What grows and slides, such as the window before a dark background that only fades. The element's own
    // object unless set.
    Ref<SceneObject> m_Body;

    State m_State = State::Resting;
    bool m_IsVisible = true;
    bool m_WaitsToAnimate = false;
    float m_Shown = 1;
    Look m_Presence;
    Look m_BodyLook;
    Look::Change m_BodyPose;
    // Where one animation took over from another: what there was between the two poses, made up on the way.
    struct {
        float at = 0;
        Vec2 offset{0, 0};
        float scale = 0;
    } m_Break;
    Tween m_Tween;
    Signal<> m_InStarted, m_InFinished, m_OutStarted, m_OutFinished;
};

} // namespace Engine
