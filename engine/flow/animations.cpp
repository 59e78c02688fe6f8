/*
 * Advances the enabled clip players on each Update and holds the set of warnings already logged.
 */
#include "engine/flow/animations.h"

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/flow/clip_player.h"

namespace Engine {

std::vector<ClipPlayer*> Animations::s_Players;
std::set<std::string> Animations::s_Reported;

void Animations::Update() {
    const float seconds = Clock::FrameTime();
    // By index, as clips switch objects on and off.
    for (size_t i = 0; i < s_Players.size(); ++i) {
        ClipPlayer* player = s_Players[i];
        if (player && !player->IsGone())
            Guarded([&] { player->Advance(seconds); }, [&] { return player->Describe(); });
    }
    // Only now, since closing gaps during the loop would shift the players behind them and skip
    // one.
    std::erase(s_Players, nullptr);
}

void Animations::Clear() { s_Reported.clear(); }

} // namespace Engine
