#pragma once

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// What is seen of an umbrella: at rest, and spinning with a line to every piece that it takes.
class UmbrellaEffect final : public Component {
public:
    // At rest.
    void SetEffectInit();
    void StartEffect();
    // One more line, to a piece of that colour.
    void AddPosition(Vec3 position, int color);
    void EndEffect();
    // Takes away what the lines left behind, and rests.
    void Clear();
};

} // namespace Match3Engine
