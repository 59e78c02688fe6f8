/*
 * Sets the height of its rectangle to the distance from the lowest to the highest edge of its
 * active children, plus an offset.
 */
#include "game/ui/widgets/content_size_fitter.h"

#include <algorithm>
#include <optional>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<ContentSizeFitter> registeredContentSizeFitter;

void ContentSizeFitter::BuildRect() {
    std::optional<Engine::Vec2> span; // lowest and highest edge
    for (const Engine::SceneObject* const child : Node().Children()) {
        if (!child->IsActiveSelf() || !child->Rect()) continue;
        const Engine::Rect rect = child->Rect()->LocalRect();
        const float y = child->LocalPosition().y;
        // Two children 80 high, centred on y 0 and -100, have edges -40 to 40 and -140 to -60,
        // which makes a span of 180.
        const Engine::Vec2 edges(y + rect.min.y, y + rect.Max().y);
        span = span ? Engine::Vec2(std::min(span->x, edges.x), std::max(span->y, edges.y)) : edges;
    }
    // With no child counted the height is the offset alone.
    Node().Rect()->SetHeight((span ? span->y - span->x : 0) + offset);
}

} // namespace Corvanta::Game
