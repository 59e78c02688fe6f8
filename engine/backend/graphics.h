#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/base/maths.h"

namespace Engine {

// What drawing needs of the graphics card. All of it needs an open window; what was made before the window
// was closed reads as missing and is made anew.

class GpuObject {
public:
    GpuObject() = default;
    GpuObject(const GpuObject&) = delete;
    GpuObject& operator=(const GpuObject&) = delete;
    bool Exists() const;
    uint32_t Id() const { return Exists() ? m_Id : 0; }

protected:
    void Become(uint32_t id);

private:
    uint32_t m_Id = 0, m_Epoch = 0;
};

class GpuTexture : public GpuObject {
public:
    ~GpuTexture();
    // Its content is undefined. With smaller copies it stays clean when drawn down to a quarter of its size.
    void Create(Vector2Int size, bool hasSmallerCopies = false);
    // RGBA, opacity multiplied in: the whole picture, of which the part between the two corners is taken.
    void Update(Vector2Int min, Vector2Int max, const uint8_t* pixels);

private:
    Vector2Int m_Size{0, 0};
    int m_Copies = 0;
};

// A texture that can be drawn into.
class GpuCanvas : public GpuObject {
public:
    ~GpuCanvas();

    // Keeps what is there when the size is the same.
    void Create(Vector2Int size);
    const GpuTexture& Picture() const { return m_Texture; }
    Vector2Int Size() const { return m_Size; }

private:
    GpuTexture m_Texture;
    Vector2Int m_Size{0, 0};
};

class GpuProgram : public GpuObject {
public:
    ~GpuProgram();
    // Returns what the compiler complains of, or nothing.
    std::string Create(const std::string& vertexSource, const std::string& fragmentSource);
    void Use() const;

    // Of the program in use; -1 for values it doesn't have, which may be set without effect.
    int Find(const char* uniform) const;
    static void Set(int uniform, int value);
    // One or more values of 1 to 4 components.
    static void Set(int uniform, std::span<const float> values, int components);
    static void Set(int uniform, std::span<const Mat4> matrices);
};

struct GpuVertex {
    Vec3 position;
    Vec2 uv;
    uint32_t color;
    uint32_t kind; // of the texture, see the shaders' common part
};

namespace Graphics {

// Where the following drawing goes: a canvas, or the window when there is none. The area is in pixels from
// the bottom left and cuts off what lies outside.
void Begin(const GpuCanvas* canvas, Vector2Int areaMin, Vector2Int areaSize);
void Clear(Color color);
void Bind(int slot, const GpuTexture& texture);

void Upload(std::span<const GpuVertex> vertices, std::span<const uint32_t> indices);
// Triangles of what was last uploaded, with the program in use. Colours have their opacity multiplied in.
void Draw(int firstIndex, int count);

// Copies a part of what is being drawn into the canvas, scaled to fill it.
void CopyTo(const GpuCanvas& target, Vector2Int min, Vector2Int size);
// From the canvas or window being drawn, top row first, RGBA.
void Read(Vector2Int min, Vector2Int size, uint8_t* pixels);

} // namespace Graphics

} // namespace Engine
