#include "match3/play/difficulty_adjust_mgr.h"

namespace Match3Engine {

void DifficultyAdjustMgr::Init() {}
void DifficultyAdjustMgr::OnMove(int) {}
ElementSubType DifficultyAdjustMgr::GetBombType() const { return {}; }
void DifficultyAdjustMgr::TriggerSpawnBomb() {}
void DifficultyAdjustMgr::TriggerSpawnSameColorItem() {}
bool DifficultyAdjustMgr::ShouldTriggerDoubleUmbrella() const { return false; }
float DifficultyAdjustMgr::GetUmbrellaPowerReduceValue() const { return 0; }

} // namespace Match3Engine
