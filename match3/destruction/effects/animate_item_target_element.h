#pragma once

#include "engine/flow/curve.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// A collected piece on its way to its target on the level's screen: a picture on the canvas with a trail of
// its colour. Gone after its arrival.
class AnimateItemTargetElement final : public Component {
public:
    // Positions are in the world. `subID` is the piece's colour; the callback tells of the arrival.
    void InitJumpAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale, const Ref<Engine::Sprite>& sprite,
                           int subID, Run<> callBack, float delay);
    // Keeps its own picture; the sprite only gives the size.
    void InitGoldFishBowlAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale,
                                   const Ref<Engine::Sprite>& sprite, int subID, Run<> callBack);

    template <class V> void Fields(V& v) {
        v("curveY", curveY);
        v("curveX", curveX);
        v("speed", speed);
        v("speedRandomValue", speedRandomValue);
    }

private:
    // Size, place and trail. Returns the place of the target on the canvas.
    Vec2 SetUp(Vec3 startPos, Vec2 targetPos, Vec2 scale, int subID);
    Engine::Routine StartAnimation(Vec2 end, Run<> callBack);
    Engine::Routine StartGoldFishBowlAnimation(Vec2 end, Run<> callBack);
    void Arrive(const Run<>& callBack);

    Engine::Curve curveY, curveX; // each from 0 to 1: how much of the way is done
    float speed = 1.5f;           // ways a second
    float speedRandomValue = 0;   // more or less
    Ref<SceneObject> m_TrailObj;
    Vec2 m_InitPosition{0, 0};
};

} // namespace Match3Engine
