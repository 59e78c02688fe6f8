#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace Engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;
using Vector2Int = glm::ivec2;

// Straight (not premultiplied) red, green, blue and opacity, each 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
};

// Y points up: min is the bottom left corner.
struct Rect {
    Vec2 min{0, 0};
    Vec2 size{0, 0};

    Vec2 Max() const { return min + size; }
    Vec2 Center() const { return min + size * 0.5f; }
    bool Contains(Vec2 p) const {
        return p.x >= min.x && p.y >= min.y && p.x < min.x + size.x && p.y < min.y + size.y;
    }
    bool operator==(const Rect&) const = default;
};

// From where things are in the world to where they are seen: scaled about the origin, then moved. Depth
// stays.
struct Shift {
    float scale = 1;
    Vec2 offset{0, 0};

    bool operator==(const Shift&) const = default;
    Vec3 operator()(Vec3 place) const { return {Vec2(place) * scale + offset, place.z}; }
    // The inner one comes first.
    Shift operator*(const Shift& inner) const { return {scale * inner.scale, scale * inner.offset + offset}; }
};

inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline float Clamp01(float t) { return std::clamp(t, 0.0f, 1.0f); }

// Rotation from degrees about x, y and z, turned in the order z, x, y; and back.
Quat FromEuler(Vec3 degrees);
Vec3 ToEuler(Quat rotation);

} // namespace Engine
