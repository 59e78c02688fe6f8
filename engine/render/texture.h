#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "engine/base/maths.h"
#include "engine/base/object.h"

namespace Engine {

// Pixels that can be drawn. Uploaded to the graphics card when first needed, so headless runs do without one.
class Texture : public Object {
public:
    // RGBA, 8 bits each, straight alpha, top row first.
    Texture(int width, int height, std::span<const uint8_t> pixels);
    ~Texture() override;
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

    struct Source;
    Sprite(std::shared_ptr<Source> source, Vec2 size, Vec2 pivot, Vec4 border);
    ~Sprite() override;

private:
    std::shared_ptr<Source> m_Source;
    Vec2 m_Size, m_Pivot;
    Vec4 m_Border;
};

} // namespace Engine
