/*
 * Remembers, in one list for the whole program, the scale an object returns to while tweens still
 * play on it. Of has to be asked before a new tween moves the object, and Keep told once that
 * tween exists.
 */
#include "framework/ui/widgets/motion/rest_scale.h"

#include "engine/scene/scene_object.h"

namespace Tovin {
namespace {

struct Swing {
    Ref<SceneObject> object;
    Engine::Vec3 scale;
    Engine::Tween tween;
};
std::vector<Swing> s_Swings;

} // namespace

Engine::Vec3 RestScale::Of(const Ref<SceneObject>& object) {
    // Ended tweens are dropped only here, and after that the object's own scale counts again.
    std::erase_if(s_Swings, [](const Swing& swing) { return !swing.object || !swing.tween.IsPlaying(); });
    for (const Swing& swing : s_Swings)
        if (swing.object == object) return swing.scale;
    return object->LocalScale();
}

void RestScale::Keep(const Ref<SceneObject>& object, Engine::Vec3 scale, const Engine::Tween& tween) {
    s_Swings.push_back({object, scale, tween});
}

} // namespace Tovin
