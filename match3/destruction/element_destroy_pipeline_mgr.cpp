/*
 * Takes requests to clear cells, lets the handler of their reason turn them into hits, and carries
 * the hits out when their delay is over. Init has to run before the first request, as a reason
 * without a handler is merely logged. Handlers put hits into the waiting list, and OnUpdate moves
 * the due ones to the ready list and empties that from its end. Each hit is judged by what lies in
 * the cell when it falls due, not when it was queued. A hit may queue explosions, whose hits come
 * back here as new requests.
 */
#include "match3/destruction/element_destroy_pipeline_mgr.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/enum_name.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/element_destroy_handlers.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/destruction/item_pen_container_feature.h"

namespace Match3Engine {

namespace {

// Taken for something else, or not quite there yet.
bool IsSpared(const ElementItemController& item, const DestroyItem& hit) {
    // The swap itself sets a bomb off, in a moment.
    const bool isAboutToGoOff =
        item.IsInSwap() && item.IsBomb() && !ElementDestroyPipelineMgr::IsUseSkill(hit);
    // A bomb in a swap is spared from ordinary hits but not, on that ground, from a skill's. The
    // other conditions hold for skills as well.
    return isAboutToGoOff || item.IsDestroying() || item.IgnoreDestroy() || item.IsSelectedDontDestroy() ||
           item.JustCreatedItem();
}

} // namespace

void ElementDestroyPipelineMgr::Init() {
    using enum DestroyReason;
    // The reasons of one call share a single handler object, so a handler must not keep anything
    // that belongs to one reason.
    const auto add = [this](std::shared_ptr<ElementDestroyHandlerBase> handler,
                            std::initializer_list<DestroyReason> reasons) {
        for (const DestroyReason reason : reasons) RegisterDestroyHandler(reason, handler);
    };
    add(std::make_shared<Match3DestroyHandler>(), {AutoColorMatch, ManualColorMatch});
    add(std::make_shared<Match3BonusCombineDestroyHandler>(), {AutoBonusCombine, ManualBonusCombine});
    add(std::make_shared<ExplosionDestroyHandler>(),
        {AutoInExplosion, ManualInExplosion, DoubleUmbrellaClear, SkillExplodeArea, SkillCrossClear});
    add(std::make_shared<UmbrellaDestroyHandler>(), {UmbreallaClear});
    add(std::make_shared<MonkeyDestroyHandler>(), {MonkeyClear});
    add(std::make_shared<CollectDestroyHandler>(), {Collected});
    add(std::make_shared<NormalDestroyHandler>(), {Normal});
}

void ElementDestroyPipelineMgr::RegisterDestroyHandler(DestroyReason reason,
                                                       std::shared_ptr<ElementDestroyHandlerBase> handler) {
    // Registering a reason again replaces its handler.
    m_ElementDestroyHandlerDic[reason] = std::move(handler);
}

ElementDestroyHandlerBase* ElementDestroyPipelineMgr::AllocateHander(DestroyReason reason) const {
    // Looked up with find, since operator[] would add an empty entry for an unknown reason. The
    // map keeps ownership of what is returned, so callers should not hold the pointer beyond a new
    // registration.
    const auto found = m_ElementDestroyHandlerDic.find(reason);
    if (found != m_ElementDestroyHandlerDic.end()) return found->second.get();
    Tovin::Log::e("Destroy handler not found: " + Engine::EnumName(reason));
    return nullptr;
}

void ElementDestroyPipelineMgr::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                              int matchColor) {
    if (ElementDestroyHandlerBase* const handler = AllocateHander(reason))
        handler->HandleDestroy(squares, reason, delay, matchColor);
}

void ElementDestroyPipelineMgr::AddToDestroyList(const DestroyItem& destroyItem) {
    // Nothing is hit at once, not even with a delay of 0: the next OnUpdate picks it up.
    m_ToDestroiedElementList.push_back(destroyItem);
}

void ElementDestroyPipelineMgr::OnUpdate() {
    const float time = Engine::Clock::FrameTime();
    // A delay of 0.05 at 0.02 per frame goes to 0.03, 0.01 and -0.01, so that hit is due in the
    // third update. Hits that are queued while the ready list is worked off land in the waiting
    // list and are not looked at before the next update.
    std::erase_if(m_ToDestroiedElementList, [this, time](DestroyItem& destroyItem) {
        destroyItem.delay -= time;
        if (destroyItem.delay > 0) return false;
        m_ReadyToBeDestroyedElementList.push_back(destroyItem);
        return true;
    });
    // Taken out first: should one fail, the others still follow in the next frame.
    while (!m_ReadyToBeDestroyedElementList.empty()) {
        // A copy, because pop_back destroys the entry. If A, B and C fall due together, they run
        // as C, B, A.
        const DestroyItem destroyItem = m_ReadyToBeDestroyedElementList.back();
        m_ReadyToBeDestroyedElementList.pop_back();
        HandleDestroy(destroyItem);
    }
}

void ElementDestroyPipelineMgr::HandleDestroy(const DestroyItem& destroyItem) {
    const Ref<SquareController>& square = destroyItem.squareController;
    // The cell may have changed since the hit was queued, so an empty one is normal here and ends
    // the hit.
    const Ref<ElementController> top = square ? square->GetPriorityMaxElement() : nullptr;
    if (!top) return;

    // This does not use the hit up: what covers the spent piece is dealt with below.
    if (const Ref<ElementItemController> spent = GetCoveredSpentItem(*square))
        if (!IsSpared(*spent, destroyItem)) spent->OnClear(destroyItem);
    // Only a match that makes a bonus piece opens a cover.
    if (top->GetElementType() == ElementType::Mask && !MakesBonusItem(destroyItem.reason)) return;

    // Null if the top element is not a piece, which the branches below rely on.
    const Ref<ElementItemController> item = top.As<ElementItemController>();
    const bool isSpared = item && IsSpared(*item, destroyItem);
    // IsFunctionTriggered keeps a piece that has already gone off from exploding again. The
    // explosion is merely queued here, and the piece itself is still cleared at the end of this
    // method.
    if (item && !isSpared && !item->IsFunctionTriggered() &&
        ExplosionPipelineMgr::IsExplosionType(item->GetElementSubType())) {
        Match3EngineMgr::S->ExplosionPipelineMgr()->AddExplosion(
            ExplosionPipelineMgr::GetExplosionType(item->GetElementSubType()), square->GetCoord(),
            DestroyReason::ManualInExplosion);
    }

    // The baseboard is hit along with the piece on it, even if that piece is spared. Under other
    // top elements, such as a mask, it is left alone.
    if (item || top->GetElementType() == ElementType::BaseBoard) {
        const Ref<ElementController> baseboard = square->GetElement(ElementType::BaseBoard);
        // A goldfish bowl protects what it stands on.
        if (baseboard && top->GetElementSubType() != ElementSubType::Item_GoldfishBowl)
            baseboard->OnClear(destroyItem);
        // If the baseboard is itself the top element, it has just had its hit, and going on would
        // take a second layer.
        if (isSpared || top == baseboard) return;
    }
    // Hits that do not ask for the check take the top element whatever it is.
    if (!destroyItem.shouldCheckExplosionDestroyable || top->IsExplosionDestroyable())
        top->OnClear(destroyItem);
}

// A piece that explosions cannot destroy still counts if there is a baseboard below it. Any other
// such element does not, because HandleDestroy does not reach the baseboard through it.
bool ElementDestroyPipelineMgr::CanSkillHit(SquareController& square) {
    const Ref<ElementController> top = square.GetPriorityMaxElement();
    if (!top) return false;
    const Ref<ElementItemController> item = top.As<ElementItemController>();
    if (top->IsExplosionDestroyable())
        return !item || (!item->IsDestroying() && !item->IsSelectedDontDestroy());
    // It may still reach what a piece stands on.
    return item && square.GetElement(ElementType::BaseBoard);
}

// Null if the spent piece is itself on top, as HandleDestroy would otherwise clear it twice.
Ref<ElementItemController> ElementDestroyPipelineMgr::GetCoveredSpentItem(SquareController& square) {
    const Ref<ElementItemController>& item = square.ItemController();
    return item && item->IsFunctionTriggered() && !square.IsItemMaxElement() ? item : nullptr;
}

void ElementDestroyPipelineMgr::RemoveLinkSquare(Squares& squares) {
    RemoveLinkSquareFromType(squares, ElementSubType::Item_GoldfishBowl);
    RemoveLinkSquareFromType(squares, ElementSubType::Item_VendingMachine);
}

// A bowl that fills four cells of the list keeps the first and loses the other three, so one blast
// hits it once. Which cell stays depends on the list's order, and for explosions its distance from
// the centre sets the time of the hit. The cells must not be empty references; those without such
// a piece stay.
void ElementDestroyPipelineMgr::RemoveLinkSquareFromType(Squares& squares, ElementSubType subType) {
    std::vector<Ref<ElementItemController>> seen;
    std::erase_if(squares, [&seen, subType](const Ref<SquareController>& square) {
        const Ref<ElementItemController> item = square->ItemController();
        if (!item || item->GetElementSubType() != subType) return false;
        if (std::ranges::find(seen, item) != seen.end()) return true;
        seen.push_back(item);
        return false;
    });
}

// Changes the pieces, not the list, so a repeated call for the same cells marks again.
void ElementDestroyPipelineMgr::RemovePenContainerColor(const Squares& squares) {
    for (const Ref<SquareController>& square : squares) {
        const Ref<ElementItemController> item = square->ItemController();
        if (!item || item->GetElementSubType() != ElementSubType::Item_PenContainer) continue;
        if (!square->IsItemMaxElement()) continue; // what covers it takes the hit
        // Called for its effect on the piece; the result is not needed.
        if (const auto* pens = dynamic_cast<ItemPenContainerFeature*>(item->ItemFeatureHandler()))
            item->ValidateMatchRangeClearColor(pens->GetRandomColor());
    }
}

// Other reasons that share the explosion handler, such as DoubleUmbrellaClear, do not count as
// skills.
bool ElementDestroyPipelineMgr::IsUseSkill(const DestroyItem& destroyItem) {
    return destroyItem.reason == DestroyReason::SkillExplodeArea ||
           destroyItem.reason == DestroyReason::SkillCrossClear;
}

} // namespace Match3Engine
