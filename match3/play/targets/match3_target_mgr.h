#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/targets/target_handler.h"

namespace Match3Engine {

// Keeps the score of the level's targets, and tells when all are done and the board has come to rest.
class Match3TargetMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;

    // One for each target, in the level's order.
    using Key = std::pair<ElementSubType, int>; // kind and sub-id
    using Handlers = std::vector<std::pair<Key, std::unique_ptr<ITargetHandler>>>;
    const Handlers& GetHandlerDic() const { return m_TargetHandlerDic; }

    // What is no target counts 0 and is never finished.
    bool IsTarget(ElementSubType kind, int subId) const { return Find(kind, subId) != nullptr; }
    int GetTargetCount(ElementSubType kind, int subId) const;
    bool IsTargetFinished(ElementSubType kind, int subId) const;
    bool IsTargetUnFinished(ElementSubType kind, int subId) const;
    // A normal piece that still counts.
    bool IsNormalTargetCollecting(ElementSubType kind, int subId) const;
    bool HasBaseBoardAsTarget() const;
    std::vector<TargetItemData> GetUnFinishedTargetList() const;
    // The share of all that was to be collected, from 0 to 1.
    float GetRemainTargetProgress() const;
    // Collected ones fly to the level's screen.
    static bool CheckTargetHasAnimation(ElementSubType kind);

    bool IsAllTargetsFinished() const;
    // As of the last collected piece.
    bool IsAllTargetFinished() const { return m_IsAllTargetFinished; }

private:
    ITargetHandler* Find(ElementSubType kind, int subId) const;
    void HandleEvent(int key, Tovin::Args args);
    Engine::Routine WaitToSendShowTargetFinishedPanelEvent();

    Handlers m_TargetHandlerDic;
    bool m_IsAllTargetFinished = false;
    bool m_IsAllTargetFinishedEventSent = false;
};

} // namespace Match3Engine
