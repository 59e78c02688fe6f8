/*
 * Gives a fixed, neutral answer to each question about targets: a count and progress of zero,
 * false for every check, an empty list and no handler. The arguments aren't looked at and no state
 * is read or changed, so the order of calls makes no difference.
 */
#include "match3/play/match3_target_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

void Match3TargetMgr::Init() {}
void Match3TargetMgr::Destroy() {}
int Match3TargetMgr::GetTargetCount(ElementSubType, int) const { return 0; }
bool Match3TargetMgr::IsTargetFinished(ElementSubType, int) const { return false; }
bool Match3TargetMgr::IsTargetUnFinished(ElementSubType, int) const { return false; }
bool Match3TargetMgr::IsNormalTargetCollecting(ElementSubType, int) const { return false; }
bool Match3TargetMgr::HasBaseBoardAsTarget() const { return false; }
std::vector<TargetItemData> Match3TargetMgr::GetUnFinishedTargetList() const { return {}; }
float Match3TargetMgr::GetRemainTargetProgress() const { return 0; }
bool Match3TargetMgr::CheckTargetHasAnimation(ElementSubType) { return false; }
bool Match3TargetMgr::IsAllTargetsFinished() const { return false; }
const ITargetHandler* Match3TargetMgr::Find(ElementSubType, int) const { return nullptr; }

} // namespace Match3Engine
