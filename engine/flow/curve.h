#pragma once

#include <initializer_list>
#include <vector>

namespace Engine {

// A value over time, drawn through keys that data or code gives. Between two keys it runs smoothly and is
// level at both; before the first and after the last it keeps their value.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        template <class V> void Fields(V& v) {
            v("time", time);
            v("value", value);
        }
    };

    Curve() = default;
    Curve(std::initializer_list<Key> keys);

    // In any order; one at the same time is replaced.
    void AddKey(float time, float value);
    // Where the curve stands now at that time, moved by the offset.
    void AddOffsetKey(float time, float offset) { AddKey(time, Evaluate(time) + offset); }

    // 0 without keys.
    float Evaluate(float time) const;
    const std::vector<Key>& Keys() const { return m_Keys; }

    template <class V> void Fields(V& v) { v("keys", m_Keys); }

private:
    std::vector<Key> m_Keys;
};

} // namespace Engine
