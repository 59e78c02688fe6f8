#pragma once

#include "engine/base/delegate.h"

namespace Tovin {

// The callbacks that timers, pages and start-up steps take: Run<> without an argument, Run<int>, Run<T, K>.
template <class... Args>
using Run = Engine::Delegate<void(Args...)>;

} // namespace Tovin
