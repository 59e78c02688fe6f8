#pragma once

#include "framework/core/types.h"
#include "framework/guide/guide_params.h"

namespace Tovin {

class ITrigger;
using TriggerListener = Run<bool, ITrigger*>;

// A condition that a guide or one of its steps waits for. Sheets name triggers by their short class name, see
// GuideMgr::RegisterGuideTrigger.
class ITrigger : public Object {
public:
    // Whether it holds now. Asked at any time, also of a trigger that was never started.
    virtual bool isReady() const = 0;
    // Once, and only if the sheet has any. What it throws is logged with the row; what it read so far stays.
    virtual void SetParam(const GuideParams&) {}
    // From here on the listener hears whenever the condition may have changed, perhaps within this call.
    virtual void Start(TriggerListener listener) = 0;
    virtual void Stop() = 0;
};

} // namespace Tovin
