/*
 * Static objects, built at program start, register one config asset type for each of the five
 * layers, from ground to mask; no other code refers to them.
 */
#include "match3/board/elements/element_configs.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

static const Engine::RegisterConfigAsset<ElementGroundConfig> registeredGround;
static const Engine::RegisterConfigAsset<ElementBaseboardConfig> registeredBaseboard;
static const Engine::RegisterConfigAsset<ElementItemConfig> registeredItem;
static const Engine::RegisterConfigAsset<ElementParasitismConfig> registeredParasitism;
static const Engine::RegisterConfigAsset<ElementMaskConfig> registeredMask;

} // namespace Match3Engine
