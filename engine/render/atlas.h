#pragma once

#include <memory>
#include <vector>

#include "engine/render/texture.h"

namespace Engine {

struct Pixels;

// Packs small pictures into shared textures, so that a screen is drawn in few calls. Large ones get a texture
// of their own.
class Atlas {
public:
    explicit Atlas(bool isForText);
    ~Atlas();

    class Page;
    struct Spot {
        Page* page = nullptr;
        Vector2Int min{0, 0}, size{0, 0}; // pixels, from the bottom left
        const Texture* Picture() const;
        // Of a part, given in pixels from the spot's bottom left, in texture coordinates.
        Vec4 Area(Vec2 partMin, Vec2 partSize) const;
        Vec4 Area() const { return Area({0, 0}, size); }
    };
    // Of a picture that ForCard made.
    Spot Add(Pixels picture);
    // The room is used again once everything on its page was removed.
    void Remove(Spot& spot);
    // Also brings the next page to the graphics card, which takes longer than a frame may.
    void Clear();

    static Atlas& ForSprites();

private:
    void AddPage();

    std::vector<std::unique_ptr<Page>> m_Pages;
    bool m_IsForText;
};

} // namespace Engine
