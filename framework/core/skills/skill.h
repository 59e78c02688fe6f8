#pragma once

#include "framework/core/pools/object_pool.h"
#include "framework/core/types.h"

namespace Tovin {

class AbstractSkillSystem;
class ISkill;
class SkillInfo;

// Not used by the game yet.
// Who releases a skill, and hears of its beginning and end. An Object, like the skills.
class ISkillReleaser {
public:
    virtual ~ISkillReleaser() = default;
    virtual void OnSkillRelease(ISkill& skill) = 0;
    virtual void OnSkillRemove(ISkill& skill) = 0;
};

// What a skill system knows of a skill. Nearly every skill derives from AbstractSkill.
class ISkill {
public:
    virtual ~ISkill() = default;
    // Its record while it is released.
    virtual Ref<SkillInfo> skillInfo() const = 0;
    virtual void SetSkillInfo(Ref<SkillInfo> info) = 0;
    virtual Ref<AbstractSkillSystem> skillSystem() const = 0;
    virtual Ref<ISkillReleaser> skillReleaser() const = 0;
    virtual void DoSkillRelease(Ref<AbstractSkillSystem> system, Ref<ISkillReleaser> releaser) = 0;
    virtual void DoSkillRemove() = 0;
    virtual void DoSkillUpdate(float deltaTime) = 0;
};

enum class SkillState { kUnInit = 0, kReleased = 1, kRunning = 2, kRemove = 4 };

// The record of one released skill.
class SkillInfo final : public Object, public ICacheAble, public ICacheType {
public:
    // With the next id, from 1.
    static SkillInfo* Allocate();
    static void ResetSkillID() { s_NextSkillID = 0; }

    void OnCacheReset() override;
    void Recycle2Cache() override { ObjectPool<SkillInfo>::S->Recycle(this); }

    int m_SkillID = -1;
    SkillState m_SkillState = SkillState::kUnInit;
    Ref<ISkill> m_Skill;

private:
    static inline int s_NextSkillID = 0;
};

// An ability that somebody releases, that runs for a while and is then removed, by itself or by its system.
// May be released again afterwards.
class AbstractSkill : public Object, public ISkill {
public:
    // Seconds since its release.
    float runTime() const { return m_RunTime; }
    void StopSelf();

    Ref<SkillInfo> skillInfo() const override { return m_SkillInfo; }
    void SetSkillInfo(Ref<SkillInfo> info) override { m_SkillInfo = info; }
    Ref<AbstractSkillSystem> skillSystem() const override { return m_SkillSystem; }
    Ref<ISkillReleaser> skillReleaser() const override { return m_SkillReleaser; }
    void DoSkillRelease(Ref<AbstractSkillSystem> system, Ref<ISkillReleaser> releaser) override;
    void DoSkillRemove() override;
    void DoSkillUpdate(float deltaTime) override;

protected:
    virtual void OnSkillUpdate(float /*deltaTime*/) {}
    virtual void OnSkillRelease() {}
    virtual void OnSkillRemove() {}

private:
    float m_RunTime = 0;
    Ref<SkillInfo> m_SkillInfo;
    Ref<AbstractSkillSystem> m_SkillSystem;
    Ref<ISkillReleaser> m_SkillReleaser;
};

} // namespace Tovin
