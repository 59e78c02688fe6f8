#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Something in the scene that wants to look different while a guide is at work.
class IGuideObserver {
public:
    virtual ~IGuideObserver() = default;
    virtual void InitObjectByGuideStep() = 0;
    virtual void OnGuideStepChanged() = 0;
};

// Knows those observers. Nobody tells them anything yet.
class GuideObjectMgr final : public Tovin::TSingleton<GuideObjectMgr> {
public:
    // One that is known already stays known once.
    void AddObserver(IGuideObserver& observer);
    void RemoveObserver(IGuideObserver& observer) { std::erase(m_GuideStepObservers, &observer); }
    void Clear() { m_GuideStepObservers.clear(); }
    const std::vector<IGuideObserver*>& Observers() const { return m_GuideStepObservers; }

    static bool IsGuideFinish(int guide);

private:
    std::vector<IGuideObserver*> m_GuideStepObservers;
};

} // namespace Corvanta::Game
