#pragma once

#include <vector>

#include "framework/core/skills/skill.h"

namespace Tovin {

// Not used by the game yet.
// Has a say in whether a skill may be released.
class ISkillReleaseFilter {
public:
    virtual ~ISkillReleaseFilter() = default;
    virtual int filterSort() const { return 0; }
    virtual bool CheckSkillReleaseAble(ISkill& skill, const Ref<ISkillReleaser>& releaser) = 0;
};

// Runs the skills that were released here. Its owner calls Update every frame.
class AbstractSkillSystem : public Object {
public:
    ~AbstractSkillSystem() override;

    // False for one that is already released, or that a filter refuses. The newest filter is asked first, and
    // the first refusal settles it.
    bool ReleaseSkill(Ref<ISkill> skill, Ref<ISkillReleaser> releaser = {});
    void RemoveSkill(const Ref<ISkill>& skill);
    // The newest first.
    void RemoveAllSkill();
    void RemoveSkillByReleaser(const Ref<ISkillReleaser>& releaser);

    // Nothing for one that is registered already. Filters are Objects.
    void RegisterSkillFilter(Ref<ISkillReleaseFilter> filter);
    void UnRegisterSkillFilter(const Ref<ISkillReleaseFilter>& filter);

    bool isPause() const { return m_IsPause; }
    void SetIsPause(bool isPause) { m_IsPause = isPause; }
    void Update(float time);

private:
    static void DoSkillRemove(SkillInfo& info);

    std::vector<Ref<ISkillReleaseFilter>> m_SkillFilterList;
    std::vector<Pooled<SkillInfo>> m_SkillInfoList; // a removed one stays until the next update
    bool m_IsPause = false;
};

} // namespace Tovin
