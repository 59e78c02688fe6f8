#pragma once

#include <memory>
#include <string>

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

namespace Plugin {
// Not used by the game yet.
// How a platform asks for a rating. This one can't.
class RateHandler {
public:
    virtual ~RateHandler() = default;
    virtual void RequestReview() {}
    virtual void OpenRatingPage() {}
    virtual bool IsInSandbox() const { return false; }
};
// By the game's own panel, and on the store's page.
class RateHandler_Android final : public RateHandler {
public:
    void RequestReview() override;
    void OpenRatingPage() override;
};
} // namespace Plugin

// Asks the player for a rating, but not each time there would be an occasion.
class RateMgr final : public TMonoSingleton<RateMgr> {
public:
    // At every so-manieth call of this run; true when it asked. 0 never asks.
    bool RequestReviewCount(int frequency);
    void RequestReview() { m_Handler->RequestReview(); }
    void OpenRatingPage() { m_Handler->OpenRatingPage(); }
    bool IsInSandbox() const { return m_Handler->IsInSandbox(); }
    // The game's names in the two stores; empty without a configuration.
    static std::string iOS_App_ID();
    static std::string Android_App_ID();

private:
    std::unique_ptr<Plugin::RateHandler> m_Handler = std::make_unique<Plugin::RateHandler_Android>();
    int m_RateCount = 0;
};

} // namespace Tovin
