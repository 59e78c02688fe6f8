/*
 * Registers the panel as a component; its behaviour is in the header.
 */
#include "cash/ui/cashout/cash_out_success_panel.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<CashOutSuccessPanel> registeredCashOutSuccessPanel;

} // namespace Corvanta::Game
