#pragma once

#include "engine/render/texture.h"

namespace Engine {

// A texture that cameras draw into.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height) : Texture(width, height) {}
};

} // namespace Engine
