/*
 * Changes the height of its node whenever the cash-out becomes active or inactive. It checks once
 * on waking and again with either event.
 */
#include "cash/ui/cashout/below_cash_strip.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "game/game_services.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<BelowCashStrip> registeredBelowCashStrip;

void BelowCashStrip::OnWake() {
    for (const auto event : {Tovin::SDKEventID::UpdateCashoutBtnShow, Tovin::SDKEventID::OnIsControlChanged})
        Listen(event, Tovin::Bind<&BelowCashStrip::MakeRoom>(this));
    MakeRoom(0, {});
}

void BelowCashStrip::MakeRoom(int, Tovin::Args) {
    // Above and below alike, as the board stays in the middle of the screen.
    constexpr float kHeight = 2 * 34;
    const bool isNeeded = GameServices::IsCashOutActive();
    // Only a change of state gets past here, so repeated events don't add up: 1000 becomes 932,
    // and later 1000 again.
    if (isNeeded == std::exchange(m_HasRoom, isNeeded)) return;
    Engine::RectTransform& rect = *Node().Rect();
    rect.SetHeight(rect.Size().y + (isNeeded ? -kHeight : kHeight));
}

} // namespace Corvanta::Game
