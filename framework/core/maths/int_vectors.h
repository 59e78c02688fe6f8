/*
 * Integer pairs and triples, passed and returned by value, with arithmetic done component by
 * component. Indexing a const vector gives a copy, while the other operator returns a reference
 * that callers can assign to. For an index out of range that reference leads to a spare int in
 * Detail, so both of those operators are defined after it, at the end.
 */
#pragma once

namespace Tovin {

// Whole-number vectors. Dividing by 0 gives 0, and an index that doesn't exist reads 0 and swallows writes.
struct Vector2Int {
    int x = 0, y = 0;

    static constexpr Vector2Int zero() { return {}; }
    void Set(int newX, int newY) { *this = {newX, newY}; }
    int& operator[](int index);
    int operator[](int index) const { return index == 0 ? x : index == 1 ? y : 0; }

    bool operator==(const Vector2Int&) const = default;
    Vector2Int operator+(Vector2Int o) const { return {x + o.x, y + o.y}; }
    Vector2Int operator-(Vector2Int o) const { return {x - o.x, y - o.y}; }
    Vector2Int operator-() const { return {-x, -y}; }
    Vector2Int operator*(int by) const { return {x * by, y * by}; }
    friend Vector2Int operator*(int by, Vector2Int v) { return v * by; }
    // The test comes first because whole-number division by 0 is undefined. Otherwise each part is
    // cut towards zero: {-7, 7} / 2 gives {-3, 3}.
    Vector2Int operator/(int by) const { return by == 0 ? zero() : Vector2Int{x / by, y / by}; }
};

struct Vector3Int {
    int x = 0, y = 0, z = 0;

    static constexpr Vector3Int zero() { return {}; }
    void Set(int newX, int newY, int newZ) { *this = {newX, newY, newZ}; }
    int& operator[](int index);
    int operator[](int index) const { return index == 0 ? x : index == 1 ? y : index == 2 ? z : 0; }

    bool operator==(const Vector3Int&) const = default;
    Vector3Int operator+(Vector3Int o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vector3Int operator-(Vector3Int o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vector3Int operator-() const { return {-x, -y, -z}; }
    Vector3Int operator*(int by) const { return {x * by, y * by, z * by}; }
    friend Vector3Int operator*(int by, Vector3Int v) { return v * by; }
    Vector3Int operator/(int by) const { return by == 0 ? zero() : Vector3Int{x / by, y / by, z / by}; }
};

namespace Detail {

// Where writes to a component that doesn't exist go.
inline int& Nowhere() {
    // One per thread, so that stray writes from two threads don't race.
    thread_local int value;
    // Cleared on each call, so a later stray read doesn't see what an earlier write left.
    return value = 0;
}

} // namespace Detail

inline int& Vector2Int::operator[](int index) { return index == 0 ? x : index == 1 ? y : Detail::Nowhere(); }
inline int& Vector3Int::operator[](int index) {
    return index == 0 ? x : index == 1 ? y : index == 2 ? z : Detail::Nowhere();
}

} // namespace Tovin
