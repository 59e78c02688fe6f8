/*
 * Keeps one target's slot in step with the level, from the clone of the template made in the
 * constructor to its removal in the destructor. A change of the count is stored in m_CountNow at
 * once, while the text may wait until a flying piece reports its arrival. The check mark does not
 * wait. Both events reach each target, which sorts out for itself what concerns it.
 */
#include "game/ui/playing/playing_panel_target.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "game/play/gameplay_mgr.h"
#include "game/ui/playing/playing_panel.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Corvanta::Game {

using Match3Engine::ElementSubType;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Match3Engine::Match3TargetMgr;
using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::Ref;
using Tovin::SceneObject;

PlayingPanel_Target::PlayingPanel_Target(const Ref<SceneObject>& original, const Ref<SceneObject>& parent,
                                         int index, const Ref<PlayingPanel>& panel, TargetInfo info)
    : m_TargetInfo(std::move(info)), m_Slot(Engine::Instantiate(original, parent)) {
    m_Slot->SetName("TargetUI" + std::to_string(index + 1));
    const Ref<SceneObject> icon = m_Slot->Find("TargetUI");
    m_Animator = icon->Get<Engine::Animator>();
    m_ParticleSystem = m_Slot->Find("CollectionGlow")->Get<Engine::ParticleSystem>();
    m_CheckImageObj = m_Slot->Find("Check");
    m_TargetText = m_Slot->Find("TargetUIText")->Get<Engine::Text>();

    // Both registrations point at this object, so the destructor has to take back the same two
    // before it goes.
    EventSystem::S->Register(Match3EventID::OnTargetCountChanged,
                             Bind<&PlayingPanel_Target::TargetCountChangedCallBack>(this));
    EventSystem::S->Register(Match3EventID::OnItemMoveToTargetUIPosFinished,
                             Bind<&PlayingPanel_Target::ItemMoveToTargetUIPosFinishedCallBack>(this));

    m_CheckImageObj->SetActive(false);
    m_ParticleSystem->Node().SetActive(false);
    // Without a board the count stays 0, and the slot shows the full number asked for.
    if (Match3EngineMgr::S)
        m_CountNow =
            Match3EngineMgr::S->Match3TargetMgr()->GetTargetCount(Data().elementSubType, Data().subId);
    SetCountText();
    GameplayMgr::SetParticalSortOrder(m_Slot, panel);
    icon->Get<Engine::Image>()->SetSprite(m_TargetInfo.GetSprite());
}

PlayingPanel_Target::~PlayingPanel_Target() {
    EventSystem::S->UnRegister(Match3EventID::OnTargetCountChanged,
                               Bind<&PlayingPanel_Target::TargetCountChangedCallBack>(this));
    EventSystem::S->UnRegister(Match3EventID::OnItemMoveToTargetUIPosFinished,
                               Bind<&PlayingPanel_Target::ItemMoveToTargetUIPosFinishedCallBack>(this));
    Engine::Destroy(m_Slot);
}

void PlayingPanel_Target::SetCountText() {
    // Counts down: of 20 asked for and 7 collected, 13 are shown.
    m_TargetText->SetText(std::to_string(Data().targetCount - m_CountNow));
}

// For pieces that fly here the number waits for their arrival.
void PlayingPanel_Target::TargetCountChangedCallBack(int, Tovin::Args args) {
    if (args.Count() > 0 && Match3EngineMgr::S) {
        // Reads this target's own count, whichever kind the event names. That kind only decides
        // whether the text may change now.
        m_CountNow =
            Match3EngineMgr::S->Match3TargetMgr()->GetTargetCount(Data().elementSubType, Data().subId);
        if (!Match3TargetMgr::CheckTargetHasAnimation(args.Get<ElementSubType>(0))) SetCountText();
    }
    CheckWinOrLose();
}

void PlayingPanel_Target::ItemMoveToTargetUIPosFinishedCallBack(int, Tovin::Args args) {
    // The text jumps to the stored count and not down by one: if three of 20 were cleared
    // together, the first arrival already shows 17.
    if (args.Count() != 2 || !Data().Is(args.Get<ElementSubType>(0), args.Get<int>(1))) return;
    SetCountText();
    PlayCollectEffect();
}

void PlayingPanel_Target::CheckWinOrLose() {
    const Ref<Match3EngineMgr> level = Match3EngineMgr::S;
    const bool isFinished =
        level && level->Match3TargetMgr()->IsTargetFinished(Data().elementSubType, Data().subId);
    m_CheckImageObj->SetActive(isFinished);
    // After a failed level an unfinished target shows neither number nor check mark.
    m_TargetText->SetEnabled(!isFinished && !(level && level->Match3LevelMgr()->IsLevelFailed()));
}

void PlayingPanel_Target::PlayCollectEffect() {
    m_Animator->SetTrigger("ShakeTrigger");
    // The constructor left the glow switched off, so it goes on before its particles play, and it
    // stays on for later arrivals.
    m_ParticleSystem->Node().SetActive(true);
    for (const auto& particles : m_ParticleSystem->Node().GetAllInChildren<Engine::ParticleSystem>())
        particles->Play();
}

} // namespace Corvanta::Game
