#include "match3/play/match3_level_mgr.h"

#include "match3/play/level_state_machine.h"

namespace Match3Engine {

Match3LevelMgr::Match3LevelMgr() = default;
Match3LevelMgr::~Match3LevelMgr() = default;
void Match3LevelMgr::Init() {}
void Match3LevelMgr::OnUpdate() {}
void Match3LevelMgr::Destroy() {}
void Match3LevelMgr::SpawnFieldBoard() {}
void Match3LevelMgr::SetCameraAndBackground() {}
void Match3LevelMgr::Release() {}
std::shared_ptr<LevelData> Match3LevelMgr::LoadLevelData(int) { return {}; }
Engine::Ref<SquareController> Match3LevelMgr::GetSquare(int, int) const { return {}; }
bool Match3LevelMgr::IsElementCountLimitType(ElementSubType, int) const { return false; }
int Match3LevelMgr::GetBoardLimitCount() const { return 0; }
int Match3LevelMgr::GetTotalLimitCount() const { return 0; }
bool Match3LevelMgr::IsReachBoardLimitCount() const { return false; }
bool Match3LevelMgr::IsReachTotalLimitCount() const { return false; }
bool Match3LevelMgr::CanSpawnElementUnderTheCountLimit(ElementSubType, int) const { return true; }
void Match3LevelMgr::SetGameState(LevelStateID) {}
LevelStateID Match3LevelMgr::GetCurState() const { return LevelStateID::None; }
bool Match3LevelMgr::IsLevelSuccess() const { return false; }
bool Match3LevelMgr::HaveAnyItemLocked() const { return false; }
bool Match3LevelMgr::HaveAnyItemFalling() const { return false; }

} // namespace Match3Engine
