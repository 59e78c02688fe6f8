/*
 * The tap and swap handlers both return false, and the other methods have empty bodies, so none of
 * them changes which skill is armed.
 */
#include "match3/play/skill_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

void SkillMgr::Init() {}
void SkillMgr::Destroy() {}
void SkillMgr::OnSkillSelected(BoostType, const Tovin::Ref<Tovin::SceneObject>&) {}
void SkillMgr::OnSkillDeselected(BoostType) {}
bool SkillMgr::OnClickItem(const Tovin::Ref<ElementItemController>&) { return false; }
bool SkillMgr::OnSwitchItem() { return false; }
void SkillMgr::OnSkillUsed(BoostType, int) {}
void SkillMgr::PlaySkillSound(BoostType) {}

} // namespace Match3Engine
