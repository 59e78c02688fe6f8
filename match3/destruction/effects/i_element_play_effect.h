#pragma once

#include "engine/base/recycled.h"

namespace Match3Engine {

// How an element answers, to the eye and the ear, to what happens to it. Made by ElementPlayEffectFactory.
class IElementPlayEffect : public Engine::Recycled {
public:
    virtual ~IElementPlayEffect() = default;
    virtual void PlayPressEffect() = 0;
    virtual void PlayDestroyEffect() = 0;
    virtual void PlayShakeEffect() = 0;
    // After the destroy effect of each hit.
    virtual void PlaySubLayerReduceEffect() = 0;
};

} // namespace Match3Engine
