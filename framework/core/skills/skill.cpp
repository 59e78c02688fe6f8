/*
 * Takes a skill through release, updates and removal, and hands out its pooled records with rising
 * ids.
 */
#include "framework/core/skills/skill.h"

#include "framework/core/skills/skill_system.h"

namespace Tovin {

SkillInfo* SkillInfo::Allocate() {
    SkillInfo* const info = ObjectPool<SkillInfo>::S->Allocate();
    info->m_SkillID = ++s_NextSkillID;
    return info;
}
// Clears the record so that its next user finds nothing of the last skill.
void SkillInfo::OnCacheReset() {
    m_SkillID = -1;
    m_SkillState = SkillState::kUnInit;
    m_Skill.Reset();
}

void AbstractSkill::StopSelf() {
    if (m_SkillSystem) m_SkillSystem->RemoveSkill(this);
}

void AbstractSkill::DoSkillRelease(Ref<AbstractSkillSystem> system, Ref<ISkillReleaser> releaser) {
    m_RunTime = 0;
    m_SkillSystem = system;
    m_SkillReleaser = releaser;
    // Runs after the fields are set, so the skill's own hook can use them.
    OnSkillRelease();
    if (m_SkillReleaser) m_SkillReleaser->OnSkillRelease(*this);
}

void AbstractSkill::DoSkillRemove() {
    OnSkillRemove();
    if (m_SkillReleaser) m_SkillReleaser->OnSkillRemove(*this);
    // Dropped only after both hooks, which may still need them.
    m_SkillReleaser.Reset();
    m_SkillInfo.Reset();
    m_SkillSystem.Reset();
}

void AbstractSkill::DoSkillUpdate(float deltaTime) {
    m_RunTime += deltaTime;
    OnSkillUpdate(deltaTime);
}

} // namespace Tovin
