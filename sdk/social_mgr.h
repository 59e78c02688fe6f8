#pragma once

#include <memory>
#include <string>

#include "framework/core/actors/singleton.h"
#include "sdk/social_adapter.h"

namespace Tovin {

// The store's pages. Nothing happens before Init.
class SocialMgr final : public TSingleton<SocialMgr> {
public:
    // -1 once the player was shown where to rate the game.
    static constexpr const char* RATE_RECORD_KEY = "record_rate_1202";

    void Init();

    // Of this game, for rating it.
    void OpenMarketRatePage();
    void OpenMarketDownloadPage(const std::string& appIdentifier);
    std::string GetMarketDetailPageURL() const {
        return m_Adapter ? m_Adapter->GetMarketDetailPageURL() : "";
    }

private:
    static void RecordShowRatePanel();

    std::unique_ptr<ISocialAdapter> m_Adapter;
};

} // namespace Tovin
