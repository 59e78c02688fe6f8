/*
 * Runs released skills from start to end and lets registered filters veto a release. ReleaseSkill
 * ties a skill to a pooled SkillInfo that serves both as its entry in the list and as the mark
 * that it is active. A removal ends the skill at once but leaves the emptied entry behind, and
 * Update sweeps such entries out while it passes the time on to the rest. Erasing therefore
 * happens in Update alone, and a paused system neither updates nor sweeps.
 */
#include "framework/core/skills/skill_system.h"

#include <algorithm>
#include <utility>

#include "framework/core/log/log.h"

namespace Tovin {

AbstractSkillSystem::~AbstractSkillSystem() { RemoveAllSkill(); }

bool AbstractSkillSystem::ReleaseSkill(Ref<ISkill> skill, Ref<ISkillReleaser> releaser) {
    if (!skill) return false;
    if (skill->skillInfo()) {
        Log::w("Skill Already Release.");
        return false;
    }
    for (size_t i = m_SkillFilterList.size(); i-- > 0;) {
        const Ref<ISkillReleaseFilter> filter = m_SkillFilterList[i];
        if (filter && !filter->CheckSkillReleaseAble(*skill, releaser)) return false;
    }
    Pooled<SkillInfo> info(SkillInfo::Allocate());
    info->m_Skill = skill;
    // Set and listed before DoSkillRelease runs, so that a skill that removes itself there already
    // has an info for RemoveSkill to find.
    skill->SetSkillInfo(info.get());
    m_SkillInfoList.push_back(std::move(info));
    skill->DoSkillRelease(this, releaser);
    return true;
}

void AbstractSkillSystem::DoSkillRemove(SkillInfo& info) {
    info.m_SkillState = SkillState::kRemove;
    // Forgotten first, so that a skill that removes itself once more while it ends isn't told twice.
    const Ref<ISkill> skill = std::exchange(info.m_Skill, {});
    if (!skill) return;
    skill->DoSkillRemove();
    if (skill) skill->SetSkillInfo({});
}

void AbstractSkillSystem::RemoveSkill(const Ref<ISkill>& skill) {
    if (skill && skill->skillInfo()) DoSkillRemove(*skill->skillInfo());
}
void AbstractSkillSystem::RemoveAllSkill() {
    for (size_t i = m_SkillInfoList.size(); i-- > 0;) DoSkillRemove(*m_SkillInfoList[i]);
}
void AbstractSkillSystem::RemoveSkillByReleaser(const Ref<ISkillReleaser>& releaser) {
    if (!releaser) return;
    for (size_t i = m_SkillInfoList.size(); i-- > 0;) {
        SkillInfo& info = *m_SkillInfoList[i];
        if (info.m_Skill && info.m_Skill->skillReleaser() == releaser) DoSkillRemove(info);
    }
}

void AbstractSkillSystem::RegisterSkillFilter(Ref<ISkillReleaseFilter> filter) {
    const bool isKnown = std::ranges::find(m_SkillFilterList, filter) != m_SkillFilterList.end();
    if (filter && !isKnown) m_SkillFilterList.push_back(filter);
}
void AbstractSkillSystem::UnRegisterSkillFilter(const Ref<ISkillReleaseFilter>& filter) {
    std::erase(m_SkillFilterList, filter);
}

void AbstractSkillSystem::Update(float time) {
    if (m_IsPause) return;
    // Backwards, since an erase then shifts only entries that this loop won't visit again.
    for (size_t i = m_SkillInfoList.size(); i-- > 0;) {
        SkillInfo& info = *m_SkillInfoList[i];
        if (info.m_SkillState != SkillState::kRemove && info.m_Skill) {
            info.m_Skill->DoSkillUpdate(time);
        } else {
            // Returns early for an entry that a removal has emptied; one that is marked but still
            // holds its skill gets its end here.
            DoSkillRemove(info);
            m_SkillInfoList.erase(m_SkillInfoList.begin() + static_cast<std::ptrdiff_t>(i));
        }
    }
}

} // namespace Tovin
