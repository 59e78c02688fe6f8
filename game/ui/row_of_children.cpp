/*
 * Measures the row in a first pass, places the same children in a second, and shrinks the parent
 * if the row is too wide.
 */
#include "game/ui/row_of_children.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

void PlaceInRow(const Tovin::Ref<Tovin::SceneObject>& parent, float gap) {
    // Cancels the one gap too many: widths 100 and 50 with a gap of 10 give 160.
    float width = -gap;
    const auto forEach = [&](auto place) {
        for (Tovin::SceneObject* const child : parent->Children())
            if (!child->IsGone() && child->IsActiveSelf()) place(*child->Rect());
    };
    forEach([&](const Engine::RectTransform& rect) { width += rect.Size().x + gap; });
    // Nothing to place, and the division below needs a width above zero.
    if (width <= 0) return;

    float x = -width / 2;
    forEach([&](Engine::RectTransform& rect) {
        // Positions are taken as centres. In that example x starts at -80, and the centres are -30
        // and 55.
        const float half = rect.Size().x / 2;
        rect.SetAnchoredPosition({x + half, rect.AnchoredPosition().y});
        x += 2 * half + gap;
    });
    // A parent 120 wide gets 0.75 for a row of 160; it is never enlarged.
    parent->SetLocalScale(std::min(1.0f, parent->Rect()->Size().x / width));
}

} // namespace Corvanta::Game
