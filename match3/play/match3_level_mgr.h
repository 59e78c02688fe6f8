#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/states/level_state_id.h"

namespace Match3Engine {

enum class ElementSubType : int;
class ElementController;
class ElementItemController;
class FieldBoardController;
class LevelData;
class LevelStateMachine;
class SquareController;
struct ElementColorData;
struct ElementCountLimitData;
struct ElementData;
struct TargetItemData;

// Knows the level that is being played: its data, its board and where it stands.
class Match3LevelMgr final : public Engine::Component, public IMatch3Mgr {
public:
    // Half the height that the camera shows of a level on a screen of 750 x 1334.
    static constexpr float kCameraSize = 7.5f;

    Match3LevelMgr();
    ~Match3LevelMgr() override;

    void Init() override;
    void OnUpdate() override;
    void Destroy() override;
    void SpawnFieldBoard();
    void SetCameraAndBackground();
    void Release();

    // --- the level ---

    // A copy that may be changed. Levels go on after the last drawn one, on boards that were played before.
    // Nothing when the level's file is damaged.
    static std::shared_ptr<Match3Engine::LevelData> LoadLevelData(int level);
    const std::shared_ptr<Match3Engine::LevelData>& LevelData() const { return m_LevelData; }
    int CurLevel() const { return m_CurLevel; }
    // Nothing before the scene's first frame and after its end.
    const Engine::Ref<FieldBoardController>& CurFieldBoard() const { return m_CurFieldBoard; }
    Engine::Ref<SquareController> GetSquare(int col, int row) const;
    const std::vector<TargetItemData>& GetTargetList() const;
    const std::vector<ElementColorData>& GetColorLimitDataList() const;

    PlayMode CurPlayMode() const { return m_CurPlayMode; }
    void SetPlayMode(PlayMode mode) { m_CurPlayMode = mode; }
    bool IsAutoMode() const { return m_CurPlayMode != PlayMode::Manual; }
    // Cuts the bonus show short.
    bool SkipPrewinAnim() const { return m_SkipPrewinAnim; }
    void SetSkipPrewinAnim(bool skip) { m_SkipPrewinAnim = skip; }

    // --- the one kind of element of which a level may limit the number ---

    const ElementCountLimitData& GetElementCountLimitData() const;
    bool IsHaveLimitElementInFallWayData() const { return m_IsHaveLimitElementInFallWayData; }
    bool IsElementCountLimitType(ElementSubType kind, int subId) const;
    int GetBoardLimitCount() const;
    int GetTotalLimitCount() const;
    bool IsReachBoardLimitCount() const;
    bool IsReachTotalLimitCount() const;
    bool CanSpawnElementUnderTheCountLimit(ElementSubType kind, int subId) const;
    // What comes in place of one that must not: a normal piece of another colour.
    ElementData GetCanSpawnElementData() const;

    // --- where it stands ---

    // Does nothing when it is there already.
    void SetGameState(LevelStateID state);
    LevelStateID GetCurState() const;
    bool IsLevelSuccess() const; // from the bonus show on
    bool IsLevelFailed() const { return GetCurState() == LevelStateID::Failed; }
    bool IsLevelPlaying() const { return GetCurState() == LevelStateID::Playing; }
    bool IsLevelTutorial() const { return GetCurState() == LevelStateID::Tutorial; }
    bool IsLevelRegen() const { return GetCurState() == LevelStateID::Regen; }
    bool HaveAnyItemLocked() const;
    bool HaveAnyItemFalling() const;
    // Whether the player may move something, and nothing is on its way.
    bool IsBoardAtRest() const;
    // The same, whether the player may or not.
    bool IsBoardStill() const;
    // Whether any piece on the board answers yes.
    bool HaveAnyItem(bool (ElementItemController::*is)() const) const;
    // Ends what is still to come in this level: the player has gone home.
    void StopLevelRoutines();

private:
    void InitParams();
    void RegisterEvents();
    void UnregisterEvents();
    void SetPlayModeByDb();
    void HandleEvent(int key, Tovin::Args args);

    std::shared_ptr<Match3Engine::LevelData> m_LevelData;
    std::unique_ptr<FieldBoardController> m_OwnedBoard;
    Engine::Ref<FieldBoardController> m_CurFieldBoard;
    std::unique_ptr<LevelStateMachine> m_LevelStateMachine;
    int m_CurLevel = 1;
    PlayMode m_CurPlayMode = PlayMode::Manual;
    bool m_SkipPrewinAnim = false;
    std::vector<Engine::Ref<ElementController>> m_BoardLimitDataList; // some may be gone
    int m_TotalLimitCount = 0;                                        // spawned in this level
    bool m_IsHaveLimitElementInFallWayData = false;
    mutable bool m_HasToldOfOnlyColor = false;
};

} // namespace Match3Engine
