#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/autoplay/auto_play_result_cache.h"
#include "match3/play/autoplay/auto_play_score.h"
#include "match3/play/autoplay/auto_play_strategy.h"

namespace Match3Engine {

// A cell where one of the level's targets can come in.
struct PresetTargetInFallwayData {
    Tovin::Vector2Int square;
    ElementSubType subType{};
    int subId = 0;
};

// The developers' bot: plays a level again and again and records how many moves it took. Does nothing in a
// player's game.
class AutoPlayMgr final : public Engine::Component, public IMatch3Mgr {
public:
    AutoPlayMgr();

    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;
    // Plays and measures from here on. For a level that developers hand over in the middle, too.
    void Begin();

    // Seconds: the rest after a move, and how long the board must be still before the next.
    float AutoPlayInterval() const;
    float AutoPlayWaitInterval() const;
    std::optional<AutoPlayCombine> GetNextAutoPlayCombine() {
        return m_SelectedStrategy->GetNextAutoPlayCombine();
    }
    void ClearSquareAutoTestScore();

    // Without authored weights nothing counts.
    const AutoPlayScoreConfig& ScoreConfig() const { return *m_AutoPlayScoreConfig; }

    // The last wanted run has ended.
    bool IsAutoPlayFinished() const { return m_IsAutoPlayFinished; }
    // The level begins anew once this run is over.
    bool WillPlayAgain() const;
    const std::vector<PresetTargetInFallwayData>& SquareThatHaveTargetObjInFallwayList() const {
        return m_SquareThatHaveTargetObjInFallwayList;
    }

private:
    void LoadResultCache();
    void SelectStrategy();
    void InitFallwaySquareList();
    void HandleEvent(int key, Tovin::Args args);
    void OnAutoTestLevelFinished(bool success);

    Engine::Ref<AutoPlayResultCache> m_AutoPlayResultCache;
    AutoTestData m_AutoTestData; // the runs so far
    Engine::Ref<AutoPlayScoreConfig> m_AutoPlayScoreConfig;
    std::unique_ptr<IAutoPlayStrategy> m_SelectedStrategy;
    std::vector<PresetTargetInFallwayData> m_SquareThatHaveTargetObjInFallwayList;
    float m_AutoTestTimeScale = 1;
    bool m_HasChangedTimeScale = false;
    bool m_HasBegun = false;
    bool m_IsTestEndTriggered = false;
    bool m_IsAutoPlayFinished = false;
};

} // namespace Match3Engine
