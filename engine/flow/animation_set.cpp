/*
 * Answers how long a clip lasts and finds clips by name.
 */
#include "engine/flow/animation_set.h"

#include <algorithm>

namespace Engine {

static const RegisterConfigAsset<AnimationSet> registeredAnimationSet;

float AnimationClip::Length() const {
    // The given length is only a minimum: 0.5 with a last key at 0.8 gives 0.8.
    float end = length;
    for (const AnimationTrack& track : tracks) {
        for (const std::vector<float>& key : track.keys)
            if (!key.empty()) end = std::max(end, key[0]);
    }
    return end;
}

const AnimationClip* AnimationSet::Find(std::string_view name) const {
    const auto found =
        std::find_if(clips.begin(), clips.end(), [&](const auto& clip) { return clip.name == name; });
    // Points into the vector, so it holds only until clips changes.
    return found == clips.end() ? nullptr : &*found;
}

} // namespace Engine
