#pragma once

#include "engine/base/class_registry.h"
#include "framework/core/config/sdk_config.h"

namespace Tovin {

// What stands between the game and an outside service. Its record in SDKConfig names its class, which is
// registered with one line in its source:
//
//     static const Engine::RegisterClass<TalkingDataAdapter, ISDKAdapter> registeredTalkingDataAdapter;
class ISDKAdapter {
public:
    virtual ~ISDKAdapter() = default;
    virtual int GetPriorityScore() const = 0;
    // False for one that can't be used. Both records outlive the adapter.
    virtual bool InitWithConfig(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) = 0;
};

class AbstractSDKAdapter : public ISDKAdapter {
public:
    int GetPriorityScore() const override { return m_AdapterConfig ? m_AdapterConfig->priority : 0; }
    bool InitWithConfig(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override {
        m_AdapterConfig = &adapterConfig;
        return DoAdapterInit(config, adapterConfig);
    }

protected:
    // Starts the service.
    virtual bool DoAdapterInit(const SDKConfig&, const SDKAdapterConfig&) { return true; }

    const SDKAdapterConfig* m_AdapterConfig = nullptr;
};

} // namespace Tovin
