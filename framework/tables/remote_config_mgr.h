#pragma once

#include "framework/core/singleton.h"
#include "framework/core/types.h"

namespace Tovin {

// Fetches newer sheets from the configuration server. There is none.
class RemoteConfigMgr final : public TSingleton<RemoteConfigMgr> {
public:
    void StartChecker(Run<> callback) { callback(); }
};

} // namespace Tovin
