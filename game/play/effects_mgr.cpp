#include "game/play/effects_mgr.h"

namespace Corvanta::Game {

void EffectsMgr::PlayEffectByBoostType(const Tovin::Ref<Match3Engine::ElementItemController>&,
                                       Match3Engine::BoostType, std::vector<Tovin::Run<>> actions) {
    for (const Tovin::Run<>& action : actions) action();
}

void EffectsMgr::PlayFreeMoveEffects(Engine::Vec3, const Tovin::Ref<Match3Engine::SquareController>&) {}

} // namespace Corvanta::Game
