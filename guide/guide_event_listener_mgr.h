#pragma once

#include "framework/core/events/event_system.h"

namespace Corvanta::Game {

// Tells the guides that a level they wait for has got as far as they need it.
class GuideEventListenerMgr final : public Tovin::Object, public Tovin::TSingleton<GuideEventListenerMgr> {
public:
    void Init();
    // Starts the first guide that is due on the home screen. None is offered there yet.
    bool CheckIsEnterDressPanelGuide();

private:
    void OnLevelPreparingMethod(int key, Tovin::Args args);
    void OnTutorialManagerFinishedMethod(int key, Tovin::Args args);
};

} // namespace Corvanta::Game
