/*
 * Keeps the keys in the order they were given and, for each lookup, scans them all for the nearest
 * one on either side of the time, then blends the two with a smoothstep.
 */
#include "engine/flow/curve.h"

#include <algorithm>

namespace Engine {

Curve::Curve(std::initializer_list<Key> keys) {
    for (const Key& key : keys) AddKey(key.time, key.value);
}

void Curve::AddKey(float time, float value) {
    for (Key& key : m_Keys) {
        if (key.time == time) {
            key.value = value;
            return;
        }
    }
    m_Keys.push_back({time, value});
}

float Curve::Evaluate(float time) const {
    // Authored keys come in any order, and a curve has few.
    const Key* before = nullptr;
    const Key* after = nullptr;
    for (const Key& key : m_Keys) {
        if (key.time <= time && (!before || key.time >= before->time)) before = &key;
        if (key.time > time && (!after || key.time < after->time)) after = &key;
    }
    if (!before || !after) return before ? before->value : after ? after->value : 0;
    // The strict comparison above puts the later key truly after the earlier one, so the divisor
    // is never zero.
    const float t = (time - before->time) / (after->time - before->time);
    return before->value + (after->value - before->value) * t * t * (3 - 2 * t);
}

} // namespace Engine
