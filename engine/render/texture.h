#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/maths.h"
#include "engine/base/object.h"

namespace Engine {

struct Pixels;

// Pixels that can be drawn. Uploaded to the graphics card when first needed, so headless runs do without one.
class Texture : public Object {
public:
    // RGBA, 8 bits each, straight alpha, top row first.
    Texture(int width, int height, std::span<const uint8_t> pixels);
    ~Texture() override;
    // From a file's bytes, PNG or JPEG. Throws a std::runtime_error when they can't be read.
    static std::unique_ptr<Texture> FromImage(std::string_view bytes);
    // As the constructor takes them.
    Pixels Read() const;
    int Width() const { return m_Width; }
    int Height() const { return m_Height; }

    struct Backing;
    Backing& Back() const { return *m_Backing; }

protected:
    Texture(int width, int height);
    int m_Width, m_Height;
    std::unique_ptr<Backing> m_Backing;
};

// A picture to draw: part of a texture, sized in reference units. Drawings are rasterised for the window's
// size, so texture and area may change when it does; both are read anew for each frame.
class Sprite : public Object {
public:
    const Texture* Picture() const;
    // Left, bottom, width and height in texture coordinates.
    Vec4 Area() const;
    Vec2 Size() const { return m_Size; }
    // The point of the picture that lies on its object's position, as a fraction of the size.
    Vec2 Pivot() const { return m_Pivot; }
    // Widths at left, bottom, right and top that keep their size when the picture is stretched.
    Vec4 Border() const { return m_Border; }
    // How opaque the picture is at a point given as a fraction of its size, from the bottom left.
    float OpacityAt(Vec2 fraction) const;

    // Brings pictures that were drawn ahead to the graphics card, some in each frame, so that what shows them
    // later needn't wait. For the renderer.
    static void BringReadyToCard();
    static bool IsAnyOnItsWay();

    struct Source;
    Sprite(std::shared_ptr<Source> source, Vec2 size, Vec2 pivot = {0.5f, 0.5f}, Vec4 border = {0, 0, 0, 0});
    ~Sprite() override;
    // A whole texture, one unit a pixel. Shows nothing once the texture is gone.
    static std::unique_ptr<Sprite> Of(const Ref<Texture>& texture);
    // From a picture file's bytes: a drawing (SVG) or pixels (PNG, JPEG). Never fails: what can't be read is
    // logged under the name and shows a placeholder.
    static std::unique_ptr<Sprite> FromFile(const std::string& name, const std::string& bytes);
    // Reference units to one unit of the world, for sprites outside a canvas.
    static constexpr float kPixelsPerUnit = 100;

private:
    std::shared_ptr<Source> m_Source;
    Vec2 m_Size, m_Pivot;
    Vec4 m_Border;
};

} // namespace Engine
