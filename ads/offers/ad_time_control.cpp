/*
 * Hands PopAdMgr the next boost of a place together with its delay, then switches to the other
 * boost.
 */
#include "ads/offers/ad_time_control.h"

#include <algorithm>
#include <utility>

#include "ads/offers/pop_ad_mgr.h"

namespace Corvanta::Game {

void AdTimeControl::StartPopAd() {
    StartPostion1Ad();
    StartPostion2Ad();
}

void AdTimeControl::Position::Start() {
    // Place 1 waits 60 seconds the first time and 90 after that.
    PopAdMgr::S->AwakePopAd(types[isSecond], std::exchange(next, later));
    isSecond = !isSecond;
}

void AdTimeControl::AddPositionTime(int position, int seconds) {
    if (position != 1 && position != 2) return;
    Position& changed = m_Positions[static_cast<size_t>(position - 1)];
    // Adding 50 to place 1's 90 gives 120, its upper limit.
    changed.later = std::clamp(changed.later + seconds, changed.least, changed.most);
    changed.next = changed.later;
    changed.Start();
}

} // namespace Corvanta::Game
