#include "match3/play/match3_move_tip_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

void Match3MoveTipMgr::Init() {}
void Match3MoveTipMgr::OnUpdate() {}
void Match3MoveTipMgr::Destroy() {}
void Match3MoveTipMgr::StartTip() {}
void Match3MoveTipMgr::HideTip() {}
std::optional<AutoPlayCombine> Match3MoveTipMgr::GetNextCombine() { return {}; }

} // namespace Match3Engine
