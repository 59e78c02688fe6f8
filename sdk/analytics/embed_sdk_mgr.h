#pragma once

#include <memory>

#include "framework/core/actors/singleton.h"
#include "sdk/analytics/embed_sdk_client.h"

namespace Tovin {

// Holds the way to the service that passes events on:
//     EmbedSDKMgr::S->client().SetUserAppId(id);
// Until Init it has no effect.
class EmbedSDKMgr final : public TSingleton<EmbedSDKMgr> {
public:
    void Init(const EmbedSDKConfig& config) {
        m_Client = std::make_unique<EmbedSDKAndroidClient>();
        m_Client->Init(config);
    }
    IEmbedSDKClient& client() const { return *m_Client; }

private:
    std::unique_ptr<IEmbedSDKClient> m_Client = std::make_unique<EmbedSDKDummyClient>();
};

} // namespace Tovin
