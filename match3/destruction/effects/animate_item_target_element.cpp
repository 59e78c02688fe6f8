#include "match3/destruction/effects/animate_item_target_element.h"

namespace Match3Engine {

void AnimateItemTargetElement::InitJumpAnimation(Vec3, Vec2, Vec2, const Ref<Engine::Sprite>&, int, Run<>,
                                                 float) {}
void AnimateItemTargetElement::InitGoldFishBowlAnimation(Vec3, Vec2, Vec2, const Ref<Engine::Sprite>&, int,
                                                         Run<>) {}

} // namespace Match3Engine
