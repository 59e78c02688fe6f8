#pragma once

#include "engine/base/maths.h"
#include "framework/core/maths/int_vectors.h"
#include "framework/core/types.h"

// Everyday names of the engine and the framework as the board's own.

namespace Match3Engine {

using Engine::Bind;
using Engine::Vec2;
using Engine::Vec3;
using Tovin::Component;
using Tovin::Object;
using Tovin::Ref;
using Tovin::Run;
using Tovin::SceneObject;
using Tovin::Vector2Int; // x: column, y: row, counted from the top

} // namespace Match3Engine
