#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Tells analytics what players bought, and what they couldn't. Both events carry the purchase's row.
class PurchaseModule final : public Tovin::Object, public Tovin::TSingleton<PurchaseModule> {
public:
    void Init();

private:
    void OnPurchaseSuccess(int key, Tovin::Args args);
    void OnPurchaseFailed(int key, Tovin::Args args);
};

} // namespace Corvanta::Game
