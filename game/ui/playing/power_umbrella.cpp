/*
 * Turns pieces the player clears into energy and spends a full gauge on one umbrella.
 * OnElementDestroyed adds to the energy still under way and may launch a light, whose arrival
 * moves energy into the gauge through UpdateFillPercent. Once that is full, OnFrame tries to
 * release the umbrella, which waits for a calm board and a fitting piece, and a routine hands that
 * piece to the launcher. OnParamUpdate has to clear counters and flags for each level, as the
 * panel can open again without closing. In instant play the same path runs without lights or
 * waiting.
 */
#include "game/ui/playing/power_umbrella.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_utils.h"
#include "match3/destruction/destroy_item.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/effects/move_to_power_umbrella.h"
#include "match3/destruction/holds.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/destruction/umbrella_launcher.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/skill_mgr.h"

namespace Corvanta::Game {

using Engine::Seconds;
using Match3Engine::BoostType;
using Match3Engine::DestroyReason;
using Match3Engine::Match3AudioEnum;
using Match3Engine::Match3AudioMgr;
using Match3Engine::Match3EffectMgr;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::Ref;
using Tovin::SceneObject;

static constexpr float m_MaxCount = 50, fillMax = 1;
// Any energy at all shows as that much.
static constexpr float m_FillPercentStartValue = 0.25f;
static constexpr float m_UmbrellaCollectEffectShowTime = 1.5f;

static const Engine::RegisterComponent<PowerUmbrella> registeredPowerUmbrella;

// --- opening and closing ---

void PowerUmbrella::OnUIInit() { m_Effect_TrailInitPosition = m_Effect_Trail->LocalPosition(); }

void PowerUmbrella::OnOpen() {
    RegisterEvent(Match3EventID::OnElementDestroyed, Bind<&PowerUmbrella::OnElementDestroyed>(this));
    RegisterEvent(Match3EventID::OnItemEffectMoveToPowerUmbrellaFinished,
                  Bind<&PowerUmbrella::OnItemEffectMoveToPowerUmbrellaFinished>(this));
    RegisterEvent(Match3EventID::OnLaunchUmbrellaEnd, Bind<&PowerUmbrella::OnLaunchUmbrellaEnd>(this));
    RegisterEvent(Tovin::EngineEventID::OnApplicationQuit, Bind<&PowerUmbrella::OnApplicationQuit>(this));
}

void PowerUmbrella::OnParamUpdate() {
    // A routine stopped halfway does not reach the lines that put its flags, icon and effects
    // back, so that is done by hand below.
    StopAllRoutines();
    ResetFill();
    m_IsShowingPowerUmbrella = m_IsShowUmbrellaCollectEffect = false;
    m_NeedCollectPowerCount = m_LaunchItemLightEffectCount = 0;
    InitEffectTrail();
    m_UmbrellaIcon->SetActive(true);
    m_UmbrellaStartEffect->SetActive(false);
    m_UmbrellaCollectEffect->SetActive(false);
    CheckPowerUmbrellaIsUnlock();
}

// Else an umbrella that was about to start would fly over the home screen.
void PowerUmbrella::OnClose() {
    StopAllRoutines();
    m_Effect_Trail->SetActive(false);
}

// What the board still tells while it is taken down is nobody's business.
void PowerUmbrella::OnApplicationQuit(int, Tovin::Args) { UnRegisterAllEvent(); }

void PowerUmbrella::OnSortingLayerUpdate() {
    for (const auto& particles : particleSystemArr) ShowAbovePanel(&particles->Node());
}

void PowerUmbrella::ShowAbovePanel(const Object& particles) {
    GameplayMgr::SetParticalSortOrder(particles, parentPage().As<Tovin::AbstractPanel>());
}

void PowerUmbrella::OnFrame() {
    // The closed panel stands by for the next level, and there may still be a board behind the home screen.
    if (!hasOpen()) return;
    TryReleaseUmbrella();
    constexpr float kMuchEnergy = 45;
    if (Engine::Input::KeyWentDown(Engine::KeyOf('M'))) UpdateFillPercent(kMuchEnergy);
}

// --- the gauge ---

bool PowerUmbrella::IsUnlock() {
    return GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(BoostType::PowerUmbrellaInGame,
                                                               LevelMgrExtend::S->GetPlayedLevelId());
}

void PowerUmbrella::CheckPowerUmbrellaIsUnlock() {
    int unlockLevel = 0;
    // This form of the check also takes unlockLevel, which is then handed to the mask. Either the
    // gauge or the mask is shown, never both.
    const bool isUnlocked = GameDataMgr::S->GetPropsDbData().CheckPropsIsUnlock(
        BoostType::PowerUmbrellaInGame, LevelMgrExtend::S->GetPlayedLevelId(), unlockLevel);
    m_PowerUmbrellaEffect->SetActive(isUnlocked);
    m_propsMaskPanel->Node().SetActive(!isUnlocked);
    m_propsMaskPanel->Init(unlockLevel);
}

void PowerUmbrella::ResetFill() {
    m_TransUmbrellaAnime->SetActive(false);
    m_NowCount = 0;
    // Empty is a true 0; the quarter that UpdateFillPercent starts from shows with its next call.
    // Energy above the full mark is dropped here, not kept for the next umbrella.
    m_ImgFill->SetFillAmount(0);
    m_CanUseSpecialSkill = false;
    m_StillFrames = 0; // nobody counts them until it is full again
}

float PowerUmbrella::GetMaxCount() {
    const float reduced =
        Match3EngineMgr::S ? Match3EngineMgr::S->DifficultyAdujstMgr()->GetUmbrellaPowerReduceValue() : 0;
    return m_MaxCount - reduced;
}

void PowerUmbrella::UpdateFillPercent(float amount) {
    if (!IsUnlock()) return;
    m_NowCount += amount;
    // A level may ask for less than nothing.
    const float most = GetMaxCount();
    // With a full mark of 0 or less there is nothing to divide by, and the first update fills the
    // gauge.
    const float ratio = most > 0 ? std::min(m_NowCount / most, fillMax) : fillMax;
    // 10 of 50 give a ratio of 0.2 and show as 0.25 + 0.2 * 0.75 = 0.4. The value reaches 1, which
    // is what counts as full, only at a ratio of 1.
    const float fillPercent = m_FillPercentStartValue + ratio * (1 - m_FillPercentStartValue);
    const bool wasFull = std::exchange(m_CanUseSpecialSkill, fillPercent >= fillMax);
    // More light may arrive before there is a piece for the umbrella.
    if (m_CanUseSpecialSkill && !wasFull) {
        m_TransUmbrellaAnime->SetActive(true);
        Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_PowerUmbrellaRelease1);
    }
    m_ImgFill->SetFillAmount(fillPercent);
}

// --- energy ---

bool PowerUmbrella::IsUmbrellaCanCollectPower(DestroyReason reason) {
    switch (reason) {
        case DestroyReason::ManualColorMatch:
        case DestroyReason::ManualBonusCombine:
        case DestroyReason::ManualInExplosion:
        case DestroyReason::MonkeyClear:
        case DestroyReason::SkillExplodeArea:
        case DestroyReason::SkillCrossClear:
            return true;
        default:
            return false;
    }
}

void PowerUmbrella::OnElementDestroyed(int, Tovin::Args args) {
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    if (args.Count() < 5 || !level || !level->IsLevelPlaying()) return;
    // Of the five arguments, index 1 is the colour, 2 the view and 4 the item hit, which is used
    // at once and must not be null.
    const auto& hit = *args.Get<const Match3Engine::DestroyItem*>(4);
    if (!IsUmbrellaCanCollectPower(hit.reason) || !IsUnlock()) return;
    // Counted before the launch, since in instant play the launch itself reports the arrival that
    // takes this energy. A piece without a light is counted too, and its energy comes in with a
    // later light.
    ++m_NeedCollectPowerCount;
    if (hit.shouldSpawnItemLightEffect) LaunchItemLight(args.Get<int>(1), args.Get<Ref<SceneObject>>(2));
}

void PowerUmbrella::LaunchItemLight(int color, const Object& view) {
    if (Match3Engine::IsPlayingInstantly()) {
        EventSystem::S->Send(Match3EventID::OnItemEffectMoveToPowerUmbrellaFinished);
        return;
    }
    const auto light = view ? Match3EffectMgr::S->SpawnItemMoveToPowerUmbrellaEffect(color) : nullptr;
    const auto flight = light ? light->Get<Match3Engine::MoveToPowerUmbrella>() : nullptr;
    // Without a flight there is no arrival, so the counter must stay as it is. Otherwise the last
    // real light would take just a share and leave energy behind.
    if (!flight) return;
    ++m_LaunchItemLightEffectCount;
    ShowAbovePanel(light);
    const SceneObject& canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node();
    flight->MoveToPowerUmbrellaPosition(
        Engine::Vec3(Match3Engine::Match3Utils::World2UIPos(view->Position()), 0),
        canvas.ToLocal(Node().Position()));
}

void PowerUmbrella::OnItemEffectMoveToPowerUmbrellaFinished(int, Tovin::Args) {
    constexpr int kShare = 3; // of the energy, as long as other lights follow
    if (!IsUnlock()) return;
    Match3AudioMgr::S->PlayGatherUmbrellaPowerSoundWithInterval();
    // Seven pieces and three lights bring 3, 3 and 1. The last light takes whatever is left, so
    // the sharing strands no energy.
    const bool isShared = m_LaunchItemLightEffectCount >= 2 && m_NeedCollectPowerCount >= kShare;
    const int energy = isShared ? kShare : m_NeedCollectPowerCount;
    m_NeedCollectPowerCount -= energy;
    UpdateFillPercent(static_cast<float>(energy));
    // The light may be one of an earlier attempt, and the bot needs none.
    m_LaunchItemLightEffectCount = std::max(0, m_LaunchItemLightEffectCount - 1);
    StartRoutine(ShowUmbrellaCollectEffect());
}

Engine::Routine PowerUmbrella::ShowUmbrellaCollectEffect() {
    if (Match3Engine::IsPlayingInstantly()) co_return;
    const auto effect = Match3EffectMgr::S->SpawnUmbrellaCollectEffect(Node().Position());
    if (effect) ShowAbovePanel(effect);
    // Each light gets its own burst, but the glow runs once: lights arriving within its 1.5 s
    // neither restart nor lengthen it.
    if (m_IsShowUmbrellaCollectEffect) co_return;
    m_IsShowUmbrellaCollectEffect = true;
    m_UmbrellaCollectEffect->SetActive(true);
    co_await Seconds(m_UmbrellaCollectEffectShowTime);
    m_UmbrellaCollectEffect->SetActive(false);
    m_IsShowUmbrellaCollectEffect = false;
}

// --- the umbrella starts ---

void PowerUmbrella::TryReleaseUmbrella() {
    // Set anew each frame, because IsShowingPowerUmbrella reads it: a full gauge that finds no
    // piece must not count as an umbrella on its way.
    m_LacksTarget = false;
    // HasBoardSettled stands last, so its frames are counted only while a full gauge waits.
    if (!m_CanUseSpecialSkill || m_IsShowingPowerUmbrella || !HasBoardSettled()) return;
    const ItemRef item = GetUmbrellaTargetItem();
    m_LacksTarget = !item;
    if (!item) return;
    // Keeps a second umbrella back until the routine ends, while the emptied gauge can already
    // collect for it.
    m_IsShowingPowerUmbrella = true;
    ResetFill();
    if (!Match3Engine::IsPlayingInstantly()) {
        // Until the umbrella has arrived, which then frees it.
        item->SetIsSelectedDontDestroy(true);
        item->SetLocked(-1);
    }
    StartRoutine(ShowUmbrellaStartEffect(item));
}

// Nothing falls while the umbrella flies, so pieces on their way would hang in the air.
bool PowerUmbrella::HasBoardSettled() {
    const Ref<Match3EngineMgr> level = Match3EngineMgr::S;
    const auto board = level ? level->Match3LevelMgr()->CurFieldBoard() : nullptr;
    // One frame of movement starts the count over. A count above 1 also means that there is a
    // level and a board, on which the rest of the condition relies.
    m_StillFrames = board && level->Match3LevelMgr()->IsBoardStill() ? m_StillFrames + 1 : 0;
    // In the first of them what stands above a gap is still about to fall.
    return m_StillFrames > 1 && !level->SkillMgr()->IsAtWork() &&
           Match3Engine::CombineManager::S->GetAllCombines(*board).empty();
}

PowerUmbrella::ItemRef PowerUmbrella::GetUmbrellaTargetItem() {
    const auto difficulty = Match3EngineMgr::S->DifficultyAdujstMgr();
    if (difficulty->ShouldTriggerDoubleUmbrella()) {
        if (const ItemRef item = GetItemBesideUmbrella()) {
            // Told only when a piece beside an umbrella was found. Else a random piece is taken,
            // and the double umbrella is not reported as triggered.
            difficulty->TriggerDoubleUmbrella();
            return item;
        }
    }
    return GetRandomItem();
}

PowerUmbrella::ItemRef PowerUmbrella::GetItemBesideUmbrella() {
    const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    const auto isUmbrella = [](const auto& square) {
        return square->ItemController() && square->ItemController()->IsUmbrella();
    };
    // Asking for as many pieces as there are squares leaves no candidate out; the first that fits
    // is taken.
    for (const ItemRef& item :
         board->GetRandomNormalItemsNotParasitism(static_cast<int>(board->SquareArray().size()))) {
        const auto& square = item->GetSquareController();
        if (!square->GetElement(Match3Engine::ElementType::BaseBoard) &&
            std::ranges::any_of(Match3Engine::SquareUtil::GetAllNeighborSquares(square), isUmbrella))
            return item;
    }
    return {};
}

PowerUmbrella::ItemRef PowerUmbrella::GetRandomItem() {
    const auto board = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    const auto items = board->GetRandomNormalItemsNotParasitism(1);
    // An empty result is no failure: the gauge stays full, and TryReleaseUmbrella asks again in
    // the next frame.
    return items.empty() ? ItemRef() : items.front();
}

Engine::Routine PowerUmbrella::ShowUmbrellaStartEffect(ItemRef item) {
    const auto launcher = m_Effect_Trail->Get<Match3Engine::UmbrellaLauncher>();
    if (Match3Engine::IsPlayingInstantly()) {
        if (launcher) launcher->ShowUmbrella(m_Effect_Trail, item);
        m_IsShowingPowerUmbrella = false;
        co_return;
    }
    m_UmbrellaIcon->SetActive(false);
    m_UmbrellaStartEffect->SetActive(true);
    {
        // Until the flight holds the board itself.
        const Match3Engine::InputHold input;
        co_await Seconds(0.7);
        // Placed before it is shown, so it does not flash up where it last lay.
        m_Effect_Trail->SetPosition(Node().Position());
        m_Effect_Trail->SetActive(true);
        if (launcher) launcher->ShowUmbrella(m_Effect_Trail, item);
    }
    co_await Seconds(0.93);
    m_UmbrellaIcon->SetActive(true);
    co_await Seconds(0.57);
    m_UmbrellaStartEffect->SetActive(false);
    // Reached 0.7 + 0.93 + 0.57 = 2.2 s after the start; a gauge filled again in between has
    // waited until now. The icon was back at 1.63 s.
    m_IsShowingPowerUmbrella = false;
}

void PowerUmbrella::OnLaunchUmbrellaEnd(int, Tovin::Args) { StartRoutine(WatiForSecInitEffect()); }

Engine::Routine PowerUmbrella::WatiForSecInitEffect() {
    // Leaves the trail alone for half a second after the flight. If closing stops this wait,
    // OnClose has hidden the trail, and OnParamUpdate puts it back in place.
    co_await Seconds(0.5);
    InitEffectTrail();
}

void PowerUmbrella::InitEffectTrail() {
    m_Effect_Trail->SetActive(false);
    m_Effect_Trail->SetLocalPosition(m_Effect_TrailInitPosition);
}

} // namespace Corvanta::Game
