#include "match3/board/elements/swap_routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match_check_mgr.h"
#include "match3/destruction/destroy_reason.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/skills/skill_mgr.h"

namespace Match3Engine {
namespace {

using Item = Ref<ElementItemController>;
using Square = Ref<SquareController>;

// In front of all others.
constexpr Vec3 kDraggedDepth{0, 0, -0.3f};
constexpr float kSpeed = 8; // ways per second
constexpr float kFreeMoveShow = 0.8f;

// One that turned into another kind, or was destroyed, is still there until the end of the frame.
bool IsOnBoard(const Item& item) { return item && item->GetElementView() && item->GetSquareController(); }

// Has the say over both pieces for as long as it lives: what else happens to them may destroy them, but can't
// make them leave their cells.
class Swap {
public:
    Swap(const Item& item, const ItemSwitchData& data);
    ~Swap();
    Swap(const Swap&) = delete;
    Swap& operator=(const Swap&) = delete;

    bool NeedsBackMove() const { return m_NeedBackMove; }
    bool IsFreeMove() const { return m_IsFreeMove; }

    void ShowStart();
    void CountMove();
    void UseFreeMove();
    void EndFreeMoveShow();
    // How far the pieces are on their way, from 0 to 1. False once they are there.
    bool Place(float way);
    bool PlaceBack(float way);
    void EndSlide();
    void ReturnToSquares();

private:
    void ExchangeSquares();
    void Judge();
    void Stand();
    void RecordUmbrellaCombine();
    void MakeBonusItem(const Combine& combine, std::vector<Item>& plain);
    void ClearPlainMatches(std::vector<Item>& items);
    void HoldMatched(bool isHeld);
    void MoveItems(Vec3 from, Vec3 to, Vec3 partnerTo, float way);
    void End();
    static void LetGo(const Item& item);

    Item m_Item, m_Partner;
    Square m_Origin, m_Neighbor;
    Vec3 m_Direction;
    Vec3 m_StartPos;
    std::vector<Combine> m_Combines; // the dragged piece's first
    bool m_IsUmbrellaPair = false;
    bool m_IsFreeMove = false;
    bool m_NeedBackMove = false;
    bool m_HasPartner;
    Ref<SceneObject> m_Trail;
};

Swap::Swap(const Item& item, const ItemSwitchData& data)
    : m_Item(item),
      m_Partner(data.switchedItem),
      m_Origin(item->GetSquareController()),
      m_Neighbor(data.switchedNeighborSquare),
      m_Direction(data.switchDiretion),
      m_StartPos(item->GetPosition()),
      m_HasPartner(m_Partner) {
    for (const Item& taken : {m_Item, m_Partner}) {
        if (!taken) continue;
        taken->SetIsInSwap(true);
        taken->HoldStill();
    }
    ExchangeSquares();
    Judge();
}

// Also where the dragged piece was destroyed on the way, which ends the routine.
Swap::~Swap() {
    Engine::Guarded([this] { End(); }, [] { return "Ending a swap"; });
}

void Swap::End() {
    // On its way into an empty cell the piece stood in two. Should it be gone, it leaves both.
    if (m_Origin && m_Item && m_Item->GetSquareController() != m_Origin) m_Origin->RemoveElement(m_Item);
    LetGo(m_Partner);
    LetGo(m_Item);
}

void Swap::LetGo(const Item& item) {
    if (!item) return;
    item->SetIsInSwap(false);
    // What has taken it meanwhile lets go of it in its own time.
    if (!IsOnBoard(item) || !(item->IsSwitching() || item->IsSwitched())) return;
    const Vec3 place = item->GetSquareController()->GetPosition();
    const bool isThere = glm::distance(Vec2(item->GetPosition()), Vec2(place)) < 1e-3f;
    item->SetState(isThere ? ElementStateID::Idle : ElementStateID::Falling);
}

void Swap::ExchangeSquares() {
    m_Neighbor->SetItemController(m_Item);
    if (m_Partner) {
        m_Origin->SetItemController(m_Partner);
        m_Partner->SetSquareController(m_Origin);
    } // else the cell counts as taken until the piece has left it
    m_Item->SetSquareController(m_Neighbor);
}

void Swap::Judge() {
    m_Combines = CombineManager::S->GetCombinesOfSwap({m_Item, m_Partner});

    const bool isBomb = m_Item->IsBomb() || (m_Partner && m_Partner->IsBomb());
    const auto suitsUmbrella = [](const ElementItemController& item) {
        return item.IsNormalItem() || item.IsUmbrella();
    };
    m_IsUmbrellaPair = m_Partner && (m_Item->IsUmbrella() || m_Partner->IsUmbrella()) &&
                       suitsUmbrella(*m_Item) && suitsUmbrella(*m_Partner);
    m_IsFreeMove = Match3EngineMgr::S->SkillMgr()->IsUsingFreeMove();
    m_NeedBackMove = !isBomb && m_Combines.empty() && !m_IsUmbrellaPair && !m_IsFreeMove;
}

// --- on the way ---

void Swap::ShowStart() {
    constexpr float kTrailTime = 5;
    constexpr float kLightTime = 1;
    const Vec3 other = m_Partner ? m_Partner->GetPosition() : m_StartPos;
    m_Trail = Match3EffectMgr::S->SpawnSwitchingEffect(m_Direction.y == 0, m_StartPos, kTrailTime);
    Match3EffectMgr::S->SpawnSwithcingEffectLight(m_StartPos, other, kLightTime);
}

void Swap::CountMove() {
    if (!m_NeedBackMove) Match3EngineMgr::S->Match3InputMgr()->AddMoveCount();
}

void Swap::UseFreeMove() {
    GameShell::S->PlayFreeMoveEffects(m_Direction, m_Origin);
    Match3EngineMgr::S->SkillMgr()->OnSkillUsed(BoostType::FreeMove, 1);
    HoldMatched(true);
    m_Item->SetIsSelectedDontDestroy(true);
    if (m_Partner) m_Partner->SetIsSelectedDontDestroy(true);
}

void Swap::EndFreeMoveShow() {
    if (m_Item) m_Item->SetIsSelectedDontDestroy(false);
    if (m_Partner) m_Partner->SetIsSelectedDontDestroy(false);
    HoldMatched(false);
}

void Swap::HoldMatched(bool isHeld) {
    constexpr float kLockTime = 1;
    for (const Combine& combine : m_Combines) {
        for (const Item& item : combine.items) {
            if (!item || item == m_Item || item == m_Partner) continue;
            item->SetIsSelectedDontDestroy(isHeld);
            if (isHeld) item->SetLocked(kLockTime);
        }
    }
}

bool Swap::Place(float way) {
    const Vec3 origin = m_Origin->GetPosition(), neighbor = m_Neighbor->GetPosition();
    const Vec3 start(m_StartPos.x, m_StartPos.y, origin.z);
    MoveItems(start, neighbor, origin, way);
    if (m_Trail) m_Trail->SetPosition(m_Item->GetPosition());
    return way < 1;
}

bool Swap::PlaceBack(float way) {
    MoveItems(m_Neighbor->GetPosition(), m_Origin->GetPosition(), m_Neighbor->GetPosition(), way);
    return way < 1;
}

// The partner makes way for the dragged piece, which passes in front of it.
void Swap::MoveItems(Vec3 from, Vec3 to, Vec3 partnerTo, float way) {
    way = Engine::Clamp01(way);
    constexpr Vec3 kResting = ElementItemController::kRestingDepth;
    m_Item->SetPosition(glm::mix(from, to, way) + (way < 1 ? kDraggedDepth : kResting));
    if (m_Partner) m_Partner->SetPosition(glm::mix(to, partnerTo, way) + kResting);
}

void Swap::EndSlide() {
    m_Trail = nullptr; // goes by itself
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_SwitchFailed);
    // Where the other piece was destroyed on the way, its cell may already have been taken.
    if (m_Partner && !IsOnBoard(m_Partner)) m_Partner = nullptr;
    if (m_HasPartner && !m_Partner) m_NeedBackMove = false;
    if (!m_NeedBackMove) Stand();
}

// --- the swap stands ---

void Swap::Stand() {
    if (!m_Partner && m_Origin->ItemController() == m_Item) m_Origin->SetItemController(nullptr);
    if (!m_IsFreeMove) {
        // First, as it may go off at once. One that doesn't go off must not keep this for its next swap.
        if (m_IsUmbrellaPair) RecordUmbrellaCombine();
        m_Item->OnSwitched(m_Item, m_Partner);
    }
    ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse();

    if (m_IsUmbrellaPair) return; // the umbrella takes the pieces itself
    // What was hit meanwhile is out of it.
    std::vector<Item> plain;
    for (Combine& combine : m_Combines) {
        std::erase_if(combine.items, [](const Item& item) { return !IsOnBoard(item); });
        plain.insert(plain.end(), combine.items.begin(), combine.items.end());
    }
    for (const Combine& combine : m_Combines) {
        if (combine.nextType != ElementSubType::None && !combine.items.empty()) MakeBonusItem(combine, plain);
    }
    ClearPlainMatches(plain);
}

void Swap::RecordUmbrellaCombine() {
    for (const Combine& combine : m_Combines) {
        if (combine.nextType == ElementSubType::None) continue;
        for (const Item& item : {m_Item, m_Partner}) {
            if (!item || !combine.Contains(item)) continue;
            const Item& umbrella = m_Item->IsUmbrella() ? m_Item : m_Partner;
            Match3EngineMgr::S->MatchCheckMgr()->SetUmbrellaCombineData(umbrella, item, combine.nextType);
            return;
        }
    }
}

void Swap::MakeBonusItem(const Combine& combine, std::vector<Item>& plain) {
    // Where both have the same colour, each may make one of its own.
    const auto canTurn = [&](const Item& item) {
        return item && item->IsNextTypeNone() && combine.Contains(item);
    };
    const Item bonus = canTurn(m_Item) ? m_Item : canTurn(m_Partner) ? m_Partner : nullptr;
    if (!bonus) return;
    const Vec3 position = bonus->GetPosition();
    bonus->TurnInto(combine.nextType);
    for (const Item& item : combine.items) {
        if (item->GetSquareController()->GetPriorityMaxElement() == item)
            ShowBonusCombineEffect(position, item);
        std::erase(plain, item);
    }
    Match3AudioMgr::S->PlayBonusCombineSound(combine.nextType);
    Match3EngineMgr::S->MatchCheckMgr()->DestroyMatch(combine.items, DestroyReason::ManualBonusCombine,
                                                      combine.items.front()->GetColor());
}

void Swap::ClearPlainMatches(std::vector<Item>& items) {
    constexpr float kLockTime = 0.1f;
    if (items.empty()) return;
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_Match3);
    for (const Item& item : items) item->SetLocked(kLockTime);
    Match3EngineMgr::S->MatchCheckMgr()->DestroyByColor(items, DestroyReason::ManualColorMatch);
}

// --- the end ---

void Swap::ReturnToSquares() {
    m_Item->SetSquareController(m_Origin);
    if (m_Partner) m_Partner->SetSquareController(m_Neighbor);
    m_Neighbor->SetItemController(m_Partner);
    m_Origin->SetItemController(m_Item);
}

} // namespace

static float WaySince(double start) { return static_cast<float>(Engine::Clock::Time() - start) * kSpeed; }

Engine::Routine SwitchingCor(Item item, ItemSwitchData data) {
    Swap swap(item, data);
    const bool isInstant = ElementController::IsPlayedInstantly();
    if (!isInstant) swap.ShowStart();
    swap.CountMove();
    if (swap.IsFreeMove() && !isInstant) {
        swap.UseFreeMove();
        co_await Engine::Seconds(kFreeMoveShow);
        swap.EndFreeMoveShow();
    }
    if (isInstant) {
        swap.Place(1);
    } else {
        // As if begun with the frame, so that the finger is answered in it.
        const double start = Engine::Clock::Time() - Engine::Clock::FrameTime();
        while (swap.Place(WaySince(start))) co_await Engine::NextFrame();
    }
    swap.EndSlide();

    if (swap.NeedsBackMove()) {
        swap.ReturnToSquares();
        const double start = Engine::Clock::Time();
        while (swap.PlaceBack(isInstant ? 1 : WaySince(start))) co_await Engine::NextFrame();
    }
}

void ShowBonusCombineEffect(Vec3 target, const Item& item) {
    if (ElementController::IsPlayedInstantly()) return item->HideBody();
    const float duration =
        glm::distance(item->GetPosition(), target) / Match3Define::BONUS_COMBINE_ITEM_MOVE_SPEED;
    Engine::Tweens::Move(&item->GetElementView()->Node(), target, duration).OnComplete([item] {
        if (item) item->HideBody();
    });
    Match3EffectMgr::S->SpawnSwitchingEffectWithTwoObjAngle(item->GetSquareController()->GetPosition(),
                                                            target, duration);
}

} // namespace Match3Engine
