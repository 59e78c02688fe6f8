#pragma once

#include <map>
#include <string>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// Not used by the game yet.
// What an ad is worth where the device's language is spoken, as a share of the best; and a short shake.
class UtilityMgr final : public TSingleton<UtilityMgr> {
public:
    static void Vibrate();
    // 0.1 for a language that isn't listed.
    float getRatio() const;

protected:
    void OnSingletonInit() override;

private:
    std::map<std::string, float> ratioDic;
};

} // namespace Tovin
