#pragma once

#include "engine/base/maths.h"
#include "framework/core/maths/int_vectors.h"
#include "framework/core/types.h"

// The everyday names of engine and framework as the board's own.

namespace Match3Engine {

using Engine::Vec2;
using Engine::Vec3;
using Tovin::Bind;
using Tovin::Component;
using Tovin::Ref;
using Tovin::Run;
using Tovin::SceneObject;
using Tovin::Vector2Int;

} // namespace Match3Engine
