/*
 * Turns picture files into plain RGBA pixels and back, with SDL_image doing the coding. Decode
 * reads the size from the file's header before the library sees it, then Take copies the result
 * into tightly packed rows. Drawings go in two steps: ReadDrawing finds the sizes in the outermost
 * element, and Rasterise writes that element anew for the wanted scale and draws it. Both encoders
 * share Encode, which collects the output in a string. Failures of the library become exceptions
 * with SDL's error text.
 */
#include "engine/backend/pictures.h"

#include <SDL_image.h>

#include <algorithm>
#include <climits>
#include <cstring>
#include <stdexcept>

namespace Engine::Pictures {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Reads from the bytes without copying them, so they must stay alive until the stream is closed.
SDL_RWops* Open(std::string_view bytes) {
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

// Takes ownership of the surface, which may be null after a failed load; SDL's error then tells
// why, for loading and converting alike.
Pixels Take(SDL_Surface* loaded) {
    const Surface owned(loaded);
    const Surface surface(loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) throw std::runtime_error(std::string("unreadable picture: ") + SDL_GetError());
    Pixels pixels{{surface->w, surface->h}, {}};
    const size_t row = 4 * static_cast<size_t>(surface->w);
    pixels.rgba.resize(row * static_cast<size_t>(surface->h));
    for (int y = 0; y < surface->h; ++y) {
        // Surface rows can be padded, so each starts at a multiple of pitch, while the target has
        // no gaps: a row 3 pixels wide takes 12 bytes there.
        std::memcpy(pixels.rgba.data() + row * static_cast<size_t>(y),
                    static_cast<const uint8_t*>(surface->pixels) + static_cast<ptrdiff_t>(surface->pitch) * y,
                    row);
    }
    return pixels;
}

// Big-endian, as both formats store their sizes: 01 00 gives 256. Bytes past the end are left out,
// and values too large for an int become INT_MAX.
int NumberAt(std::string_view bytes, size_t at, size_t length) {
    uint32_t number = 0;
    for (const char byte : bytes.substr(std::min(at, bytes.size()), length))
        number = number << 8 | static_cast<uint8_t>(byte);
    return static_cast<int>(std::min<uint32_t>(number, INT_MAX));
}

bool IsPng(std::string_view bytes) { return bytes.starts_with("\x89PNG\r\n\x1A\n"); }
bool IsJpeg(std::string_view bytes) { return bytes.starts_with("\xFF\xD8"); }

// Goes from segment to segment as the library does, up to the one that begins the frame.
Vector2Int SizeOfJpeg(std::string_view bytes) {
    // Starts behind the two bytes of the file's opening marker. Every round moves on by at least
    // one byte, so the loop ends on damaged files too.
    for (size_t at = 2;;) {
        at = bytes.find('\xFF', at);
        at = bytes.find_first_not_of('\xFF', at);
        if (at == bytes.npos) return {0, 0};
        const auto marker = static_cast<uint8_t>(bytes[at++]);
        const bool standsAlone = marker <= 0x01 || (marker >= 0xD0 && marker <= 0xD9);
        if (standsAlone) continue;
        // These three lie in the range of frame markers but stand for tables or are reserved, so
        // what follows them is no size.
        const bool beginsFrame =
            marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        // Behind the marker come two bytes of length, one of precision, two of height and two of
        // width, so the width is read from further on.
        if (beginsFrame) return {NumberAt(bytes, at + 5, 2), NumberAt(bytes, at + 3, 2)};
        // The length counts its own two bytes, so this lands right behind the segment.
        at += static_cast<size_t>(NumberAt(bytes, at, 2));
    }
}

// The value of an attribute in an element's start; empty when it has none.
std::string Attribute(std::string_view head, std::string_view name) {
    for (size_t at = head.find(name); at != head.npos; at = head.find(name, at + 1)) {
        const size_t equals = at + name.size();
        // The space before the name keeps "stroke-width" from passing for "width". The head begins
        // with "<svg", so a match has a character before it.
        if (!std::isspace(static_cast<unsigned char>(head[at - 1])) || head.substr(equals, 1) != "=")
            continue;
        // Whichever quote opens the value must also close it.
        const size_t end = head.find(head[equals + 1], equals + 2);
        if (end != head.npos) return std::string(head.substr(equals + 2, end - equals - 2));
    }
    return {};
}

// Reads up to the first thing that isn't a number: "0,0 24 24" gives four, "24px" gives 24 and
// drops the unit, and an empty text gives none.
std::vector<float> Numbers(std::string text) {
    std::replace(text.begin(), text.end(), ',', ' ');
    std::vector<float> numbers;
    const char* at = text.c_str();
    for (char* end = nullptr;; at = end) {
        const float number = std::strtof(at, &end);
        if (end == at) return numbers;
        numbers.push_back(number);
    }
}

// Writes into a growing string, as SDL only writes to files and fixed blocks.
SDL_RWops* WriteInto(std::string& text) {
    SDL_RWops* file = SDL_AllocRW();
    if (!file) throw std::runtime_error(SDL_GetError());
    file->type = SDL_RWOPS_UNKNOWN;
    file->hidden.unknown.data1 = &text;
    file->hidden.unknown.data2 = nullptr;
    file->size = [](SDL_RWops* f) -> Sint64 {
        return static_cast<Sint64>(static_cast<std::string*>(f->hidden.unknown.data1)->size());
    };
    // The position is always the end of the text, so a seek by 0 tells its length and any other is
    // refused.
    file->seek = [](SDL_RWops* f, Sint64 offset, int) -> Sint64 { return offset ? -1 : f->size(f); };
    file->read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
    file->write = [](SDL_RWops* f, const void* data, size_t size, size_t count) -> size_t {
        static_cast<std::string*>(f->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    file->close = [](SDL_RWops* f) {
        SDL_FreeRW(f);
        return 0;
    };
    return file;
}

template <class Save> std::string Encode(const Pixels& pixels, Save save) {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.rgba.data()),
                                                             pixels.size.x, pixels.size.y, 32,
                                                             4 * pixels.size.x, SDL_PIXELFORMAT_RGBA32));
    std::string bytes;
    // Without a surface no stream is made, so none is left open. Otherwise the save function
    // closes it, as the 1 passed by both callers asks.
    if (!surface || save(surface.get(), WriteInto(bytes)) != 0) {
        throw std::runtime_error(std::string("can't write the picture: ") + SDL_GetError());
    }
    return bytes;
}

} // namespace

Pixels Decode(std::string_view bytes) {
    const bool isPng = IsPng(bytes);
    if (!isPng && !IsJpeg(bytes)) throw std::runtime_error("unreadable picture: neither PNG nor JPEG");
    // A PNG has 8 bytes of signature and 8 of chunk length and name before its width and height.
    const Vector2Int size =
        isPng ? Vector2Int(NumberAt(bytes, 16, 4), NumberAt(bytes, 20, 4)) : SizeOfJpeg(bytes);
    constexpr int64_t kMostPixels = 1 << 24;
    // Multiplied in 64 bits, as two large sides would overflow an int. 4096 x 4096 is just
    // allowed.
    if (int64_t{size.x} * size.y > kMostPixels)
        throw std::runtime_error("too large a picture: " + std::to_string(size.x) + " x " +
                                 std::to_string(size.y));
    SDL_RWops* const file = Open(bytes);
    SDL_Surface* const loaded = isPng ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file);
    SDL_RWclose(file);
    return Take(loaded);
}

Drawing ReadDrawing(std::string_view svg) {
    Drawing drawing;
    drawing.text = svg;
    drawing.headBegin = svg.find("<svg");
    // Both are offsets, so they hold for the copied text as well as for the view.
    drawing.headEnd = drawing.headBegin == svg.npos ? svg.npos : svg.find('>', drawing.headBegin);
    if (drawing.headEnd == svg.npos) throw std::runtime_error("no <svg> element");
    if (svg.find("</svg>") == svg.npos && svg[drawing.headEnd - 1] != '/')
        throw std::runtime_error("the file ends too early");
    const std::string_view head = svg.substr(drawing.headBegin, drawing.headEnd - drawing.headBegin);

    const std::vector<float> view = Numbers(Attribute(head, "viewBox"));
    const std::vector<float> width = Numbers(Attribute(head, "width"));
    const std::vector<float> height = Numbers(Attribute(head, "height"));
    if (view.size() == 4) drawing.view = {view[0], view[1], view[2], view[3]};
    // Each side falls back on its own: a viewBox of "0 0 24 24" with a width of 48 gives a size of
    // 48 x 24. Without a viewBox the view is taken from the size instead.
    drawing.size = {width.empty() ? drawing.view.z : width[0], height.empty() ? drawing.view.w : height[0]};
    if (view.size() != 4) drawing.view = {0, 0, drawing.size.x, drawing.size.y};
    // Put as a negation so that NaN, which strtof accepts, is refused too.
    if (!(drawing.size.x > 0 && drawing.size.y > 0 && drawing.view.z > 0 && drawing.view.w > 0)) {
        throw std::runtime_error("the <svg> element needs a width, a height or a viewBox");
    }
    if (const std::vector<float> border = Numbers(Attribute(head, "data-border")); border.size() == 4) {
        drawing.border = {border[0], border[1], border[2], border[3]};
    }
    return drawing;
}

Pixels Rasterise(const Drawing& drawing, float scale) {
    // The hundredth absorbs rounding errors: 36.004 stays 36 pixels, while 10.3 becomes 11.
    const Vector2Int size = glm::max(Vector2Int(glm::ceil(drawing.size * scale - 0.01f)), Vector2Int(1));
    // Sized anew, so that the reader neither rounds the drawing's size nor stretches it.
    const Vec2 view = Vec2(size) * Vec2(drawing.view.z, drawing.view.w) / (drawing.size * scale);
    char head[256];
    std::snprintf(
        head, sizeof head,
        "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%d\" height=\"%d\" viewBox=\"%f %f %f %f\" "
        "preserveAspectRatio=\"none\"",
        size.x, size.y, drawing.view.x, drawing.view.y, view.x, view.y);
    std::string text = head;
    // Goes on from the '>' of the old start, whose own attributes are left behind.
    text.append(drawing.text, drawing.headEnd);
    SDL_RWops* file = Open(text);
    SDL_Surface* drawn = IMG_LoadSVG_RW(file);
    SDL_RWclose(file);
    return Take(drawn);
}

std::string ToPng(const Pixels& pixels) {
    return Encode(pixels,
                  [](SDL_Surface* surface, SDL_RWops* file) { return IMG_SavePNG_RW(surface, file, 1); });
}

std::string ToJpeg(const Pixels& pixels, int quality) {
    return Encode(pixels, [quality](SDL_Surface* surface, SDL_RWops* file) {
        return IMG_SaveJPG_RW(surface, file, 1, quality);
    });
}

} // namespace Engine::Pictures
