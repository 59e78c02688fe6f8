/*
 * Registers ColorConfig as a configuration asset through one static object.
 */
#include "framework/core/config/color_config.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<ColorConfig> registeredColorConfig;

} // namespace Tovin
