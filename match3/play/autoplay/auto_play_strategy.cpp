/*
 * Picks the bot's next move from the lists that AutoPlayUtil finds on the board as it stands. One
 * strategy goes through the kinds of move in a fixed order and stops at the first hit, without a
 * look at scores. The other pools all five lists and takes the highest score, which is worked out
 * only in auto mode.
 */
#include "match3/play/autoplay/auto_play_strategy.h"

#include <algorithm>

#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/autoplay/auto_play_util.h"

namespace Match3Engine {
namespace {

using Combines = AutoPlayUtil::Combines;
using Found = std::optional<AutoPlayCombine>;

template <class Test> Found First(const Combines& combines, Test&& test) {
    const auto found = std::find_if(combines.begin(), combines.end(), test);
    return found == combines.end() ? Found() : *found;
}
Found First(const Combines& combines) { return combines.empty() ? Found() : combines.front(); }

} // namespace

Found AutoPlayDefaultStrategy::GetNextAutoPlayCombine() {
    const Combines umbrellas = AutoPlayUtil::GetUmbrellasCombines();
    const auto isPair = [](const AutoPlayCombine& combine) {
        return combine.nextSwitchedItem->IsUmbrella() && combine.nextSwitchingItem->IsUmbrella();
    };
    // An umbrella beside a normal piece is in the same list but has to wait until the very end.
    if (Found pair = First(umbrellas, isPair)) return pair;
    if (Found bombs = First(AutoPlayUtil::GetPossibleTwoBombCombines())) return bombs;

    const Combines bonuses = AutoPlayUtil::GetPossibleBonusCombines();
    // Each kind is sought in the whole list before the next, so a big bomb found last still beats
    // a small bomb found first.
    for (const ElementSubType best : {ElementSubType::Item_BigBomb, ElementSubType::Item_HorizontalStriped,
                                      ElementSubType::Item_VerticalStriped, ElementSubType::Item_SmallBomb}) {
        const auto makesIt = [&](const AutoPlayCombine& combine) { return combine.bonusType == best; };
        if (Found bonus = First(bonuses, makesIt)) return bonus;
    }
    if (Found match = First(AutoPlayUtil::GetPossibleMatch3Combines())) return match;
    if (Found bomb = First(AutoPlayUtil::GetPossibleOneBombCombines())) return bomb;
    return First(umbrellas);
}

Found AutoPlaySmartStrategy::GetNextAutoPlayCombine() {
    Combines all;
    for (const auto find : {AutoPlayUtil::GetUmbrellasCombines, AutoPlayUtil::GetPossibleTwoBombCombines,
                            AutoPlayUtil::GetPossibleBonusCombines, AutoPlayUtil::GetPossibleMatch3Combines,
                            AutoPlayUtil::GetPossibleOneBombCombines}) {
        std::ranges::move(find(), std::back_inserter(all));
    }
    // Stable, so of equal scores the one found last is taken: 3, 5, 5 leaves the second 5 at the
    // back.
    std::stable_sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.score < b.score; });
    for (const AutoPlayCombine& combine : all) {
        Tovin::Log::i("All possible combine: {0} score: {1}", Engine::EnumName(combine.combineResult),
                      combine.score);
    }
    // Sent after all five searches, since these are what score the moves; the test panel redraws
    // on it.
    Tovin::EventSystem::S->Send(Match3EventID::OnRefreshAutoPlayScore);
    // The best move is at the back. Without moves the range is empty, and First returns nothing
    // instead of reading before the beginning.
    return First(Combines(all.end() - (all.empty() ? 0 : 1), all.end()));
}

} // namespace Match3Engine
