#pragma once

#include <span>
#include <string_view>

#include "engine/base/maths.h"
#include "engine/base/object.h"

namespace Engine {

class Component;
class Material;
class Texture;

struct Vertex {
    Vec3 position; // in the world
    Vec2 uv;
    uint32_t color; // straight alpha, red in the lowest byte; see Pack
};
uint32_t Pack(Color color);

// A shape that what stands below it shows through only. Clips nest: an inner one stays inside the outer.
struct Clip {
    Mat4 toShape{1};                  // from the world to a space in which the shape is 0 to 1 in x and y
    const Texture* picture = nullptr; // its opacity is the shape's; none: the whole rectangle
    Vec4 pictureArea{0, 0, 1, 1};     // u, v, width, height
    const Clip* outer = nullptr;
};

// What decides the order of drawing, compared from top to bottom; equal ones in hierarchy order.
struct DrawOrder {
    int sortingLayer = 0; // rank of the named layer, see SortingLayers
    int sortingOrder = 0;
    float depth = 0; // distance from the camera; the nearer is drawn later
};

// What objects inherit from those above them while the tree is walked for drawing.
struct DrawState {
    DrawOrder order;
    float opacity = 1; // the list multiplies it into the colours
    Shift shift;       // and shows by it what is added; clips are given as they are seen
    const Clip* clip = nullptr;
    bool isHidden = false;             // neither the object nor anything below it is drawn
    const Component* canvas = nullptr; // the nearest one
};

// Collects a frame's triangles for one camera, sorts and batches them.
class DrawList {
public:
    virtual ~DrawList() = default;
    // Differs from one drawing to the next, for who keeps what it worked out for all that is added to one.
    uint64_t Drawing() const { return m_Drawing; }
    // Four vertices a quad: bottom left, top left, top right, bottom right. Without a material, the standard
    // one: texture times colour. Without a texture, plain white.
    virtual void AddQuads(const DrawState& state, std::span<const Vertex> vertices, const Texture* texture,
                          const Material* material = nullptr) = 0;
    virtual void AddTriangles(const DrawState& state, std::span<const Vertex> vertices,
                              const Texture* texture, const Material* material = nullptr) = 0;
    // Lives until the list is drawn.
    virtual const Clip* AddClip(const Clip& clip) = 0;

protected:
    void BeginNextDrawing() { m_Drawing = ++s_LastDrawing; }

private:
    static inline uint64_t s_LastDrawing = 0;
    uint64_t m_Drawing = ++s_LastDrawing;
};

// Base of the components that show something. The renderer walks the active objects in hierarchy order and
// lets each one that a camera sees add itself.
class IDrawable {
public:
    virtual ~IDrawable() = default;
    virtual void Draw(DrawList& list, const DrawState& state) = 0;
};

// Base of the components that change the state for their object and all below it: canvases, groups, masks.
class IDrawScope {
public:
    virtual ~IDrawScope() = default;
    virtual void Enter(DrawList& list, DrawState& state) = 0;
};

// The named layers in which sprites are sorted, back to front: "Default", "Item mask", "UI".
int SortingLayerRank(std::string_view name);

} // namespace Engine
