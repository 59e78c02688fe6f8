#include "match3/board/elements/element_layer_controllers.h"

namespace Match3Engine {

void ElementWearingController::OnClear(const Match3Engine::DestroyItem& hit) {
    ElementController::OnClear(hit);
    SubLayerCountOrDestroyItem(hit);
}

void ElementMaskController::OnClear(const Match3Engine::DestroyItem& hit) {
    if (MakesBonusItem(hit.reason)) ElementWearingController::OnClear(hit);
}

} // namespace Match3Engine
