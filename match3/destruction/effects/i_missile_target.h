#pragma once

#include "match3/types.h"

namespace Match3Engine {

// A cell or an element that a monkey's missile can fly to.
class IMissileTarget {
public:
    virtual ~IMissileTarget() = default;
    // Reserved by a missile on its way.
    virtual bool IsFinding() const = 0;
    virtual void SetIsFinding(bool isFinding) = 0;
    // Where to fly; nothing once it is gone.
    virtual Ref<SceneObject> ThisObj() const = 0;
    virtual void ResetVlaue() = 0;
    virtual void DestroyTarget() = 0;
    virtual Vector2Int GetCoord() const = 0;
};

} // namespace Match3Engine
