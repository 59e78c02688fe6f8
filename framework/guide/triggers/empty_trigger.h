#pragma once

#include "framework/guide/i_trigger.h"

namespace Tovin {

// Always ready: what waits for it begins at once.
class EmptyTrigger final : public ITrigger {
public:
    bool isReady() const override { return true; }
    void Start(TriggerListener listener) override { listener(true, this); }
    void Stop() override {}
};

} // namespace Tovin
