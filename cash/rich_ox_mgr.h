#pragma once

#include "framework/core/singleton.h"

namespace Tovin {

// The door to the cash-reward service. It never gets ready as long as there is no service.
class RichOXMgr final : public TSingleton<RichOXMgr> {
public:
    void Init() {}
};

} // namespace Tovin
