// How pieces leave a cell, and how new ones come in.

#include <algorithm>

#include "engine/base/random.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_spawner.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/fences/teleport_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

using Tovin::EventSystem;

// Elements come first and the refill after, so a cell that one of them empties during this frame
// can take in a new piece in the same frame.
void SquareController::Update() {
    // By index, as elements leave and enter while they are updated. One that goes exists until the frame's
    // end.
    for (size_t i = 0; i < m_ElementList.size(); ++i) {
        const Ref<ElementController> element = m_ElementList[i];
        if (element) element->Update();
    }
    SpawnNewItemIfNeed();
}

// --- new pieces ---

void SquareController::SpawnNewItemIfNeed() {
    // A cell with a piece never gets a second one here; at most its piece is changed into the type
    // it was told to become. An empty cell is fed only if it is an enter point and lets pieces in,
    // so holes and blocked cells stay empty.
    if (m_ItemController) {
        if (!m_ItemController->IsNextTypeNone()) ChangeItemType();
    } else if (IsEnterPoint() && CanGoInto()) {
        LetNewItemIn();
    }
}

void SquareController::ChangeItemType() {
    // A copy, because the member may already point to the new piece while the old one still has to
    // be released and removed.
    const Ref<ElementItemController> old = m_ItemController;
    const Ref<ElementItemController> item =
        Match3EngineMgr::S->ElementSpawner()
            ->CreateElement(ElementData::Make(ElementType::Item, old->NextType(), 1, 1), this)
            .As<ElementItemController>();
    // If no piece could be made, the wish is cleared and the old piece stays. Otherwise the next
    // Update would try the same change again.
    if (!item) return old->SetNextType(ElementSubType::None);
    item->SetPosition(GetPosition());
    item->SetLocked(0.5f);
    // Grows to 1.5 and back to 1 in 0.25 each, together 0.5, the same number that SetLocked got
    // above.
    if (!ElementController::IsPlayedInstantly()) {
        const Ref<SceneObject> view(&item->GetElementView()->Node());
        Engine::Tweens::Sequence()
            .Append(Engine::Tweens::Scale(view, 1.5f, 0.25f))
            .Append(Engine::Tweens::Scale(view, 1, 0.25f));
    }
    // The data is handed over before the old piece is released. The old one is also removed before
    // the new one is added, so the two calls never leave both in the element list.
    SwithchTwoItemDataBeforeReplace(old, item);
    old->Release();
    RemoveElement(old);
    AddElement(item);
    SpawnFloorEffectWhenElementChangeType();
    // The match that made it must not set it off.
    if (item->IsBomb() && !Match3EngineMgr::S->Match3LevelMgr()->IsLevelSuccess())
        item->SetIgnoreDestroy(true);
    // Sent last, so that listeners find the new piece in the cell with its flags set.
    EventSystem::S->Send(Match3EventID::OnElementSpawned, Ref<ElementController>(item));
}

void SquareController::SpawnFloorEffectWhenElementChangeType() const {
    Match3EffectMgr::S->SpawnFloorGlowEffectByExplosionType(ExplosionType::Single, GetPosition());
}

// The piece is added to this cell at once although it is still outside. GetNextSquareToFallInto
// then names this same cell as its goal until the piece is within 0.3 of it.
void SquareController::LetNewItemIn() {
    const Ref<ElementItemController> item = Match3EngineMgr::S->ElementSpawner()
                                                ->CreateElement(GetNextElementData(), this)
                                                .As<ElementItemController>();
    if (!item) return;
    item->SetJustCreatedItem(true);
    // Outside the board, from where it falls into this cell.
    const Vec2 outside = SquareUtil::GetReverseDirection(this) * m_FieldBoard->SquareSize().y;
    // With the default direction (0, -1) the reverse is (0, 1), so the piece starts one
    // SquareSize().y above the cell.
    item->SetPosition(GetPosition() + Vec3(outside, 0) + ElementItemController::kRestingDepth);
    item->SetSortingLayer(Match3Define::LAYER_ITEM_MASK);
    AddElement(item);
    EventSystem::S->Send(Match3EventID::OnElementSpawned, Ref<ElementController>(item));
}

// The choice is made in three steps: a first candidate, its replacement if the count limit forbids
// it, and last the difficulty manager, which may put a bomb or a chosen colour in its place.
std::shared_ptr<ElementData> SquareController::GetNextElementData() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    const auto make = [](ElementSubType subType, int subId) {
        return ElementData::Make(ElementType::Item, subType, 1, subId);
    };

    std::shared_ptr<ElementData> data;
    const ElementCountLimitData& limit = level->GetElementCountLimitData();
    if (Data().IsSetFallWayData()) {
        data = GetElementDataByFallWay();
    } else if (level->IsHaveLimitElementInFallWayData()) {
        // Cells without a fall way of their own give plain pieces here, while the branch below
        // gives the limited element itself.
        data = make(ElementSubType::Item_Normal, ElementColorGenerator::RandomColor(true));
    } else {
        // Where any variant is meant, one has to be chosen.
        const int anyId =
            limit.subType == ElementSubType::Item_Normal ? ElementColorGenerator::GenColor(this) : 1;
        // A fixed subId is used as it is. With kRandomSubId a normal piece gets a generated
        // colour, and another type gets 1.
        data = make(limit.subType, limit.subId == kRandomSubId ? anyId : limit.subId);
    }
    // Each branch above ends in ElementData::Make, so there is a record to check here and to
    // overwrite in place.
    if (!level->CanSpawnElementUnderTheCountLimit(data->elementSubType, data->subId)) {
        *data = level->GetCanSpawnElementData();
    }

    const auto difficulty = Match3EngineMgr::S->DifficultyAdujstMgr();
    // The trigger is called only when a piece is really replaced. If the bomb type is None, the
    // earlier choice stands and the same-colour case isn't tried in this call.
    if (difficulty->ShouldSpawnBomb()) {
        const ElementSubType bomb = difficulty->GetBombType();
        if (bomb != ElementSubType::None) {
            data = make(bomb, 1);
            difficulty->TriggerSpawnBomb();
        }
    } else if (difficulty->ShouldSpawnSameColorItem() && difficulty->ItemColor() != -1) {
        data = make(ElementSubType::Item_Normal, difficulty->ItemColor());
        difficulty->TriggerSpawnSameColorItem();
    }
    return data;
}

std::shared_ptr<ElementData> SquareController::GetElementDataByFallWay() {
    const SquareFallWayData& fallWay = Data().squareFallWayData;
    const FallWayData* entry = nullptr;
    // Once the level is won the rule is neither made nor asked, and the defaults below give plain
    // pieces with one layer.
    if (!Match3EngineMgr::S->Match3LevelMgr()->IsLevelSuccess()) {
        if (!m_FallWayRule && fallWay.fallWayList.empty()) {
            Engine::Console::Error("降落列表为null，请在编辑器中添加降落元素");
        } else if (!m_FallWayRule) {
            // Made on first use and kept in the member, so whatever the rule remembers lasts from
            // one new piece to the next.
            m_FallWayRule = GetItemTypeFactory::Create(fallWay.squareFallWayEnum, fallWay.fallWayList);
        }
        if (m_FallWayRule) entry = m_FallWayRule->GetTargetData();
    }

    ElementSubType subType = ElementSubType::Item_Normal;
    int subId = kRandomSubId, layers = 1;
    if (entry) {
        subType = entry->subType;
        layers = entry->layerCount;
        const auto& ids = entry->subIdList;
        if (!ids.empty())
            subId = ids[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(ids.size())))];
    }
    // Reached without an entry, with an entry that lists no ids, and with a listed id that is
    // itself kRandomSubId.
    if (subId == kRandomSubId) subId = ElementColorGenerator::GenColor(this);
    // The upper bound is at least 1, since std::clamp needs it not to be below the lower one. With
    // a maximum of 3, 5 layers become 3 and 0 become 1; with a maximum of 0 the result is 1.
    const int most = std::max(1, ElementConfigMgr::S->GetMaxLayer(ElementType::Item, subType));
    return ElementData::Make(ElementType::Item, subType, std::clamp(layers, 1, most), subId);
}

// --- where pieces go ---

bool SquareController::IsBottomSquare() const { return m_Row >= m_FieldBoard->GetMaxRows() - 1; }

// Also false where there is no next cell, so callers must check for that separately, as IsFree
// does below.
bool SquareController::IsHaveFenceWithNextSquare() const {
    return m_NextSquare && m_FieldBoard->GetFence(GetCoord(), m_NextSquare->GetCoord());
}

// The ways are tried in a fixed order: finish arriving, teleport, straight on, down-left,
// down-right. With both slides open the left one wins. Nothing is moved here; the caller gets only
// the goal.
Ref<SquareController> SquareController::GetNextSquareToFallInto() {
    if (!m_ItemController || !CanGoOut()) return {};
    const Ref<SquareController> self(this);
    // It hasn't arrived here yet.
    if (glm::distance(Vec2(GetPosition()), Vec2(m_ItemController->GetPosition())) > 0.3f) return self;

    // A teleport leads past any fence, and nothing slides past its entrance.
    if (IsTeleportEnterPoint())
        return IsFree(m_NextSquare) && m_ItemController->CanGoThroughTeleport() ? m_NextSquare : nullptr;
    // If the next cell is missing, taken, closed or behind a fence, the slides below are tried.
    if (IsFree(m_NextSquare) && !IsHaveFenceWithNextSquare()) return m_NextSquare;

    // Aslant only where nothing will fall straight into that cell.
    const Ref<SquareController> leftBottom = SquareUtil::GetNeighborLeftBottom(self);
    // IsFree comes first because IsFedStraight needs a cell that exists, and the search upwards
    // comes last because it costs the most.
    if (IsFree(leftBottom) && SquareUtil::HaveNoFenceBetweenSquareAndLeftBottomSquare(self) &&
        !SquareUtil::IsFedStraight(leftBottom)) {
        return leftBottom;
    }
    const Ref<SquareController> rightBottom = SquareUtil::GetNeighborRightBottom(self);
    if (IsFree(rightBottom) && SquareUtil::HaveNoFenceBetweenSquareAndRightBottomSquare(self) &&
        !SquareUtil::IsFedStraight(rightBottom)) {
        return rightBottom;
    }
    return {};
}

// A piece that belongs to the target but is still on its way there makes it taken, so no second
// one is sent after it.
bool SquareController::IsFree(const Ref<SquareController>& target) {
    return target && target->CanGoInto() && !target->IsSquareNotNull();
}

} // namespace Match3Engine
