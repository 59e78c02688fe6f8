#pragma once

#include "engine/scene/component_class.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// Lies over a booster that can't be used yet and tells from which level on it can.
class PropsIsUnlockMaskPanel final : public Engine::Component {
public:
    void Init(int unlockLevel);

    template <class V> void Fields(V& v) { v("m_UnlockLevelText", m_UnlockLevelText); }

private:
    Engine::Ref<Engine::Text> m_UnlockLevelText;
};

} // namespace Corvanta::Game
