#pragma once

#include "cash/small_payment_base.h"
#include "framework/core/actors/singleton.h"

namespace Corvanta::Game {

using Tovin::PaymentKind;

// The cash-outs of this game: progress comes from the player's save, which also keeps the balances as the
// service last told them.
class SmallPaymentMgr final : public Tovin::SmallPaymentBase, public Tovin::TSingleton<SmallPaymentMgr> {
public:
    float GetTaskCurNumByKind(Tovin::SmallCashoutTaskKind kind) const override;
    void EditorFakeAddDiamond(int count) override;
    void CallFlyDiamond(bool isFlyToPiggy) override;

protected:
    void OnUserAssetInfoUpdate(int key, Tovin::Args args) override;
    void OnRichOXReady(int key, Tovin::Args args) override;

private:
    // Reports won levels of which the service never heard: it was out of reach, or the game ended first.
    // Their cash comes with the next reward, where the player sees it.
    static void CatchUpWithLevels();
};

} // namespace Corvanta::Game
