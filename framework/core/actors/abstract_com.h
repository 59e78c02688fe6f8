#pragma once

#include "engine/scene/component.h"
#include "framework/core/types.h"

namespace Tovin {

class AbstractActor;

struct ComOrderDefine {
    static constexpr int FIRST = 0;
    static constexpr int DEFAULT = 100;
    static constexpr int LAST = 9999;
};

// A part of an actor's logic, as the actor drives it.
class ICom {
public:
    virtual ~ICom() = default;
    // The owning actor, from waking to being destroyed.
    virtual AbstractActor* actor() const = 0;
    // Of two parts, the one with the higher order is updated first.
    virtual int comOrder() const = 0;
    virtual void AwakeCom(AbstractActor& actor) = 0;
    virtual void OnComStart() = 0;
    virtual void OnComEnable() = 0;
    virtual void OnComUpdate(float dt) = 0;
    virtual void OnComLateUpdate(float dt) = 0;
    virtual void OnComDisable() = 0;
    virtual void DestroyCom() = 0;
};

// A part that is a plain object. It belongs to its actor and gets its frame calls from it.
class AbstractCom : public Object, public ICom {
public:
    AbstractActor* actor() const final { return m_Actor; }
    int comOrder() const override { return ComOrderDefine::DEFAULT; }
    void AwakeCom(AbstractActor& actor) final;
    void OnComStart() override {}
    void OnComEnable() final {}
    void OnComUpdate(float) override {}
    void OnComLateUpdate(float) override {}
    void OnComDisable() final {}
    void DestroyCom() final;

protected:
    virtual void OnActorBind(AbstractActor&) {}
    virtual void OnComAwake() {}
    virtual void OnComDestroy() {}

private:
    AbstractActor* m_Actor = nullptr;
};

// A part that is an engine component on the actor's scene object. It gets its frame calls from the engine.
class AbstractMonoCom : public Component, public ICom {
public:
    ~AbstractMonoCom() override;

    AbstractActor* actor() const final { return m_AbstractActor; }
    int comOrder() const override { return ComOrderDefine::DEFAULT; }
    void AwakeCom(AbstractActor& actor) final;
    void OnComStart() override {}
    void OnComEnable() final {}
    // Not for these: throw std::logic_error.
    void OnComUpdate(float) final;
    void OnComLateUpdate(float) final;
    void OnComDisable() final {}
    // Also destroys the component, though not its scene object.
    void DestroyCom() final;

protected:
    virtual void OnActorBind(AbstractActor&) {}
    virtual void OnComAwake() {}
    virtual void OnComDestroy() {}

private:
    friend class AbstractActor;

    AbstractActor* m_AbstractActor = nullptr;
    AbstractActor* m_ListedBy = nullptr; // who must hear of it when this component is freed by others
};

// Parts that a module manager also knows by their class's short name.
class IModule {
public:
    virtual ~IModule() = default;
};
class AbstractModule : public AbstractCom, public IModule {};
class AbstractMonoModule : public AbstractMonoCom, public IModule {};

} // namespace Tovin
