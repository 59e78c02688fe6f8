#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "engine/flow/tweens.h"
#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/autoplay/auto_play_combine.h"

namespace Match3Engine {

// Shows a move to a player who does nothing for a while, and deals anew when there is none.
class Match3MoveTipMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override;
    void Destroy() override;

    // The level has begun.
    void StartTip();
    void HideTip();
    bool IsShowingTip() const { return m_IsShowingTip; }
    // The best one, in a fixed order of kinds. Nothing when no move is left.
    static std::optional<AutoPlayCombine> GetNextCombine();

private:
    bool CanShowTip() const;
    void ShowTip();
    void ClearTip();
    Engine::Routine RegenCheckCor();
    void HandleEvents(int key, Tovin::Args args);
    void HideTipWhenItemDestroyed(const Engine::Ref<Engine::SceneObject>& view);

    double m_WaitStartTime = 0;
    bool m_IsShowingTip = false; // also while it is checked whether any move is left
    bool m_StartTip = false;
    std::optional<AutoPlayCombine> m_TipCombine;
    std::vector<std::pair<Engine::Ref<Engine::SceneObject>, Engine::Tween>> m_TipTweenList;
};

} // namespace Match3Engine
