#pragma once

#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// A collected piece on its way to its target through the world, above everything in it; under a canvas, in
// the canvas's place. Positions are those of its parent's space. Gone after its arrival.
class AnimateTargetElement final : public Component {
public:
    void InitAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale, const Ref<Engine::Sprite>& sprite,
                       Run<> callBack);
    // With the picture that its object already shows.
    void InitGoldFishBowlAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale, Run<> callBack);

private:
    Engine::Routine StartAnimation(Vec2 end, Run<> callBack);
};

} // namespace Match3Engine
