/*
 * Turns the first hit into a volley: the layers become missiles, and the launcher is placed where
 * the monkey stands.
 */
#include "match3/destruction/item_monkey_missile_feature.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/effects/monkey_missile_launcher.h"

namespace Match3Engine {

void ItemMonkeyMissileFeature::OnSubLayered() {
    // Read before the count is overwritten: a monkey with 3 layers fires 3 missiles and is left
    // with 1 layer for this hit.
    const int missiles = m_Item->GetLayerCount();
    // So that this hit destroys it.
    m_Item->SetLayoutCount(1);
    const Ref<SceneObject> launcher = Match3EffectMgr::S->SpawnMonkeyLauncherEffect(missiles);
    // The count is already 1, so the hit destroys the monkey even when nothing is fired.
    if (!launcher) return;
    const Ref<SceneObject> fired = Engine::Instantiate(launcher, &Match3EngineMgr::S->Node());
    fired->SetPosition(m_Item->GetPosition());
    // No missile flies back here.
    m_Item->SetIsFinding(true);
    if (const Ref<MonkeyMissileLauncher> missileLauncher = fired->Get<MonkeyMissileLauncher>())
        missileLauncher->StartFly();
}

} // namespace Match3Engine
