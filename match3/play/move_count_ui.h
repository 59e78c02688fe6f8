#pragma once

#include "engine/ui/text.h"
#include "framework/core/args.h"

namespace Match3Engine {

// Not used by the game yet.
// Shows developers how many moves were made.
class MoveCountUI final : public Engine::Component {
public:
    template <class V> void Fields(V&) {}

protected:
    void OnFirstFrame() override;
    void OnGone() override;

private:
    void OnStartSwitchingItem(int key, Tovin::Args args);
    Engine::Ref<Engine::Text> m_Text;
};

} // namespace Match3Engine
