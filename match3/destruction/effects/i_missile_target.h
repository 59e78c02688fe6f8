#pragma once

#include "match3/types.h"

namespace Match3Engine {

// What a monkey's missile can fly to: a cell, or an element of one.
class IMissileTarget {
public:
    virtual ~IMissileTarget() = default;
    // Whether a missile has chosen it.
    virtual bool IsFinding() const = 0;
    virtual void SetIsFinding(bool isFinding) = 0;
    // What the missile flies to: the cell's object, nothing where there is none any more.
    virtual Ref<SceneObject> ThisObj() const = 0;
    // Gives up the reservation, and sets its piece free.
    virtual void ResetVlaue() = 0;
    // The missile has arrived.
    virtual void DestroyTarget() = 0;
    virtual Vector2Int GetCoord() const = 0;
};

} // namespace Match3Engine
