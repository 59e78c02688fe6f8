#pragma once

#include <map>
#include <string>

#include "engine/scene/routine.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// The values of the keys under test: for every player the authored ones.
class ABTestMgr_CHS final : public TMonoSingleton<ABTestMgr_CHS> {
public:
    // Empty for an unknown key.
    std::string GetValueString(const std::string& key) const;
    // Whether all values are known: at once, and always.
    Engine::Routine CheckABRemoteInit(Run<bool> callback);

protected:
    void OnSingletonInit() override;

private:
    std::map<std::string, std::string> m_DataMap;
};

} // namespace Tovin
