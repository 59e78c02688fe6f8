#pragma once

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"

namespace Match3Engine {

// Holds pieces and the player's touches while long effects play. Counts the effects that want either by the
// events sent around them.
class GlobalStateMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;

    bool IsGlobalInputEnabled() const { return m_IsGlobalInputEnabled; }
    // Pieces neither start nor go on falling.
    bool IsFallBlocked() const { return m_IsFallBlocked; }

    // Sends OnFallBlocked whenever the count is left above 0.
    void AddFallBlockLockCount(int delta);
    void AddGlobalInputLockCount(int delta);
    // Until the count next changes.
    void SetFallBlocked(bool isBlocked) { m_IsFallBlocked = isBlocked; }

private:
    void HandleEvent(int key, Tovin::Args args);

    bool m_IsGlobalInputEnabled = false;
    bool m_IsFallBlocked = false;
    int m_FallBlockLockCount = 0;
    int m_GlobalInputLockCount = 0;
};

} // namespace Match3Engine
