#pragma once

#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/base/maths.h"

namespace Tovin {

// Not used by the game yet.
// A ramp of colours from its start to its end: the authored asset "ColorConfig".
class ColorConfig final : public Engine::ConfigAsset {
public:
    std::vector<Engine::Color> colors;

    template <class V> void Fields(V& v) { v("colors", colors); }
};

} // namespace Tovin
