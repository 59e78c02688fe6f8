/*
 * Gives the game its own rules on top of the framework's helpers: local time, exceptions for
 * malformed input, and a walk through an object's descendants.
 */
#include "game/helpers/game_extensions.h"

#include <stdexcept>

#include "engine/flow/skeletal_animation.h"
#include "engine/storage/settings.h"
#include "framework/resources/res_loader.h"

namespace Corvanta::Game::GameExtensions {

using Tovin::DateTime;

int64_t CurrentTimeMillis() { return Tovin::CustomExtensions::CurrentTimeMillis(DateTime::Now().ticks); }
std::string GetTimeStamp() { return Tovin::CustomExtensions::GetTimeStampSec(); }

DateTime GetTimeFromTimestamp(std::string_view timestamp) {
    if (const auto time = Tovin::CustomExtensions::GetTimeFromTimestamp(timestamp)) return *time;
    throw std::invalid_argument("No time stamp: " + std::string(timestamp));
}

bool CheckIsNewDay() {
    // This key finds the stored day again; with another one, the day saved so far would be
    // ignored.
    const std::string kLastSignDay = "lastsignstr--12354371";
    const std::string stored = Engine::Settings::GetText(kLastSignDay);
    // An empty text means that no day is stored yet and goes on to the framework's check.
    if (!stored.empty() && !DateTime::ParseDate(stored)) return false;
    return Tovin::CustomExtensions::CheckIsNewDay(kLastSignDay) > 0;
}

Engine::Color HexToColor(std::string_view hex, bool alpha) {
    if (hex.starts_with('#')) throw std::invalid_argument("Not hexadecimal: " + std::string(hex));
    return Tovin::CustomExtensions::HexToColor(hex, alpha);
}

void IterateGameObject(const Ref<SceneObject>& go,
                       const std::function<void(const Ref<SceneObject>&)>& handle) {
    std::vector<Ref<SceneObject>> queue{go};
    // Goes by index because the insert below can reallocate the vector and invalidate iterators.
    for (size_t i = 0; i < queue.size(); ++i) {
        // A copy, as a reference into the queue wouldn't survive that insert.
        const Ref<SceneObject> object = queue[i];
        if (!object) continue; // destroyed by the handle
        // Children are collected before the handle runs, so it may destroy the object without
        // cutting off the walk.
        const auto children = GetChildTrsList(object);
        queue.insert(queue.end(), children.begin(), children.end());
        if (handle) handle(object);
    }
}

void LoadSpinAnimSkeleton(const Ref<Engine::SkeletalAnimation>& anim, const Ref<Tovin::ResLoader>& loader,
                          const std::string& asset) {
    anim->SetData(loader->LoadSync(asset).As<Engine::AnimationSet>());
    // Comes after SetData, so that the animation starts again with the new skeleton.
    anim->Initialize();
}

} // namespace Corvanta::Game::GameExtensions
