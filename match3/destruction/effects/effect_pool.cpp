/*
 * Tracks the effects taken from the pools and gives them back in time. Take lists an effect
 * without an end, RecycleLater sets or changes its time, and one routine sweeps the list each
 * frame until it is empty. An effect given back early through Recycle keeps its entry until the
 * next sweep, which knows it by its parent's name.
 */
#include "match3/destruction/effects/effect_pool.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/pools/game_object_pool.h"

namespace Match3Engine {

using Engine::Clock;
using Tovin::GameObjectPoolMgr;

// Idle instances hang under the root of their pool, which has their name.
static bool IsBackInPool(const SceneObject& effect) {
    const Ref<SceneObject> parent = effect.Parent();
    return parent && parent->Name() == effect.Name();
}

void EffectPool::Recycle(const Ref<SceneObject>& effect) {
    if (!effect || IsBackInPool(*effect)) return;
    // Tweens left running would go on changing an instance that already waits in the pool or
    // serves someone else.
    Engine::Tweens::KillAll(effect);
    GameObjectPoolMgr::S->Recycle(effect);
}

void EffectPool::RecycleAll() {
    for (const Shown& shown : std::exchange(m_Shown, {})) Recycle(shown.effect);
}

Ref<SceneObject> EffectPool::Take(std::string_view poolName) {
    if (poolName.empty()) return {};
    const Ref<SceneObject> effect = GameObjectPoolMgr::S->Allocate(poolName);
    if (effect) RecycleLater(effect, std::numeric_limits<float>::infinity());
    return effect;
}

void EffectPool::RecycleLater(const Ref<SceneObject>& effect, float seconds) {
    const double until = Clock::UnscaledTime() + seconds;
    // An instance taken again before the sweep may still be listed, so its entry gets the new time
    // and no second one appears.
    const auto known = std::find_if(m_Shown.rbegin(), m_Shown.rend(),
                                    [&](const Shown& shown) { return shown.effect == effect; });
    if (known != m_Shown.rend()) known->until = until;
    else m_Shown.push_back({effect, until});
    // Not on the level's scene, which may go before the effect does.
    if (!m_Recycling.IsRunning()) m_Recycling = GameObjectPoolMgr::S->StartRoutine(RecycleDue());
}

void EffectPool::RecycleUnder(const Ref<SceneObject>& object) {
    for (const Shown& shown : m_Shown)
        if (shown.effect && shown.effect->Parent() == object) Recycle(shown.effect);
}

Engine::Routine EffectPool::RecycleDue() {
    while (!m_Shown.empty()) {
        co_await Engine::NextFrame();
        const double now = Clock::UnscaledTime();
        std::erase_if(m_Shown, [&](const Shown& shown) {
            // An infinite time doesn't come due; such entries leave when their effect is gone or
            // back.
            if (shown.until <= now) Recycle(shown.effect);
            return shown.until <= now || !shown.effect || IsBackInPool(*shown.effect);
        });
    }
}

} // namespace Match3Engine
