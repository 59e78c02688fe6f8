#include "match3/destruction/effects/animate_target_element.h"

namespace Match3Engine {

void AnimateTargetElement::InitAnimation(Vec3, Vec2, Vec2, const Ref<Engine::Sprite>&, Run<>) {}
void AnimateTargetElement::InitGoldFishBowlAnimation(Vec3, Vec2, Vec2, Run<>) {}

} // namespace Match3Engine
