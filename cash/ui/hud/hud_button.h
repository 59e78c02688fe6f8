#pragma once

#include "cash/rich_ox_mgr.h"
#include "engine/scene/component_class.h"
#include "engine/ui/button.h"
#include "framework/core/events/event_system.h"

namespace Corvanta::Game {

// Base of the buttons that show the player's play money and diamonds on home and level screens. They keep
// themselves up to date for as long as they exist, also while hidden.
class HudButton : public Engine::Component {
public:
    // Before that there is nothing true to show, and while the service can't be reached there never will be.
    static bool AreBalancesKnown() { return Tovin::RichOXMgr::S->isReady(); }

protected:
    template <class Key> void Listen(Key key, Tovin::OnEvent callback) {
        m_Events.Register(key, std::move(callback));
    }
    void OnGone() override { m_Events.UnRegisterAll(); }

private:
    Tovin::EventRegisterHelper m_Events{Tovin::EventSystem::S};
};

} // namespace Corvanta::Game
