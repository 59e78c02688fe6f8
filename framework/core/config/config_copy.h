#pragma once

#include <memory>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// The game's own copy of a configuration asset, once it was loaded: what changes at run time never touches
// the shipped one.
template <class T> class ConfigCopy final : public TSingleton<ConfigCopy<T>> {
public:
    T* Get() const { return m_Config.get(); }
    T* Hold(const T& asset) {
        m_Config = Engine::Clone(asset);
        return m_Config.get();
    }

private:
    std::unique_ptr<T> m_Config;
};

} // namespace Tovin
