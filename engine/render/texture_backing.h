#pragma once

#include <vector>

#include "engine/backend/graphics.h"
#include "engine/backend/pictures.h"
#include "engine/render/texture.h"

namespace Engine {

// A texture's pixels here and on the graphics card.
struct Texture::Backing {
    std::vector<uint8_t> pixels; // as ForCard makes them; none where the card alone has them
    bool hasSmallerCopies = false;
    bool isText = false; // drawn on whole pixels, so that letters stay crisp
    Vector2Int changedMin{0, 0}, changedMax{0, 0};
    GpuTexture gpu;
    bool wasOnCard = false;
    GpuCanvas canvas; // of textures that cameras draw into

    // Brings the card up to date. Needs a window.
    const GpuTexture& OnCard(Vector2Int size);
};

// Bottom row first, so that v runs up as y does. Multiplies the opacity into the colours, which keeps edges
// free of dark or light fringes when they are blended or scaled.
Pixels ForCard(Pixels picture);

} // namespace Engine
