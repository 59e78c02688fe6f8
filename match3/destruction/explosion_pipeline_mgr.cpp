#include "match3/destruction/explosion_pipeline_mgr.h"

#include "match3/destruction/explosion_config_mgr.h"

namespace Match3Engine {

void Explosions::AddExplosionItem(const ExplosionItem&) {}
bool Explosions::Contains(ExplosionType, Vector2Int) const { return false; }
std::vector<Ref<SquareController>>
ExplosionSquareDataSeparatedByHorizontalAndVertical::GetAllSquareController() const {
    return {};
}

void ExplosionPipelineMgr::AddExplosion(ExplosionType, Vector2Int, DestroyReason, float) {}
void ExplosionPipelineMgr::AddExplosion(Explosions) {}
bool ExplosionPipelineMgr::IsExplosionAlreadyInList(ExplosionType, Vector2Int) const { return false; }
void ExplosionPipelineMgr::HandleExplosions(const Explosions&) {}
ExplosionSquareDataSeparatedByHorizontalAndVertical ExplosionPipelineMgr::GetAllSquareInExplosionRange(
    ExplosionType, Vector2Int) {
    return {};
}
ExplosionPipelineMgr::Squares ExplosionPipelineMgr::GetSquareInBombExplosionRange(ExplosionType, Vector2Int) {
    return {};
}
void ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse() {}
bool ExplosionPipelineMgr::IsExplosionType(ElementSubType) { return false; }
ExplosionType ExplosionPipelineMgr::GetExplosionType(ElementSubType) { return ExplosionType::None; }
bool ExplosionPipelineMgr::IsOriginExplosionType(ExplosionType) { return false; }
void ExplosionPipelineMgr::OnUpdate() {}

void ExplosionConfigMgr::LoadObjects() {}
const ExplosionConfigBehaviour& ExplosionConfigMgr::GetConfig(ExplosionType type) const {
    return *m_ExplosionConfigDic.at(type);
}
std::vector<ExplosionConfigItem> ExplosionConfigMgr::GetElementCoordInRange(ExplosionType) const {
    return {};
}

} // namespace Match3Engine
