#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"

namespace Corvanta::Game {

class IMgr {
public:
    virtual ~IMgr() = default;
    virtual void Init() = 0;
    virtual void Update() = 0;
};

class IResetHandler {
public:
    virtual ~IResetHandler() = default;
    virtual void OnReset() = 0;
};

// The world that the player enters: camera, top bar and home screen, and the effects that live in it.
class GameWorldMgr final : public Tovin::Object,
                           public Tovin::TSingleton<GameWorldMgr>,
                           public IMgr,
                           public IResetHandler {
public:
    // Half the height that the camera shows of the world on a screen of 750 x 1334.
    static constexpr float kCameraSize = 11.4f;

    // Two pieces of the preparation: time, then boosters and effects.
    void LoadMgr();
    void LoadMgr2();

    void Init() override;
    void Update() override;
    void OnReset() override;
    void LoadScene();
    void UnregisterEvents();

    // Shows as much of the world's width on any screen as that size does on the one above.
    static void SetCameraSize(float size);

private:
    static void SetMainCameraSize();
    void HandleEvent(int key, Tovin::Args args);

    bool m_IsInited = false;
};

} // namespace Corvanta::Game
