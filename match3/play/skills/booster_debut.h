#pragma once

#include <array>
#include <ranges>

#include "match3/board/match3_define.h"
#include "match3/play/event_id.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {

// How a booster comes to the player. Move one here, and its gift, its lock, its guide and the lesson that
// waits for that move along. What stays to be looked at is the level: guides point at cells of its board (the
// steps in config/guide_step.txt).
struct BoosterDebut {
    // When its guide begins: that moment sends the event.
    enum class Moment { StartPanelOpens, BeforeLesson, AfterLesson };

    BoostType type;
    int level; // the first that it can be used in
    int gift;  // how many of it a new player has
    Moment moment;
    Corvanta::Game::EventID event;
    int guide; // which waits for the event, by its number in config/guide.txt
};

inline constexpr auto kBoosterDebuts = [] {
    using enum BoostType;
    using enum BoosterDebut::Moment;
    using enum Corvanta::Game::EventID;
    using namespace Match3Define;
    return std::to_array<BoosterDebut>({
        {ExplodeArea, 9, 3, BeforeLesson, OnClickExplodeAreaTrigger, TUTORIAL_CLICK_EXPLODE_TRIGGER},
        {PowerUmbrellaInGame, 9, 0, AfterLesson, OnUsePowerUmbrellaTrigger, 3},
        {Item_HorizontalAndVertical, 15, 3, StartPanelOpens, OnUseSmallBombTrigger, 4},
        {Item_BigBomb, 18, 3, StartPanelOpens, OnUseBigBombTrigger, 5},
        {Item_Umbrella, 21, 3, StartPanelOpens, OnUsePowerUmbrellaItemTrigger, 6},
        {CrossClear, 27, 3, BeforeLesson, OnClickCrossClearTrigger, TUTORIAL_CLICK_CROSS_CLEAR_TRIGGER},
        {FreeMove, 36, 3, BeforeLesson, OnClickFreeMoveTrigger, TUTORIAL_CLICK_FREE_MOVE_TRIGGER},
    });
}();

// Those that come with this level at that moment.
inline auto DebutsAt(int level, BoosterDebut::Moment moment) {
    return std::views::filter(kBoosterDebuts, [=](const BoosterDebut& debut) {
        return debut.level == level && debut.moment == moment;
    });
}

} // namespace Match3Engine
