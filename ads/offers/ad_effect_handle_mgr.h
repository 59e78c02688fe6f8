#pragma once

#include <memory>
#include <vector>

#include "ads/offers/ad_effect_handlers.h"
#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Finds the effect of a boost that the player has earned:
//     AdEffectHandleMgr::S->Handle(AdType::DoubleIncome, {});
// The game has none so far. What isn't there is logged.
class AdEffectHandleMgr final : public Tovin::TSingleton<AdEffectHandleMgr> {
public:
    // The first one for a kind counts.
    void Add(std::unique_ptr<IAdEffectHandler> handler) { m_AdHandlerList.push_back(std::move(handler)); }
    void Handle(AdType type, Tovin::Args args);
    float GetLeftTime(AdType type) const; // -1 for a kind without a handler

private:
    IAdEffectHandler* Find(AdType type) const;

    std::vector<std::unique_ptr<IAdEffectHandler>> m_AdHandlerList;
};

} // namespace Corvanta::Game
