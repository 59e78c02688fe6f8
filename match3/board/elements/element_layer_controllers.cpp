/*
 * Runs the common clearing first, then takes a layer or the whole element.
 */
#include "match3/board/elements/element_layer_controllers.h"

namespace Match3Engine {

void ElementWearingController::OnClear(const Match3Engine::DestroyItem& hit) {
    ElementController::OnClear(hit);
    SubLayerCountOrDestroyItem(hit);
}

} // namespace Match3Engine
