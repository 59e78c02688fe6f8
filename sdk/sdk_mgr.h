#pragma once

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Starts the outside services. There are none yet.
class SDKMgr final : public TMonoSingleton<SDKMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[SDK]/SDKMgr"};

    void Init();
};

} // namespace Tovin
