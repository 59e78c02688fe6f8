#pragma once

#include <string>

#include "cash/small_payment_mgr.h"

namespace Corvanta::Game {

// How far the player is with a condition of a tier: "2/5".
struct TierProgress {
    Tovin::SmallCashoutTaskKind kind; // `none` when there is nothing left to do
    float share = 0;                  // 0 to 1
    std::string text;

    static TierProgress Toward(Tovin::SmallCashoutTaskKind kind, float goal);
    // With the first condition that isn't met.
    static TierProgress Of(PaymentKind payment, int tierId);

    // Of icons that are named after the kinds, the one of this kind.
    template <class Icons> void ShowIcon(const Icons& icons) const {
        const std::string name = Engine::EnumName(kind);
        for (const auto& icon : icons) icon->SetActive(icon->Name() == name);
    }
};

} // namespace Corvanta::Game
