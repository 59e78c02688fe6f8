#pragma once

#include "engine/flow/skeletal_animation.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
class SkeletonAnimHelper {
public:
    // In place of what plays. The callback runs at the end of every loop.
    static void PlayAnim(const Engine::Ref<Engine::SkeletalAnimation>& skeleton, std::string_view name,
                         bool loop, Tovin::Run<> callback = {}) {
        auto& completed = skeleton->SetAnimation(0, name, loop);
        if (callback) completed.Add(std::move(callback));
    }
};

} // namespace Corvanta::Game
