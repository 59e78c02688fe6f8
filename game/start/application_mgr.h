#pragma once

#include "framework/core/start/abstract_application_mgr.h"

namespace Corvanta::Game {

// The application root: sets up the machine and calls the game into being.
class ApplicationMgr final : public Tovin::AbstractApplicationMgr<ApplicationMgr> {
public:
    static constexpr Tovin::TMonoSingletonAttribute kPlace{"[App]/ApplicationMgr"};

protected:
    void InitThirdLibConfig() override;
    void InitAppEnvironment() override;
    void StartGame() override;
};

// Stands in the first scene and brings the application root to life.
class AppLoader final : public Tovin::Component {
protected:
    void OnWake() override;
    void OnFirstFrame() override;
};

} // namespace Corvanta::Game
