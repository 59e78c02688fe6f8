#pragma once

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// The application root's share that doesn't depend on the game: passes pauses, focus changes and the end on
// as events.
class ApplicationEvents {
public:
    static void SendPauseChange(bool isPaused);
    static void SendFocusChange(bool hasFocus);
    static void SendQuit();
    // What must be settled before any hook of the game runs.
    static void Prepare();
};

// The component that starts the game. The game's own root derives from it and fills in the three steps.
template <class T> class AbstractApplicationMgr : public TMonoSingleton<T> {
public:
    // Every frame.
    Run<> onApplicationUpdate;

    // The engine runs it before the first frame.
    void StartApp() {
        ApplicationEvents::Prepare();
        InitThirdLibConfig();
        InitAppEnvironment();
        StartGame();
    }

protected:
    virtual void InitThirdLibConfig() {}
    virtual void InitAppEnvironment() {}
    virtual void StartGame() {}

    void OnWake() override {
        Engine::Application::PauseChanged().Add(Bind<&ApplicationEvents::SendPauseChange>());
        Engine::Application::FocusChanged().Add(Bind<&ApplicationEvents::SendFocusChange>());
        Engine::Application::Quitting().Add(Bind<&ApplicationEvents::SendQuit>());
    }
    void OnGone() override {
        Engine::Application::PauseChanged().Remove(Bind<&ApplicationEvents::SendPauseChange>());
        Engine::Application::FocusChanged().Remove(Bind<&ApplicationEvents::SendFocusChange>());
        Engine::Application::Quitting().Remove(Bind<&ApplicationEvents::SendQuit>());
    }
    void OnFirstFrame() override { StartApp(); }
    void OnFrame() override {
        if (onApplicationUpdate) onApplicationUpdate();
    }
};

} // namespace Tovin
