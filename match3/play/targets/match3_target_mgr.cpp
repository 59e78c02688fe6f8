/*
 * Keeps one handler for each entry of the level's target list and feeds it from four board events.
 * HandleEvent finds the handler by kind and sub-id, lets it count the piece, then asks all
 * handlers whether they are done. The first time they are, it announces that at once, and then
 * either starts a routine that waits for the board to settle before it asks for the panel, or, in
 * instant auto play, goes for the win directly. Init fills the handlers that the queries read, and
 * Destroy drops them.
 */
#include "match3/play/targets/match3_target_mgr.h"

#include <algorithm>
#include <array>

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/elements/element_body.h"
#include "match3/board/elements/element_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/board_waits.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

using Tovin::EventSystem;

namespace {

// Init and Destroy both walk this list, so an event added here is hooked and released alike. Its
// arguments must begin with kind and sub-id, and carry the element at index 3 if they can match a
// target.
constexpr std::array kTargetEvents{Match3EventID::OnElementDestroyed, Match3EventID::OnPencilCollected,
                                   Match3EventID::OnGoldfishCollected, Match3EventID::OnSetItemNextType};

// These count layer by layer, by events of their own.
bool CountsByLayers(ElementSubType kind) {
    return kind == ElementSubType::Item_PenContainer || kind == ElementSubType::Item_GoldfishBowl;
}

} // namespace

void Match3TargetMgr::Init() {
    // Allows the announcement once more for the new level; Destroy leaves this flag as it is.
    m_IsAllTargetFinishedEventSent = false;
    for (const auto event : kTargetEvents)
        EventSystem::S->Register(event, Engine::Bind<&Match3TargetMgr::HandleEvent>(this));
    // Find stops at the first match, so each pair of kind and sub-id should occur once in the
    // list.
    for (const TargetItemData& target : Match3EngineMgr::S->Match3LevelMgr()->GetTargetList()) {
        m_TargetHandlerDic.emplace_back(Key{target.elementSubType, target.subId},
                                        TargetHandlerFactory::S->CreateTargetHandler(target));
    }
}

void Match3TargetMgr::Destroy() {
    // Unhooked before the handlers go, so that no event is counted against an empty list.
    for (const auto event : kTargetEvents)
        EventSystem::S->UnRegister(event, Engine::Bind<&Match3TargetMgr::HandleEvent>(this));
    m_IsAllTargetFinished = false;
    m_TargetHandlerDic.clear();
}

// --- what is asked ---

ITargetHandler* Match3TargetMgr::Find(ElementSubType kind, int subId) const {
    // The handler stays owned by the list, so the pointer is good only until Destroy clears it.
    for (const auto& [key, handler] : m_TargetHandlerDic)
        if (key == Key{kind, subId}) return handler.get();
    return nullptr;
}

int Match3TargetMgr::GetTargetCount(ElementSubType kind, int subId) const {
    const ITargetHandler* const handler = Find(kind, subId);
    return handler ? handler->GetCurCount() : 0;
}

bool Match3TargetMgr::IsTargetFinished(ElementSubType kind, int subId) const {
    const ITargetHandler* const handler = Find(kind, subId);
    return handler && handler->IsTargetFinished();
}

// Not the plain opposite of IsTargetFinished: for something that is no target, both say false.
bool Match3TargetMgr::IsTargetUnFinished(ElementSubType kind, int subId) const {
    const ITargetHandler* const handler = Find(kind, subId);
    return handler && !handler->IsTargetFinished();
}

bool Match3TargetMgr::IsNormalTargetCollecting(ElementSubType kind, int subId) const {
    return kind == ElementSubType::Item_Normal && IsTargetUnFinished(kind, subId);
}

// A base board target that is already finished no longer counts here.
bool Match3TargetMgr::HasBaseBoardAsTarget() const {
    return std::any_of(m_TargetHandlerDic.begin(), m_TargetHandlerDic.end(), [](const auto& target) {
        return target.first.first == ElementSubType::BaseBoard_Normal && !target.second->IsTargetFinished();
    });
}

std::vector<TargetItemData> Match3TargetMgr::GetUnFinishedTargetList() const {
    // Works on a copy, so the level's list stays whole. The counts in it are the full ones, not
    // what is left to collect.
    std::vector<TargetItemData> unfinished = Match3EngineMgr::S->Match3LevelMgr()->GetTargetList();
    std::erase_if(unfinished, [&](const TargetItemData& target) {
        return IsTargetFinished(target.elementSubType, target.subId);
    });
    return unfinished;
}

// Despite the name it grows with what is collected, and each target weighs the same. With 3 of 10
// and 1 of 2 it gives (0.3 + 0.5) / 2 = 0.4. A total of 0 counts as done, which also avoids the
// division by zero.
float Match3TargetMgr::GetRemainTargetProgress() const {
    if (m_TargetHandlerDic.empty()) return 0;
    float sum = 0;
    for (const auto& [key, handler] : m_TargetHandlerDic) {
        const int total = handler->GetTotalCount();
        sum += total > 0 ? static_cast<float>(handler->GetCurCount()) / static_cast<float>(total) : 1;
    }
    return sum / static_cast<float>(m_TargetHandlerDic.size());
}

bool Match3TargetMgr::CheckTargetHasAnimation(ElementSubType kind) {
    return kind == ElementSubType::Item_Normal || kind == ElementSubType::Item_Drinks || CountsByLayers(kind);
}

bool Match3TargetMgr::IsAllTargetsFinished() const {
    // Without any target this is true, while the progress above is 0.
    return std::all_of(m_TargetHandlerDic.begin(), m_TargetHandlerDic.end(),
                       [](const auto& target) { return target.second->IsTargetFinished(); });
}

// --- what happens ---

void Match3TargetMgr::HandleEvent(int key, Tovin::Args args) {
    const auto kind = args.Get<ElementSubType>(0);
    const int subId = args.Get<int>(1);
    const bool isRemoval = static_cast<Match3EventID>(key) == Match3EventID::OnElementDestroyed;
    // The removal of a pen container or goldfish bowl is passed over here, or it would be counted
    // on top of its layers. Their other events still find the handler.
    if (ITargetHandler* const handler = isRemoval && CountsByLayers(kind) ? nullptr : Find(kind, subId)) {
        const auto element = args.Get<Engine::Ref<ElementController>>(3);
        const auto& view = element->GetElementView();
        const ElementBody* const body = view ? view->GetElementBody() : nullptr;
        // An element without a view or body starts its flight from the world's origin.
        handler->OnTargetCollected(body ? body->GetElementPositionByColor(subId) : Engine::Vec3(0), kind,
                                   subId, element->GetLayerCount(), args);
        // Sent after the handler has counted, so whoever listens reads the new count.
        EventSystem::S->Send(Match3EventID::OnTargetCountChanged, kind);
    }

    // Checked after every event, even one that hit no target; the second flag keeps the
    // announcement to a single time.
    m_IsAllTargetFinished = IsAllTargetsFinished();
    if (!m_IsAllTargetFinished || m_IsAllTargetFinishedEventSent) return;
    m_IsAllTargetFinishedEventSent = true;
    EventSystem::S->Send(Match3EventID::OnAllTargetFinished);
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    // Instant auto play skips the waiting and the panel, and wins here only if the auto play has
    // already finished.
    if (level->CurPlayMode() != PlayMode::AutoInstantly)
        StartRoutine(WaitToSendShowTargetFinishedPanelEvent());
    else if (Match3EngineMgr::S->AutoPlayMgr()->IsAutoPlayFinished()) level->SetGameState(LevelStateID::Win);
}

// The waits run one after another, so the panel is asked for a second after the last target at the
// earliest. Stillness comes last, as the earlier waits are not repeated.
Engine::Routine Match3TargetMgr::WaitToSendShowTargetFinishedPanelEvent() {
    co_await Engine::Seconds(1);
    co_await WaitFor(WaitWhileLocked());
    co_await WaitFor(WaitWhileFall());
    co_await WaitFor(WaitPowerUmbrellaRelease());
    co_await WaitFor(WaitUntilStill(1));
    EventSystem::S->Send(Match3EventID::OnShowTargetFinishedPanel);
}

} // namespace Match3Engine
