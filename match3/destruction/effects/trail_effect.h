#pragma once

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

// Flies in half a second from where it stands to a piece and bursts there. On "Effect/TrailEffect/WinTrail".
class TrailEffect final : public Component {
public:
    void SetTarget(const Ref<ElementItemController>& piece, Vec3 position);
    // Called once, with the piece, at the moment of the burst, whatever has become of the piece.
    void StartAnim(Run<Ref<ElementItemController>> callback);

    template <class V> void Fields(V& v) { v("explosion", explosion); }

private:
    Engine::Routine StartAnimation(Run<Ref<ElementItemController>> callback);

    Ref<ElementItemController> target;
    Vec3 targetPos{0, 0, 0};
    Ref<SceneObject> explosion; // the burst's template
    Ref<SceneObject> effectObj; // and the burst
};

} // namespace Match3Engine
