#pragma once

#include "engine/ui/image.h"

namespace Corvanta::Game {

// Shows the game's logo in the player's language. Where there is none, and before the sheets are read, the
// picture of the layout stays.
class LogoGroup final : public Engine::Component {
public:
    void SetLogo();

    template <class V> void Fields(V& v) { v("m_LogoTitle", m_LogoTitle); }

protected:
    void OnFirstFrame() override { SetLogo(); }

private:
    Engine::Ref<Engine::Image> m_LogoTitle;
};

} // namespace Corvanta::Game
