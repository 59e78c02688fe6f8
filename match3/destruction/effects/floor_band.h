#pragma once

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// Lets the light on the floor of a row or a column end where the board does. Its object's x axis lies along
// it.
class FloorBand final : public Component {
public:
    template <class V> void Fields(V& v) { v("m_Band", m_Band); }

protected:
    void OnEnabled() override;

private:
    Ref<SceneObject> m_Band; // its scale in x is its length
};

} // namespace Match3Engine
