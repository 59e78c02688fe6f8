/*
 * Moves a clip's time forward and writes the values of its tracks to the nodes. Start looks up the
 * clip, Bind finds each track's owner and records how it stands, and Pose evaluates the tracks at
 * the current time; Unbind writes the recorded values back. Advance, called from Animations, lets
 * the subclass choose a clip in OnStep, moves the time and tells of ends, first to the signal's
 * listeners and then to OnClipEnd. Those callbacks may start or clear clips themselves, which
 * m_Starts reveals.
 */
#include "engine/flow/clip_player.h"

#include <algorithm>
#include <cmath>

#include "engine/base/console.h"
#include "engine/flow/animated_property.h"
#include "engine/flow/animations.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

// In seconds. A time that rounding leaves just short of the end counts as the end.
constexpr float kTimeAllowance = 1e-5f;

// A key's numbers, with those left out taken from how the node stands without the clip.
Vec4 ValueOf(const AnimationTrack& track, const std::vector<float>& key, const Vec4& rest) {
    // With a rest of (10, 20, 0), a position key [0.5, 3] gives (3, 20, 0), or (13, 20, 0) if the
    // track is relative.
    const Vec4 base = track.isRelative ? Vec4(0) : rest;
    Vec4 value = base;
    if (key.size() == 2 && track.property == "scale") value = {key[1], key[1], key[1], 0};
    else if (key.size() == 2 && track.property == "rotation") value.z = key[1];
    else
        for (size_t i = 1; i < key.size() && i <= 4; ++i) value[static_cast<int>(i) - 1] = key[i];
    return track.isRelative ? rest + value : value;
}

Vec4 Evaluate(const AnimationTrack& track, float time, const Vec4& rest) {
    const auto& keys = track.keys;
    const auto after = std::find_if(keys.begin(), keys.end(), [&](const auto& key) { return key[0] > time; });
    // Before the first key its value holds, and after the last one that key's. The search needs
    // the keys in order of time.
    if (after == keys.begin()) return ValueOf(track, keys.front(), rest);
    const std::vector<float>& before = *(after - 1);
    const Vec4 from = ValueOf(track, before, rest);
    if (after == keys.end() || track.shape == AnimationTrack::Shape::Step) return from;
    float t = (time - before[0]) / ((*after)[0] - before[0]);
    // Eases in and out: a quarter of the way, t becomes 0.0625 * 2.5, about 0.16.
    if (track.shape == AnimationTrack::Shape::Smooth) t = t * t * (3 - 2 * t);
    return from + (ValueOf(track, *after, rest) - from) * t;
}

bool IsPlayable(const AnimationTrack& track) {
    return !track.keys.empty() &&
           std::none_of(track.keys.begin(), track.keys.end(), [](const auto& key) { return key.size() < 2; });
}

// Whether the path leads to a node that was destroyed in this frame, or below one.
bool IsLeaving(const SceneObject& from, std::string_view path) {
    const size_t slash = path.find('/');
    for (const SceneObject* child : from.Children()) {
        if (child->Name() != path.substr(0, slash)) continue;
        if (child->IsGone()) return true;
        if (slash != path.npos && IsLeaving(*child, path.substr(slash + 1))) return true;
    }
    return false;
}

} // namespace

void ClipPlayer::ReportOnce(const std::string& what) const {
    const std::string text = Describe() + ": " + what;
    if (Animations::s_Reported.insert(text).second) Console::Warning(text);
}

const AnimationClip* ClipPlayer::Clip() const {
    const AnimationSet* clips = m_Clips.Get();
    return clips && m_ClipIndex >= 0 ? &clips->clips.at(static_cast<size_t>(m_ClipIndex)) : nullptr;
}

void ClipPlayer::SetClips(Ref<AnimationSet> clips) {
    // Before the set is exchanged, since the targets point to tracks in the old one.
    Clear();
    m_Clips = std::move(clips);
}

// --- playing ---

void ClipPlayer::Start(std::string_view clip, bool loops, float normalizedTime) {
    // The old clip's changes are undone first, so that Bind records the nodes' own state and not a
    // pose.
    Unbind();
    ++m_Starts;
    m_Current = clip;
    m_IsPlaying = true;
    m_Loops = loops;
    const AnimationClip* found = m_Clips ? m_Clips->Find(clip) : nullptr;
    m_ClipIndex = found ? static_cast<int>(found - m_Clips->clips.data()) : -1;
    m_Length = found ? found->Length() : 0;
    m_Time = normalizedTime * m_Length;
    // It still counts as playing, with length 0, so the next Advance brings it to its end.
    if (!found) return ReportOnce(m_Clips ? "there is no clip '" + m_Current + "'" : "it has no clips");
    Bind();
    Pose();
}

void ClipPlayer::Clear() {
    Unbind();
    ++m_Starts;
    m_Current.clear();
    m_ClipIndex = -1;
    m_Length = m_Time = 0;
    m_IsPlaying = false;
}

float ClipPlayer::NormalizedTime() const { return m_Length > 0 ? m_Time / m_Length : 0; }

void ClipPlayer::SetNormalizedTime(float time) {
    m_Time = time * m_Length;
    Pose();
}

void ClipPlayer::Advance(float seconds) {
    OnStep();
    const AnimationClip* clip = Clip();
    const float step = seconds * m_Speed * (clip ? clip->speed : 1);
    // A step of 0 holds an existing clip, but a missing one still ends at speed 0.
    if (!m_IsPlaying || (clip && step == 0)) return;
    m_Time += step;
    if (m_Time < m_Length - kTimeAllowance) return Pose();

    // A long frame may contain the ends of several loops.
    const bool goesOn = m_Loops && m_Length > 0;
    // With a length of 0.5 and a time of 1.2 there are 2 ends, and 0.2 remains.
    const int ends = goesOn ? static_cast<int>((m_Time + kTimeAllowance) / m_Length) : 1;
    m_Time = goesOn ? std::max(m_Time - static_cast<float>(ends) * m_Length, 0.0f) : m_Length;
    // Settled before the end is told, since Animator uses it to tell a final end from that of a
    // loop.
    m_IsPlaying = goesOn;
    Pose();
    const std::string ended = m_Current;
    const size_t start = m_Starts;
    // Stops when a callback starts or clears a clip, so no further ends of the old one are told.
    for (int i = 0; i < ends && start == m_Starts; ++i) {
        m_ClipEnded(ended);
        if (start == m_Starts) OnClipEnd();
    }
}

// --- the nodes ---

void ClipPlayer::Bind() {
    for (const AnimationTrack& track : Clip()->tracks) {
        const Ref<SceneObject> node = Node().Find(track.node);
        Target target{&track};
        if (!IsPlayable(track)) {
            ReportOnce("a key in clip '" + m_Current + "' lacks its time or value");
        } else if (!node) {
            if (!IsLeaving(Node(), track.node))
                ReportOnce("clip '" + m_Current + "' moves a missing node '" + track.node + "'");
        } else if (track.property == "sprite" && !track.sprites.empty()) {
            // A target without a property is a sprite. Its owner is the node itself, so the casts
            // to SceneObject in Pose and Unbind hold.
            target.owner = node;
            target.restSprite = SpriteOf(*node);
            m_Targets.push_back(std::move(target));
        } else if ((target.property = AnimatedProperty::Find(track.property, *node, target.owner))) {
            target.rest = target.property->property->get(*target.owner);
            m_Targets.push_back(std::move(target));
        } else {
            ReportOnce("clip '" + m_Current + "' changes '" + track.property + "', which '" + node->Name() +
                       "' doesn't have");
        }
    }
}

void ClipPlayer::Unbind() {
    // Out of the way first: switching nodes on and off runs hooks that may start another clip.
    std::vector<Target> targets;
    targets.swap(m_Targets);
    for (const Target& target : targets) {
        if (!target.owner) continue;
        if (target.property) target.property->property->set(*target.owner, target.rest);
        else SetSpriteOf(static_cast<SceneObject&>(*target.owner), target.restSprite);
    }
    targets.clear();
    // Gives the emptied vector back to keep its memory, unless a hook has bound new targets
    // meanwhile.
    if (m_Targets.empty()) m_Targets.swap(targets);
}

void ClipPlayer::Pose() {
    if (!Clip()) return;
    // By index, as a clip may switch off its own player.
    for (size_t i = 0; i < m_Targets.size(); ++i) {
        const Target& target = m_Targets[i];
        if (!target.owner) continue;
        const Vec4 value = Evaluate(*target.track, m_Time, target.rest);
        if (target.property) {
            target.property->property->set(*target.owner, value);
        } else {
            const auto last = static_cast<float>(target.track->sprites.size() - 1);
            // Cuts off the fraction and stays within the list: with 3 sprites, 1.9 gives index 1
            // and 5 gives 2.
            const auto index = static_cast<size_t>(std::clamp(value.x, 0.0f, last));
            SetSpriteOf(static_cast<SceneObject&>(*target.owner), target.track->sprites[index]);
        }
    }
}

// --- coming and going ---

void ClipPlayer::OnEnabled() { Animations::s_Players.push_back(this); }

void ClipPlayer::OnDisabled() {
    // Leaves a gap instead of erasing, because Update may be going through the list right now.
    std::replace(Animations::s_Players.begin(), Animations::s_Players.end(), this,
                 static_cast<ClipPlayer*>(nullptr));
    Clear();
    OnReset();
}

} // namespace Engine
