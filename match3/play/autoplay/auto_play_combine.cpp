/*
 * Rates one candidate move of the auto-play bot by the cells it would change. GetScore asks
 * GetImpactedSquareList once for those cells, then hands the list to filters that pick the ones
 * counting for a given reason, such as blocks, targets or cells under a drink. Weigh turns a pick
 * into number of cells times configured weight and notes that weight in the cells' AutoTestScore.
 * A new bomb and a drink's way to its exit add amounts that are not tied to cells. Board, targets
 * and weights are read live through Match3EngineMgr and Level(), so a level has to be running.
 */
#include "match3/play/autoplay/auto_play_combine.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

using Tovin::Log;
using Tovin::Vector2Int;
using Square = Engine::Ref<SquareController>;
using Squares = AutoPlayCombine::Squares;

namespace {

Engine::Ref<Match3TargetMgr> Targets() { return Match3EngineMgr::S->Match3TargetMgr(); }
const AutoPlayScoreConfig& Weights() { return Match3EngineMgr::S->AutoPlayMgr()->ScoreConfig(); }
const std::vector<Square>& AllSquares() { return Level()->CurFieldBoard()->SquareArray(); }

// --- lists of cells ---

bool Contains(const Squares& list, const Square& square) {
    return std::find(list.begin(), list.end(), square) != list.end();
}

// Searching the growing list before each append also drops duplicates within the second list, and
// keeps the order of first appearance.
void Join(Squares& list, const Squares& more) {
    for (const Square& square : more)
        if (!Contains(list, square)) list.push_back(square);
}

template <class Test> Squares Where(const Squares& list, Test&& test) {
    Squares found;
    std::copy_if(list.begin(), list.end(), std::back_inserter(found), test);
    return found;
}

// Both row limits are inclusive, and a first row beyond the last gives an empty list. Rows count
// downwards, so callers pass a row plus one for what lies under a cell.
Squares InColumn(const Squares& list, int col, int firstRow, int lastRow = std::numeric_limits<int>::max()) {
    return Where(list, [&](const Square& square) {
        return square->Col() == col && square->Row() >= firstRow && square->Row() <= lastRow;
    });
}

// Of a piece that covers several cells one is left.
void RemoveLinkedSquares(Squares& list) {
    for (size_t i = 0; i < list.size(); ++i) {
        // A copy, because the erasing below shifts the vector's elements and a reference into it
        // would then name another cell.
        const Square square = list[i];
        for (const Square& linked : square->GetLinkedSquareList()) {
            if (linked == square || std::erase(list, linked) == 0) continue;
            Log::i("Remove linked square in impacted square list");
        }
        // Erasing may have removed entries before this one, so its position is looked up anew.
        // With [A, B, C] and i = 1, B linked to A leaves [B, C]; i becomes 0 and the loop goes on
        // to C, which the old index would have skipped.
        i = static_cast<size_t>(std::find(list.begin(), list.end(), square) - list.begin());
    }
}

// --- what counts ---

Engine::Ref<ElementController> Top(const Square& square) { return square->GetPriorityMaxElement(); }

bool IsUnfinishedTarget(const ElementController& element) {
    return Targets()->IsTargetUnFinished(element.GetElementSubType(), element.GetSubId());
}
// The dictionary's key is a pair that starts with the subtype, so an unfinished drink target of
// any sub id is enough.
bool AreDrinksWanted() {
    const auto& targets = Targets()->GetHandlerDic();
    return std::any_of(targets.begin(), targets.end(), [](const auto& target) {
        return target.first.first == ElementSubType::Item_Drinks && !target.second->IsTargetFinished();
    });
}
// The machine counts on behalf of the drinks: what is asked is whether the drink target with sub
// id 1 is open, not whether the machine itself is a target.
bool IsWantedVendingMachine(const ElementController& element) {
    return element.GetElementSubType() == ElementSubType::Item_VendingMachine &&
           Targets()->IsTargetUnFinished(ElementSubType::Item_Drinks, 1);
}

// The first one in a column that lets pieces into another.
Square TeleportEntryIn(int col) {
    for (const Square& square : SquareUtil::GetColumnSquare(col))
        if (square->IsTeleportEnterPoint() && square->GetLinkedTeleportSquare()) return square;
    // An empty reference tells callers that the column has no linked entry, and they then treat it
    // as one unbroken column.
    return {};
}
Square DrinkExitIn(int col) {
    for (const Square& square : SquareUtil::GetColumnSquare(col))
        if (square->IsDrinkExitPoint()) return square;
    return {};
}

// Whether a target lies in the ring of cells at that distance.
bool HasTargetAround(const Square& square, int distance) {
    const bool doTilesCount = Targets()->HasBaseBoardAsTarget();
    for (int x = -distance; x <= distance; ++x) {
        for (int y = -distance; y <= distance; ++y) {
            // The larger of the two offsets is the ring number, so distance 1 visits 8 cells and
            // distance 2 visits 16. At distance 2 the offset (1, 2) is kept and (1, 1) is skipped
            // as part of the inner ring.
            if (std::max(std::abs(x), std::abs(y)) != distance) continue;
            const Square other = Level()->CurFieldBoard()->GetSquare(square->GetCoord() + Vector2Int{x, y});
            if (!other) continue;
            const auto top = Top(other);
            if (top && AutoPlayCombine::IsTargetOrAssistObj(top->GetElementSubType(), top->GetSubId()))
                return true;
            // When tiles are a goal, a cell that still has a BaseBoard element counts whatever
            // lies on top of it.
            if (doTilesCount && other->GetElement(ElementType::BaseBoard)) return true;
        }
    }
    return false;
}

// Moves the cells with a target at that distance from the list into the result. Walking from the
// back means an erase shifts only cells already visited; the result therefore comes out in reverse
// order.
Squares TakeThoseNearTargets(Squares& list, int distance) {
    Squares near;
    for (size_t i = list.size(); i-- > 0;) {
        if (!HasTargetAround(list[i], distance)) continue;
        near.push_back(list[i]);
        list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return near;
}

// The cells' share of the score. Each of them remembers why it counted.
float Weigh(const Squares& squares, float weight, float AutoTestScore::*reason) {
    // Sets the field rather than adding to it. A cell listed twice thus counts twice in the
    // returned sum but notes the weight once: three entries at weight 2 give 6, and each cell
    // shows 2.
    for (const Square& square : squares) square->GetAutoTestScore().*reason = weight;
    return static_cast<float>(squares.size()) * weight;
}

std::string CoordOf(const AutoPlayCombine::Item& item) {
    if (!item) return "";
    const Vector2Int coord = item->GetCoord();
    return Tovin::Format("({0}, {1})", coord.x, coord.y);
}

} // namespace

// --- the cells that a move changes ---

Squares AutoPlayCombine::GetMatchRangeClearSquareList(const Squares& matched) const {
    // Neighbours shared by several matched cells are joined once, so a blocker between two of them
    // is not counted double. Matched cells that border each other are filtered out again below.
    Squares around;
    for (const Square& square : matched) Join(around, SquareUtil::GetAllNeighborSquares(square));
    return Where(around, [&](const Square& square) {
        const auto top = Top(square);
        return !Contains(matched, square) && top && top->IsMatchRangeClearEnabled() &&
               top->CanMatchRangeClearColor(matchColor);
    });
}

Squares AutoPlayCombine::GetImpactedSquareList() const {
    Squares impacted;
    if (combineResult == CombineResult::TriggerExplosion) {
        // The blast is centred on the moving piece's present cell for origin explosion types, and
        // on the cell of the piece it swaps with for the others.
        const Item& center =
            ExplosionPipelineMgr::IsOriginExplosionType(explosionType) ? nextSwitchingItem : nextSwitchedItem;
        Join(impacted, ExplosionPipelineMgr::GetAllSquareInExplosionRange(explosionType, center->GetCoord())
                           .GetAllSquareController());
    } else {
        if (combineResult == CombineResult::UmbrellaClear) {
            // Here the whole board is searched by colour, leaving out pieces that are falling,
            // being destroyed, inactive or not selectable by an umbrella.
            impacted = Where(AllSquares(), [&](const Square& square) {
                const auto& item = square->ItemController();
                return square->IsSquareEnabled() && item && item->GetColor() == matchColor &&
                       !item->IsFalling() && !item->IsDestroying() && item->IsActive() &&
                       item->CanBeSelectedByUmbrella();
            });
        } else {
            // As they stand once the moving piece has arrived.
            for (const Item& item : combineItems)
                if (item != nextSwitchingItem) impacted.push_back(item->GetSquareController());
            // The moving piece was left out above because its old cell is not part of the match;
            // the cell it arrives in takes its place. A piece going from (2, 3) to (3, 3) to join
            // (3, 4) and (3, 5) yields (3, 4), (3, 5), (3, 3).
            impacted.push_back(nextSwitchedItemSquare);
        }
        // Only cells with an item on top pass the hit on to their neighbours. A cell covered by
        // another element type stays in the impacted list but does not spread.
        const Squares matched = Where(impacted, [](const Square& square) {
            return Top(square) && Top(square)->GetElementType() == ElementType::Item;
        });
        Join(impacted, GetMatchRangeClearSquareList(matched));
    }
    // Has to come before RemoveLinkedSquares, which dereferences the entries it visits.
    std::erase_if(impacted, [](const Square& square) { return !square || square->GetElementList().empty(); });
    RemoveLinkedSquares(impacted);
    return impacted;
}

// --- the score ---

float AutoPlayCombine::GetScore() const {
    Log::i(
        "*****************Start calculate score: {0} Switching item coord: {1}Switched item coord:{2} color: "
        "{3}",
        Engine::EnumName(combineResult), CoordOf(nextSwitchingItem), CoordOf(nextSwitchedItem), matchColor);
    // Computed once and shared by the counts below. The reasons overlap on purpose of the sum: a
    // normal piece that is also an unfinished target adds both the umbrella and the target weight.
    const Squares impacted = GetImpactedSquareList();
    float total = 0;
    const auto add = [&](const char* label, float score) {
        Log::i("{0}{1}", label, score);
        total += score;
    };
    // Joins the two effects of a reason: Weigh marks the cells through the member pointer, and add
    // logs the share and puts it into the total.
    const auto count = [&](const char* label, const Squares& squares, AutoPlayScoreType type,
                           float AutoTestScore::*reason) {
        add(label, Weigh(squares, Weights().GetScoreValue(type), reason));
    };

    using enum AutoPlayScoreType;
    count("-------Umbrella score: ", GetUmbrellaPowSquareList(impacted), GatherUmbrellaPower,
          &AutoTestScore::umbrellaPowerScore);
    count("-------Block score: ", GetImpactedBlockSquareList(impacted), ImpactBlockObj,
          &AutoTestScore::impactBlockScore);
    count("-------Target score: ", GetImpactedTargetCount(impacted), ImpactTargetObj,
          &AutoTestScore::impactTargetScore);
    count("-------Assist score: ", GetImpactedAssistObjCount(impacted), ImpactAssistObj,
          &AutoTestScore::impactAssisObjScore);
    // No other result adds a bomb score, so bonusType matters for this one alone.
    if (combineResult == CombineResult::MatchClearAndBonus)
        add("-------CreateBomb score: ", GetCombineBombScore(bonusType));
    if (AreDrinksWanted()) {
        count("-------UnderDrink score: ", GetUnderDrinksObjCount(impacted), ImpactObjUnderDrinks,
              &AutoTestScore::impactObjUnderDrinksScore);
        if (const float score = GetDrinkToExitScore(); score != 0)
            add("-------Drinks to exit distance score: ", score);
    }
    count("-------Under preset(fallway) score: ", GetUnderPresetWithTargetObjCount(impacted),
          ImpactObjUnderFallwayPreset, &AutoTestScore::impactObjUnderPreseScore);
    // The list goes in by value, so the range passes can take cells out of their own copy.
    add("-------In target or assist range score: ", GetInRangeScore(impacted));
    Log::i("*****************End calculate score: {0} total score: {1}", Engine::EnumName(combineResult),
           total);
    return total;
}

// Rewards bringing a drink nearer to an exit. The pieces trade places, so each one's gain is the
// distance from its present cell minus that from the other's. Going from 5 to 4 gives 1 times the
// weight, while moving away gives 0 rather than a penalty. If both pieces are drinks, the gain of
// the switched one is used.
float AutoPlayCombine::GetDrinkToExitScore() const {
    const auto isDrink = [](const Item& item) {
        return item && item->GetElementSubType() == ElementSubType::Item_Drinks;
    };
    if (!isDrink(nextSwitchedItem) && !isDrink(nextSwitchingItem)) return 0;
    const float toSwitched = GetToExitMinDistance(nextSwitchedItemSquare->GetCoord());
    const float toSwitching = GetToExitMinDistance(nextSwitchingItem->GetCoord());
    const float gain = isDrink(nextSwitchedItem) ? toSwitched - toSwitching : toSwitching - toSwitched;
    return std::max(gain, 0.0f) * Weights().GetScoreValue(AutoPlayScoreType::ToExitDistanceScore);
}

float AutoPlayCombine::GetInRangeScore(Squares impacted) {
    const ImpactItemInTargetRangeSocreConfig& config = Weights().impactItemInTargetRangeScoreConfig;
    // The limit itself still belongs to the smaller side: with a limit of 10, ten open targets use
    // the SmallerThan scores and eleven the BiggerThan ones.
    const bool areMany = GetCurTargetCount() > config.targetCountLimit;
    const float near =
        areMany ? config.range8BiggerThanCountLimitScore : config.range8SmallerThanCountLimitScore;
    const float far =
        areMany ? config.range16BiggerThanCountLimitScore : config.range16SmallerThanCountLimitScore;
    // A statement of its own because it removes the near cells from the list, and the operands of
    // + have no fixed order in C++. The second pass must see the shortened list, or a cell with
    // targets in both rings would be paid twice.
    const float nearScore = Weigh(GetInRange8Count(impacted), near, &AutoTestScore::inRange8Score);
    return nearScore + Weigh(GetInRange16Count(impacted), far, &AutoTestScore::inRange16Score);
}

// Looks at the top element alone, so a normal piece under a cover does not count.
Squares AutoPlayCombine::GetUmbrellaPowSquareList(const Squares& impacted) {
    return Where(impacted, [](const Square& square) {
        return Top(square) && Top(square)->GetElementSubType() == ElementSubType::Item_Normal;
    });
}

Squares AutoPlayCombine::GetImpactedBlockSquareList(const Squares& impacted) {
    return Where(impacted, [](const Square& square) { return IsBlockElement(Top(square)); });
}

Squares AutoPlayCombine::GetImpactedTargetCount(const Squares& impacted) {
    return Where(impacted, [](const Square& square) {
        const auto top = Top(square);
        if (!top) return false;
        if (IsUnfinishedTarget(*top) && top->GetElementSubType() != ElementSubType::Item_Drinks) return true;
        if (IsWantedVendingMachine(*top)) return true;
        // Under an item or a Parasitism element the whole stack of the cell is searched for
        // targets. Any other top ends the search here, so a target beneath it adds nothing.
        if (top->GetElementType() != ElementType::Item && top->GetElementType() != ElementType::Parasitism)
            return false;
        const auto& elements = square->GetElementList();
        return std::any_of(elements.begin(), elements.end(), [](const auto& element) {
            return IsUnfinishedTarget(*element) || IsWantedVendingMachine(*element);
        });
    });
}

Squares AutoPlayCombine::GetImpactedAssistObjCount(const Squares& impacted) {
    return Where(impacted, [](const Square& square) {
        const auto top = Top(square);
        if (!top) return false;
        if (IsAssistElement(top->GetElementSubType())) return true;
        // A bomb or umbrella held under a Parasitism element counts as help too, although it is
        // not the top element.
        const auto& item = square->ItemController();
        return top->GetElementType() == ElementType::Parasitism && item &&
               (item->IsUmbrella() || item->IsBomb());
    });
}

Squares AutoPlayCombine::GetUnderDrinksObjCount(const Squares& impacted) const {
    Squares under;
    // Appends without looking for duplicates, so a cell that lies under two drinks is in the
    // result twice and scores twice.
    const auto append = [&](const Squares& more) { under.insert(under.end(), more.begin(), more.end()); };
    const Square& switched = nextSwitchedItemSquare;
    const Square& switching = nextSwitchingItem->GetSquareController();
    for (const Square& square : AllSquares()) {
        const auto& item = square->ItemController();
        if (!item || item->GetElementSubType() != ElementSubType::Item_Drinks) continue;
        // Where it will be after the swap.
        const int col = square == switched    ? switching->Col()
                        : square == switching ? switched->Col()
                                              : square->Col();
        const Square exit = DrinkExitIn(col);
        if (!exit) {
            Log::e("Drink exit square not found");
            continue;
        }
        const int firstRow = square->Row() + 1;
        if (const Square entry = TeleportEntryIn(col)) {
            const Square landing = entry->GetLinkedTeleportSquare();
            // Follows the drink through the teleport in two stretches. With the drink in row 2,
            // the entry in row 5, the landing in row 6 and the exit in row 8, these are rows 3 to
            // 5 of its own column and rows 6 to 8 of the landing's.
            append(InColumn(impacted, col, firstRow, std::min(exit->Row(), entry->Row())));
            append(InColumn(impacted, landing->Col(), landing->Row(), exit->Row()));
        } else {
            append(InColumn(impacted, col, firstRow));
        }
    }
    return under;
}

// Picks cells below the points where a target can drop in, since clearing them makes room for it.
// The presets come from InitFallwaySquareList, so before AutoPlayMgr::Begin has run the result is
// empty. Join keeps a cell under several presets from counting more than once.
Squares AutoPlayCombine::GetUnderPresetWithTargetObjCount(const Squares& impacted) {
    Squares under;
    for (const auto& preset : Match3EngineMgr::S->AutoPlayMgr()->SquareThatHaveTargetObjInFallwayList()) {
        // A preset whose element may not spawn at present would bring nothing down, so its column
        // is passed over.
        if (!Level()->CanSpawnElementUnderTheCountLimit(preset.subType, preset.subId)) continue;
        const int col = preset.square.x, firstRow = preset.square.y + 1;
        if (const Square entry = TeleportEntryIn(col)) {
            const Square landing = entry->GetLinkedTeleportSquare();
            // The entry and landing cells themselves are left out. A preset in row 0 with an entry
            // in row 4 and a landing in row 6 covers rows 1 to 3 here and rows from 7 on in the
            // landing's column.
            Join(under, InColumn(impacted, col, firstRow, entry->Row() - 1));
            Join(under, InColumn(impacted, landing->Col(), landing->Row() + 1));
        } else {
            Join(under, InColumn(impacted, col, firstRow));
        }
    }
    return under;
}

// The reference lets the cells taken here disappear from the caller's list, which GetInRangeScore
// relies on. The 16-cell variant takes a copy and leaves the caller's list as it was.
Squares AutoPlayCombine::GetInRange8Count(Squares& impacted) { return TakeThoseNearTargets(impacted, 1); }
Squares AutoPlayCombine::GetInRange16Count(Squares impacted) { return TakeThoseNearTargets(impacted, 2); }

float AutoPlayCombine::GetCombineBombScore(ElementSubType bonus) {
    using enum AutoPlayScoreType;
    // The limit is inclusive: with a limit of 5, a move count of 5 still earns the early weights
    // and 6 the later ones.
    const bool isEarly = Match3EngineMgr::S->Match3InputMgr()->CurMoveCount() <=
                         Weights().createBonusToGetMoreScoreMoveCountLimit;
    const auto weight = [&](AutoPlayScoreType early, AutoPlayScoreType later) {
        return Weights().GetScoreValue(isEarly ? early : later);
    };
    switch (bonus) {
        case ElementSubType::Item_BigBomb:
            return weight(CreateBigBombWithBigScore, CreateBigBomb);
        case ElementSubType::Item_HorizontalStriped:
        case ElementSubType::Item_VerticalStriped:
            return weight(CreateHorizonVerticalBombWithBigScore, CreateHorizonVerticalBomb);
        case ElementSubType::Item_SmallBomb:
            return weight(CreateSmallBombWithBigScore, CreateSmallBomb);
        // Covers bonus pieces without a weight of their own.
        default:
            return 0;
    }
}

// Straight-line distance to the nearest exit, so an offset of (3, 4) gives 5. Without an exit it
// returns the largest float; GetDrinkToExitScore then subtracts two equal values and gets 0.
float AutoPlayCombine::GetToExitMinDistance(Vector2Int from) {
    float nearest = std::numeric_limits<float>::max();
    for (const Square& square : AllSquares()) {
        if (!square->IsDrinkExitPoint()) continue;
        const Vector2Int way = square->GetCoord() - from;
        nearest = std::min(nearest, std::hypot(static_cast<float>(way.x), static_cast<float>(way.y)));
    }
    return nearest;
}

int AutoPlayCombine::GetCurTargetCount() {
    int count = 0;
    // Counts elements rather than cells: a cell with two unfinished targets adds 2, as each true
    // adds one.
    for (const Square& square : AllSquares())
        for (const auto& element : square->GetElementList()) count += IsUnfinishedTarget(*element);
    return count;
}

// Decides what HasTargetAround looks for. A metal box is left out even while it is an open target,
// so standing near one earns no range score.
bool AutoPlayCombine::IsTargetOrAssistObj(ElementSubType kind, int subId) {
    return IsAssistElement(kind) ||
           (kind != ElementSubType::Item_MetalBox && Targets()->IsTargetUnFinished(kind, subId));
}

bool AutoPlayCombine::IsAssistElement(ElementSubType kind) {
    return kind == ElementSubType::Item_ExplodeMonkey;
}

// What remains after ruling out normal pieces, umbrellas, explosives and the level's targets. The
// target list is compared by subtype without asking about progress, so an element whose target is
// already finished does not turn into a block. A missing element is not a block either.
bool AutoPlayCombine::IsBlockElement(const Engine::Ref<ElementController>& element) {
    if (!element) return false;
    const ElementSubType kind = element->GetElementSubType();
    if (kind == ElementSubType::Item_Normal || kind == ElementSubType::Item_Umbrella) return false;
    if (ExplosionPipelineMgr::IsExplosionType(kind)) return false;
    const auto& targets = Level()->GetTargetList();
    return std::none_of(targets.begin(), targets.end(),
                        [&](const TargetItemData& target) { return target.elementSubType == kind; });
}

} // namespace Match3Engine
