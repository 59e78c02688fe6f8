#pragma once

#include "engine/flow/animator.h"
#include "engine/render/particle_system.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/args.h"
#include "game/play/target_mgr.h"

namespace Corvanta::Game {

class PlayingPanel;

// One target on the level's screen: its picture and how many are still to be collected, or a check mark.
//
// Its template has the children "TargetUI" with an image and an animator that knows "ShakeTrigger",
// "TargetUIText", "CollectionGlow" with particles, and "Check".
class PlayingPanel_Target final : public Tovin::Object {
public:
    PlayingPanel_Target(const Tovin::Ref<Tovin::SceneObject>& original,
                        const Tovin::Ref<Tovin::SceneObject>& parent, int index,
                        const Tovin::Ref<PlayingPanel>& panel, TargetInfo info);
    ~PlayingPanel_Target() override;

    const Tovin::Ref<Tovin::SceneObject>& Slot() const { return m_Slot; }
    const Match3Engine::TargetItemData& Data() const { return m_TargetInfo.Data(); }

private:
    void TargetCountChangedCallBack(int key, Tovin::Args args);
    void ItemMoveToTargetUIPosFinishedCallBack(int key, Tovin::Args args);
    void SetCountText();
    void CheckWinOrLose();
    void PlayCollectEffect();

    TargetInfo m_TargetInfo;
    Tovin::Ref<Tovin::SceneObject> m_Slot;
    Tovin::Ref<Tovin::SceneObject> m_CheckImageObj;
    Tovin::Ref<Engine::Text> m_TargetText;
    Tovin::Ref<Engine::ParticleSystem> m_ParticleSystem;
    Tovin::Ref<Engine::Animator> m_Animator;
    int m_CountNow = 0; // collected
};

} // namespace Corvanta::Game
