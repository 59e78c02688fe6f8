#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/maths.h"

namespace Engine {

// RGBA, 8 bits each, straight alpha, top row first.
struct Pixels {
    Vector2Int size{0, 0};
    std::vector<uint8_t> rgba;
};

// Reading and writing of picture files. What can't be read throws a std::runtime_error that says why.
namespace Pictures {

// PNG and JPEG, also from strangers: a file that stands for more than 16 million pixels is refused before it
// takes their memory.
Pixels Decode(std::string_view bytes);

// A drawing, with the sizes that its outermost element gives.
struct Drawing {
    std::string text;
    size_t headBegin = 0, headEnd = 0; // of the outermost element's start
    Vec2 size{0, 0};
    Vec4 view{0, 0, 0, 0};   // x, y, width, height in the drawing's own units
    Vec4 border{0, 0, 0, 0}; // left, top, right, bottom
};
Drawing ReadDrawing(std::string_view svg);
// At that many pixels a unit; a last started pixel counts in the size.
Pixels Rasterise(const Drawing& drawing, float scale);

std::string ToPng(const Pixels& pixels);
std::string ToJpeg(const Pixels& pixels, int quality = 90);

} // namespace Pictures

} // namespace Engine
