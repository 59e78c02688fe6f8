#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/render/texture.h"

namespace Engine {

// How one property of one node changes in the course of a clip.
struct AnimationTrack {
    enum class Shape {
        Smooth, // level at each key, like Curve
        Linear,
        Step,
    };

    std::string node;     // path from the object that plays the clip; empty: the object itself
    std::string property; // see animated_property.h
    Shape shape = Shape::Smooth;
    // The offsets are added to how the node stands without the clip.
    bool isRelative = false;
    // Each a time in seconds followed by the value's numbers, in order of time. Numbers left out stay as they
    // are without the clip; one number is enough for an even scale and for a turn within the plane.
    std::vector<std::vector<float>> keys;
    // For the property "sprite", whose keys hold an index into these.
    std::vector<Ref<Sprite>> sprites;

    template <class V> void Fields(V& v) {
        v("node", node);
        v("property", property);
        v("shape", shape);
        v("relative", isRelative);
        v("keys", keys);
        v("sprites", sprites);
    }
};

struct AnimationClip {
    std::string name;
    bool loops = false;
    float speed = 1;
    float length = 0; // at least up to the last key
    std::vector<AnimationTrack> tracks;

    float Length() const;

    template <class V> void Fields(V& v) {
        v("name", name);
        v("loops", loops);
        v("speed", speed);
        v("length", length);
        v("tracks", tracks);
    }
};

// When an animator passes from one clip to another by itself.
struct AnimationTransition {
    std::string from; // empty: from any
    std::string to;
    // A trigger or a boolean; "!Name" asks for a boolean to be false. Empty: at the end of the clip.
    std::string when;

    template <class V> void Fields(V& v) {
        v("from", from);
        v("to", to);
        v("when", when);
    }
};

// Everything that one thing can do, as a file among the resources:
//
//     { "class": "AnimationSet",
//       "clips": [
//         { "name": "Idle" },
//         { "name": "Shake", "tracks": [
//             { "node": "Icon", "property": "rotation", "keys": [[0, 0], [0.1, 12], [0.2, -12], [0.3, 0]] } ]
//             } ],
//       "transitions": [ { "to": "Shake", "when": "ShakeTrigger" }, { "from": "Shake", "to": "Idle" } ] }
//
// The first clip is the one that an animator starts with.
class AnimationSet : public ConfigAsset {
public:
    std::vector<AnimationClip> clips;
    std::vector<AnimationTransition> transitions;

    // Nothing when there is none of that name.
    const AnimationClip* Find(std::string_view name) const;

    template <class V> void Fields(V& v) {
        v("clips", clips);
        v("transitions", transitions);
    }
};

} // namespace Engine
