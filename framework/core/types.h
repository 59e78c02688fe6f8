#pragma once

#include "engine/base/delegate.h"
#include "engine/base/object.h"

// The engine's everyday names as the framework's own, and the framework's callback type.

namespace Engine {
class Component;
class SceneObject;
} // namespace Engine

namespace Tovin {

using Engine::Bind;
using Engine::Component;
using Engine::Delegate;
using Engine::Object;
using Engine::Ref;
using Engine::SceneObject;

// A callback without result: Run<>, Run<int>, Run<int, bool>.
template <class... Args> using Run = Delegate<void(Args...)>;

} // namespace Tovin
