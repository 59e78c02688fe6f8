/*
 * Carries a skill from its choice to its effect. OnSkillSelected arms it, and a tap (OnClickItem)
 * or a swap (OnSwitchItem) uses it; both end in OnSkillUsed, which disarms it, tells the listeners
 * and reports the use. What a tap skill destroys comes later, in callbacks that HitLater makes and
 * the effect receives, and m_HitsToCome counts those that are still due. The class also listens to
 * its own events, to open and close SkillUsePanel.
 */
#include "match3/play/skills/skill_mgr.h"

#include <array>
#include <vector>

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/game_shell.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

using Tovin::EventSystem;
using Tovin::Ref;
using Tovin::UIID;
using Tovin::UIMgr;

static constexpr std::array kSkillEvents{Match3EventID::OnSelectSkill, Match3EventID::OnDeselectSkill,
                                         Match3EventID::OnSkillUsed};
// A guide that was broken off may have left one armed when the level begins.
static constexpr std::array kTurns{Match3EventID::OnMatch3TutorialManagerFinished,
                                   Match3EventID::OnAllTargetFinished, Match3EventID::OnLevelPrewin,
                                   Match3EventID::OnLevelFailed};

// The use counts start anew here, so UseCount in the report is per level. What is registered here
// must be unregistered in Destroy with the same method, list by list.
void SkillMgr::Init() {
    m_SkillUseDataDic.clear();
    for (const auto event : kSkillEvents)
        EventSystem::S->Register(event, Engine::Bind<&SkillMgr::HandleEvent>(this));
    for (const auto event : kTurns) EventSystem::S->Register(event, Engine::Bind<&SkillMgr::OnTurn>(this));
}

void SkillMgr::Destroy() {
    // Comes before the unregistering, so that HandleEvent is still registered for the
    // OnDeselectSkill that this may send.
    Disarm();
    for (const auto event : kSkillEvents)
        EventSystem::S->UnRegister(event, Engine::Bind<&SkillMgr::HandleEvent>(this));
    for (const auto event : kTurns) EventSystem::S->UnRegister(event, Engine::Bind<&SkillMgr::OnTurn>(this));
}

// --- arming ---

void SkillMgr::OnSkillSelected(BoostType type, const Ref<Tovin::SceneObject>& button) {
    Match3AudioMgr::S->PlayChoiceSkillSoundWithInterval();
    // Sent while the old type is still in m_CurSkillType, and with that type as its argument.
    // Disarm does it the other way round: it clears the type first and sends no argument, so
    // listeners can't count on one.
    if (IsUsingSkill()) EventSystem::S->Send(Match3EventID::OnDeselectSkill, m_CurSkillType);
    // Set before the event goes out, so that a listener who asks CurSkillType gets the new skill.
    m_CurSkillType = type;
    EventSystem::S->Send(Match3EventID::OnSelectSkill, type, button);
}

void SkillMgr::OnSkillDeselected(BoostType) {
    Match3AudioMgr::S->PlayChoiceSkillSoundWithInterval();
    Disarm();
}

void SkillMgr::Disarm() {
    // The events in kTurns also come when nothing is armed; then no deselect event is sent.
    if (!IsUsingSkill()) return;
    m_CurSkillType = BoostType::None;
    EventSystem::S->Send(Match3EventID::OnDeselectSkill);
}

void SkillMgr::OnTurn(int, Tovin::Args) { Disarm(); }

// --- using ---

bool SkillMgr::OnClickItem(const Ref<ElementItemController>& item) {
    const BoostType skill = m_CurSkillType;
    const Ref<SquareController> square = item->GetSquareController();
    if (!square || !IsUsingTapSkill()) return false;

    const Engine::Vec3 position = square->GetPosition();
    if (skill == BoostType::CrossClear) {
        // The y picks the row and the x the column: a tap at (3, 5) hits row 5 and column 3. Each
        // is a hit of its own, so m_HitsToCome rises by 2. CanSkillHit isn't asked here, so this
        // skill is used up whichever piece is tapped.
        const Tovin::Vector2Int coord = square->GetCoord();
        ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse();
        GameShell::S->PlayEffectByBoostType(
            item, skill,
            {HitLater(SquareUtil::GetRowSquare(coord.y), DestroyReason::SkillCrossClear,
                      ExplosionType::Horizontal, position),
             HitLater(SquareUtil::GetColumnSquare(coord.x), DestroyReason::SkillCrossClear,
                      ExplosionType::Vertical, position)});
    } else {
        // Checked before anything is started or counted: a refused tap plays a sound, costs
        // nothing and leaves the skill armed.
        if (!ElementDestroyPipelineMgr::CanSkillHit(*square)) {
            Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_SwitchFailed);
            return false;
        }
        GameShell::S->PlayEffectByBoostType(
            item, skill,
            {HitLater({square}, DestroyReason::SkillExplodeArea, ExplosionType::Single, position)});
    }
    // Comes after the hits were counted. In the other order IsAtWork could be false for a moment
    // between disarming and counting, and the board would seem done.
    OnSkillUsed(skill);
    return true;
}

Tovin::Run<> SkillMgr::HitLater(Squares squares, DestroyReason reason, ExplosionType glow,
                                Engine::Vec3 position) {
    // Counted when the callback is made, not when it runs. Each one that is made must therefore
    // run exactly once, or IsAtWork stays true after the effect has ended.
    ++m_HitsToCome;
    return [self = Ref<SkillMgr>(this), squares = std::move(squares), reason, glow, position] {
        if (!self) return; // the level was left meanwhile
        --self->m_HitsToCome;
        // CrossClear did this in OnClickItem, before its effect began; ExplodeArea does it only
        // now, right before its hit.
        if (reason == DestroyReason::SkillExplodeArea) ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse();
        Match3EffectMgr::S->SpawnFloorGlowEffectByExplosionType(glow, position);
        Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(squares, reason, 0, -1);
    };
}

bool SkillMgr::OnSwitchItem() {
    if (!IsUsingFreeMove()) return false;
    OnSkillUsed(BoostType::FreeMove);
    return true;
}

void SkillMgr::OnSkillUsed(BoostType type, int) {
    PlaySkillSound(type);
    // A type that isn't in the map yet starts from 0, so the first use gives 1.
    const int uses = ++m_SkillUseDataDic[type];
    // Cleared before the event, so that listeners already find no skill armed. This sends
    // OnSkillUsed alone, without OnDeselectSkill, so whoever shows the armed skill has to hear
    // both.
    m_CurSkillType = BoostType::None;
    EventSystem::S->Send(Match3EventID::OnSkillUsed, type);

    const int level = GameShell::S->GetLevelId();
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "UseInnerItem", {{"LevelID", std::to_string(level)},
                         {"PropID", PropMgr::GetPropIDByBoostType(type)},
                         {"UseCount", uses},
                         {"TrialCount", GameShell::S->GetPassLevelCount(level)},
                         {"Progress", Match3EngineMgr::S->Match3TargetMgr()->GetRemainTargetProgress()}});
}

void SkillMgr::PlaySkillSound(BoostType type) {
    const auto play = [](Match3AudioEnum sound, float delay) {
        Match3AudioMgr::S->PlaySoundWithDelay(sound, delay);
    };
    // The delays, in seconds, let the sound meet the effect. Other types have no sound here.
    if (type == BoostType::FreeMove) play(Match3AudioEnum::Sound_UseFreeMove, 1);
    if (type == BoostType::ExplodeArea) play(Match3AudioEnum::Sound_UseHammer, 1);
    if (type == BoostType::CrossClear) play(Match3AudioEnum::Sound_UseCrossClear, 0.5f);
}

void SkillMgr::HandleEvent(int key, Tovin::Args args) {
    if (!UIMgr::S) return; // the game closes
    // Being used and being deselected both close the panel; only a selection goes on to open it.
    if (static_cast<Match3EventID>(key) != Match3EventID::OnSelectSkill)
        return UIMgr::S->ClosePanelAsUIID(UIID::SkillUsePanel);
    // The arguments are in the order in which OnSkillSelected sends them: type, then button.
    // Without a button the skill is armed all the same, but no panel opens.
    if (const auto button = args.Get<Ref<Tovin::SceneObject>>(1))
        UIMgr::S->OpenTopPanel(UIID::SkillUsePanel, {}, {args.Get<BoostType>(0), button});
}

} // namespace Match3Engine
