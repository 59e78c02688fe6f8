#pragma once

#include "engine/base/maths.h"
#include "engine/scene/component_class.h"

namespace Corvanta::Game {

// Not used by the game yet.
// On a layer of a background: while the device turns, it gives way a little, so that the picture seems deep.
// It glides back when the device rests.
class GyroscopeBG final : public Engine::Component {
public:
    template <class V> void Fields(V& v) {
        v("strength", strength);
        v("rangeX", rangeX);
        v("rangeY", rangeY);
        v("lerpValue", lerpValue);
        v("limit", limit);
    }

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float OffsetFor(float rate, Engine::Vec2 range) const;

    float strength = 1;
    Engine::Vec2 rangeX{0, 0}, rangeY{0, 0}; // least and most that it gives way
    float lerpValue = 1;                     // share of the way it goes in a second
    float limit = 0;                         // slower turns don't count
    Engine::Vec3 m_InitPosition{0, 0, 0};
};

} // namespace Corvanta::Game
