#pragma once

#include "framework/core/actors/singleton.h"

namespace Tovin {

// All ads. There are none yet: no ad is ever ready.
class AdsMgr final : public TSingleton<AdsMgr> {
public:
    void Init() {}
    void InitAllAdData() {}
    void PreloadAllAd() {}
};

} // namespace Tovin
