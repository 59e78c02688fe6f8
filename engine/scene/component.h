#pragma once

#include <string>

#include "engine/base/object.h"
#include "engine/scene/routine.h"

namespace Engine {

class IDrawable;
class IDrawScope;
class SceneObject;
struct ComponentClass;

// Where a class's frame calls stand among those of all others; equal ones run in order of creation.
// A class that must come before or after the rest declares: static constexpr FrameOrder kFrameOrder{-1, 1};
struct FrameOrder {
    int frame = 0;
    int lateFrame = 0;
};

// A behaviour attached to a scene object. The engine calls the hooks below; what they throw is logged with
// class and object name, and the frame goes on.
class Component : public Object {
public:
    // The scene object it is attached to.
    SceneObject& Node() const { return *m_Node; }

    bool IsEnabled() const { return m_IsEnabled; }
    void SetEnabled(bool enabled);
    // Whether its object is active, itself and through all parents.
    bool IsActive() const;

    // Ends with this component, or when its object is deactivated. The routine runs at once up to its
    // first wait.
    RoutineHandle StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }
    void StopAllRoutines() { Routines::StopAllOf(*this); }

    // "LoadingPanel on 'Panel'", for the log.
    std::string Describe() const;

protected:
    // Once, when its object is first active: inside the call that added, activated or instantiated it.
    virtual void OnWake() {}
    virtual void OnEnabled() {}
    // Once, before its first OnFrame.
    virtual void OnFirstFrame() {}
    // Every 0.02 s of scaled time.
    virtual void OnFixedStep() {}
    virtual void OnFrame() {}
    // After every component's OnFrame, all routines and tweens.
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    // Only if it ever woke. Its own children still stand.
    virtual void OnGone() {}

public:
    // Answered by components that draw or that change how what stands below them is drawn. Asked for every
    // object in every frame, so it is a plain call and no cast.
    virtual IDrawable* AsDrawable() { return nullptr; }
    virtual IDrawScope* AsDrawScope() { return nullptr; }

private:
    friend struct ComponentClass;
    friend class SceneObject;
    friend class Lifecycle;
    friend class Routines;

    void UpdateEnabledState();

    SceneObject* m_Node = nullptr;
    const ComponentClass* m_Class = nullptr;
    int m_RoutineCount = 0;
    bool m_IsEnabled = true;
    bool m_HasWoken = false;
    bool m_IsRunning = false; // between OnEnabled and OnDisabled
    bool m_IsListed = false;  // known to the frame loop
};

} // namespace Engine
