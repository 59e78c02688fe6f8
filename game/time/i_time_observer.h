#pragma once

#include "framework/core/types.h"

namespace Corvanta::Game {

// Something that counts in whole seconds, once TimeUpdateMgr has it. Must not add or remove observers in
// OnTick.
class ITimeObserver : public Tovin::Object {
public:
    // Seconds from tick to tick; -1 for every second, 0 for none at all.
    virtual int GetTickInterval() const { return 1; }
    // It is finished, and let go, as soon as its count reaches its total.
    virtual int GetTickCount() const = 0;
    virtual int GetTotalSeconds() const = 0;

    virtual void OnStart() {}             // as it is added
    virtual void OnTick(int /*count*/) {} // the service's own count of seconds
    virtual void OnFinished() {}
    virtual void OnPause() {}
    virtual void OnResume() {}
};

} // namespace Corvanta::Game
