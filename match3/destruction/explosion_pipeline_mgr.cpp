/*
 * Lets explosions go off one group after another and turns each into timed requests to clear
 * cells. AddExplosion puts groups into a waiting list, of which OnUpdate times the first alone.
 * When its delay is over, the group moves to a list of recent explosions, which blocks repeats for
 * a while, and HandleExplosion plays the effects, collects the cells and passes them ring by ring
 * to ElementDestroyPipelineMgr. Bombs hit there add new explosions here, which is how chains
 * arise. m_IsFirstCurrent and m_StartTime belong to the first waiting group, so nothing may be put
 * before it while it is timed.
 */
#include "match3/destruction/explosion_pipeline_mgr.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>

#include "engine/base/clock.h"
#include "framework/core/events/event_system.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/explosion_config_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

using Squares = ExplosionPipelineMgr::Squares;
using enum ExplosionType;

// In seconds. For this long after an explosion went off, another of the same type at the same
// centre is turned away.
constexpr float kRepeatTime = 0.8f;

// How an explosion sounds, how long after that it reaches its first cells, and whether it shakes the board.
struct Manner {
    Match3AudioEnum sound;
    float soundDelay;
    float startDelay;
    bool shakes;
};

// Null for types outside Small to ClearAll. The result points into a static table, so it stays
// valid.
const Manner* MannerOf(ExplosionType type) {
    using enum Match3AudioEnum;
    using namespace Match3Define;
    static constexpr std::array<Manner, 12> kManners{{
        {Sound_ExplosionSmall, 0.1f, EXPLOSION_DESTROY_START_DELAY_TIME, true},
        {Sound_ExplosionIntermidate, 0, 0, true},
        {Sound_ExplosionBig, 0.3f, EXPLOSION_DESTROY_START_DELAY_TIME, true},
        {Sound_ExplosionSuper, 0, 0, true},
        {Sound_ExplosionLegendary, 0, 0, true},
        {Sound_ExplosionHorizontalVertical, 0.2f, 0, true},
        {Sound_ExplosionHorizontalVertical, 0.2f, 0, true},
        {Sound_ExplosionHorizontalVertical3, 0, 0, false},
        {Sound_ExplosionHorizontalVertical3, 0, 0, false},
        {Sound_ExplosionCross, 0, 0, false},
        {Sound_ExplosionCross3, 0, 0, false},
        {Sound_ExplosionClearAll, 0.8f, EXPLOSION_CLEAR_ALL_START_DELAY_TIME, true},
    }};
    // The table must follow the order of ExplosionType from Small to ClearAll: the type with value
    // 1 is at index 0, the one with value 12 at index 11. A type added between them needs its row
    // in the same place.
    return type >= Small && type <= ClearAll ? &kManners[static_cast<size_t>(type) - 1] : nullptr;
}

const Ref<FieldBoardController>& Board() { return Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard(); }

// Rows or columns: the middle one, then those below and above, or to the right and left.
Squares LinesAround(Squares (*line)(int), int middle, int reach) {
    Squares squares = line(middle);
    for (int by = 1; by <= reach; ++by) {
        for (const int other : {middle + by, middle - by}) {
            const Squares more = line(other);
            squares.insert(squares.end(), more.begin(), more.end());
        }
    }
    return squares;
}

Squares RowsAround(int row, int reach) { return LinesAround(&SquareUtil::GetRowSquare, row, reach); }
Squares ColumnsAround(int column, int reach) {
    return LinesAround(&SquareUtil::GetColumnSquare, column, reach);
}

// Held by an umbrella, or on its way into a new bonus piece.
bool IsReserved(const Ref<ElementItemController>& item) { return item && item->IsSelectedDontDestroy(); }

// Cells without a piece are not blastproof, so that explosions still reach a baseboard there. For
// a reserved piece CanGoOut alone decides, and the bomb check is not made.
bool IsBlastproof(const Ref<SquareController>& square) {
    const Ref<ElementItemController>& item = square->ItemController();
    if (!item) return false;
    if (IsReserved(item)) return square->CanGoOut();
    return item->IsBomb() && item->IgnoreDestroy();
}

// In a straight line: a cell 3 across and 4 down is 5 away.
float DistanceFrom(Vector2Int center, const SquareController& square) {
    const Vector2Int offset = square.GetCoord() - center;
    return std::hypot(static_cast<float>(offset.x), static_cast<float>(offset.y));
}

// Away from the explosion; y points up.
Vec2 GetShakeDir(ExplosionType type, Vector2Int coord, Vector2Int center) {
    // Rows count downwards, hence the swapped order for y. From centre {4, 4}, the cell {5, 3}
    // gives {1, 1}, up and to the right, which is then scaled to length 1.
    const Vec2 away(coord.x - center.x, center.y - coord.y);
    if (type == Vertical) return {away.x < 0 ? -1 : 1, 0};
    if (type == Horizontal) return {0, away.y > 0 ? 1 : -1};
    // The centre itself has no direction, and normalizing a zero vector would divide by zero.
    return away == Vec2(0) ? away : glm::normalize(away);
}

// Pieces next to stripes, and all in the range of bombs.
Squares GetShakeSquare(const ExplosionItem& explosion, const Squares& range) {
    const Vector2Int center = explosion.centerCoord;
    // For single stripes the range is replaced by the two lines beside it, as the stripe's own
    // line is cleared.
    Squares squares = range;
    if (explosion.explosionType == Vertical || explosion.explosionType == Horizontal) {
        const bool isVertical = explosion.explosionType == Vertical;
        squares = isVertical ? ColumnsAround(center.x, 1) : RowsAround(center.y, 1);
        std::erase_if(squares, [=](const Ref<SquareController>& square) {
            return isVertical ? square->Col() == center.x : square->Row() == center.y;
        });
    }
    // Applies to the cells picked here. The neighbours that ShakeSquares adds later do not pass
    // through this filter.
    std::erase_if(squares, [](const Ref<SquareController>& square) { return !square->IsSquareNotNull(); });
    return squares;
}

} // namespace

// --- whose turn it is ---

void ExplosionPipelineMgr::AddExplosion(ExplosionType type, Vector2Int centerCoord, DestroyReason reason,
                                        float delay) {
    // Without this, a bomb hit several times in quick succession would explode as often. The
    // overload for whole groups makes no such check.
    if (IsExplosionAlreadyInList(type, centerCoord)) return;
    Explosions explosions{delay, {}};
    explosions.AddExplosionItem({type, centerCoord, reason});
    AddExplosion(std::move(explosions));
}

void ExplosionPipelineMgr::AddExplosion(Explosions explosions) {
    // A first group that is being timed keeps its place, because OnUpdate compares its delay with
    // the m_StartTime taken for it.
    const auto first = m_ExplosionsList.begin() + (m_IsFirstCurrent ? 1 : 0);
    // The new group moves ahead of those whose delay is longer by at least 1, and smaller
    // differences keep the order of arrival. The search stops at the first group that does not
    // qualify: with 2 and 0.5 waiting, a group with delay 0 goes to the end, although the 2 would
    // have let it pass.
    auto place = m_ExplosionsList.end();
    while (place != first && std::prev(place)->delay - explosions.delay >= 1) --place;
    m_ExplosionsList.insert(place, std::move(explosions));
}

bool ExplosionPipelineMgr::IsExplosionAlreadyInList(ExplosionType type, Vector2Int centerCoord) const {
    const auto contains = [=](const Explosions& group) { return group.Contains(type, centerCoord); };
    // The delay plays no part: an explosion that is still waiting blocks its double just as one
    // that has gone off.
    return std::ranges::any_of(m_ExplosionsList, contains) ||
           std::ranges::any_of(m_CachedExplosionsList, contains, &CachedExplosions::explosions);
}

void ExplosionPipelineMgr::OnUpdate() {
    const double now = Engine::Clock::Time();
    Explosions due;
    // A delay counts from when the group became first, not from when it was added, so the delays
    // of waiting groups add up. One update starts the clock and a later one fires, which means
    // even a delay of 0 needs a second update.
    if (m_IsFirstCurrent) {
        if (now - m_StartTime > m_ExplosionsList.front().delay) {
            // Copied before erase destroys the entry. The group then enters the recent list before
            // it goes off, so there is no gap in which a repeat could slip in.
            due = m_ExplosionsList.front();
            m_ExplosionsList.erase(m_ExplosionsList.begin());
            m_IsFirstCurrent = false;
            m_CachedExplosionsList.push_back({due});
        }
    } else if (!m_ExplosionsList.empty()) {
        m_IsFirstCurrent = true;
        m_StartTime = now;
    }
    // Entries age by frame time, and one added above already ages in this same update.
    std::erase_if(m_CachedExplosionsList, [](CachedExplosions& cached) {
        cached.cachedTime += Engine::Clock::FrameTime();
        return cached.cachedTime >= kRepeatTime;
    });
    // Comes last, when both lists and the flag are settled, because going off may add explosions.
    // With nothing due, the group is empty and nothing happens.
    HandleExplosions(due);
}

// --- going off ---

void ExplosionPipelineMgr::HandleExplosions(const Explosions& explosions) {
    for (const ExplosionItem& explosion : explosions.explosionItemList) HandleExplosion(explosion);
}

void ExplosionPipelineMgr::HandleExplosion(const ExplosionItem& explosion) {
    const ExplosionType type = explosion.explosionType;
    const Ref<SquareController> center = Board()->GetSquare(explosion.centerCoord);
    const Manner* const manner = MannerOf(type);
    // Ends explosions without a centre cell or a manner. The methods called below dereference
    // MannerOf without asking again, so they depend on this check.
    if (!center || !manner) return;

    Match3EffectMgr::S->PlayExplosionEffect(type, center->GetPosition());
    if (manner->soundDelay > 0) Match3AudioMgr::S->PlaySoundWithDelay(manner->sound, manner->soundDelay);
    else Match3AudioMgr::S->PlaySound(manner->sound);

    auto range = GetAllSquareInExplosionRange(type, explosion.centerCoord);
    // Has to happen before the requests below, as the handlers decide for themselves and know
    // nothing of this filter.
    std::erase_if(range.HorizontalSquareList, IsBlastproof);
    std::erase_if(range.VerticalSquareList, IsBlastproof);
    // The two directions are requested separately so that the columns can follow the rows by the
    // effect's interval. Cells where they cross are in both lists and are requested for each.
    DestroyElementWithDelay(explosion, range.HorizontalSquareList, 0);
    DestroyElementWithDelay(explosion, range.VerticalSquareList,
                            Match3EffectMgr::S->GetHorizontalVerticalDestroyIntervalTime(type));
    if (manner->shakes) ShakeSquares(explosion, range.GetAllSquareController());
    // The flag protects a bomb from one explosion. It is lowered after the range has been
    // filtered, so the next explosion, even of the same group, can hit the bomb.
    SetAllBombIngnoreDestroyFalse();
}

// Takes the cells by value, because the list is used up ring by ring.
void ExplosionPipelineMgr::DestroyElementWithDelay(const ExplosionItem& explosion, Squares squares,
                                                   float extraDelay) {
    // Done for the whole list before it is split, as a piece across several cells could otherwise
    // be hit once per ring.
    ElementDestroyPipelineMgr::RemoveLinkSquare(squares);
    ElementDestroyPipelineMgr::RemovePenContainerColor(squares);

    const bool isInstant = IsPlayingInstantly();
    const float speed = explosion.explosionType == ClearAll
                            ? Match3Define::EXPLOSION_SPREAD_SPEED_BY_TWO_UMBRELLA
                            : Match3Define::EXPLOSION_SPREAD_SPEED;
    // At a speed of 10, a cell 5 away with a start delay of 0.1 would be hit after 0.6.
    const float startDelay = MannerOf(explosion.explosionType)->startDelay + extraDelay;
    // A ring is what lies equally far both across and down.
    Squares ring;
    // Each round takes the first cell and everything with the same offset apart from its sign. An
    // offset of 2 across and 1 down brings together up to four cells; 1 across and 2 down is a
    // ring of its own with the same delay. The first cell matches itself, so the list shrinks each
    // round and the loop ends.
    while (!squares.empty()) {
        const auto offsetOf = [&](const Ref<SquareController>& square) {
            const Vector2Int offset = square->GetCoord() - explosion.centerCoord;
            return Vector2Int{std::abs(offset.x), std::abs(offset.y)};
        };
        // Offset and distance are worked out before erase_if, which moves the cells about.
        const Vector2Int offset = offsetOf(squares.front());
        const float distance = DistanceFrom(explosion.centerCoord, *squares.front());
        ring.clear();
        std::erase_if(squares, [&](const Ref<SquareController>& square) {
            if (offsetOf(square) != offset) return false;
            ring.push_back(square);
            return true;
        });
        // In instant play the whole range is requested without delay, but still ring by ring.
        Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(
            ring, explosion.destroyReason, isInstant ? 0 : distance / speed + startDelay);
    }
}

void ExplosionPipelineMgr::ShakeSquares(const ExplosionItem& explosion, const Squares& range) {
    float farthest = 0;
    Squares shaken = GetShakeSquare(explosion, range);
    const auto add = [&shaken](const Ref<SquareController>& square) {
        if (std::ranges::find(shaken, square) == shaken.end()) shaken.push_back(square);
    };
    // Finds how far the blast reaches and adds the cells along its edge. A neighbour can border on
    // several cells of the range, so add checks for duplicates.
    for (const Ref<SquareController>& square : range) {
        farthest = std::max(farthest, DistanceFrom(explosion.centerCoord, *square));
        for (const Ref<SquareController>& neighbor : SquareUtil::GetAllNeighborSquares(square))
            if (std::ranges::find(range, neighbor) == range.end()) add(neighbor);
    }
    // Captures copies, since it runs after this method has returned.
    const auto shake = [explosion, shaken] {
        const ExplosionType type = explosion.explosionType;
        for (const Ref<SquareController>& square : shaken)
            if (square) square->Shake(GetShakeDir(type, square->GetCoord(), explosion.centerCoord));
        Board()->Shake(type);
        Tovin::EventSystem::S->Send(Match3EventID::OnShakeSquares, explosion.centerCoord, shaken);
    };
    // The board shakes once the blast has had time to reach its farthest cell, not at the start.
    const float delay = MannerOf(explosion.explosionType)->startDelay;
    Tovin::CustomExtensions::CallWithDelay(Ref<Component>(Match3EngineMgr::S.Get()), shake,
                                           delay + farthest / Match3Define::EXPLOSION_SPREAD_SPEED);
}

// Goes over the whole board, so bombs far from the explosion lose their protection too.
void ExplosionPipelineMgr::SetAllBombIngnoreDestroyFalse() {
    for (const Ref<SquareController>& square : Board()->SquareArray()) {
        const Ref<ElementItemController>& item = square->ItemController();
        if (item && item->IsBomb()) item->SetIgnoreDestroy(false);
    }
}

// --- shapes ---

ExplosionSquareDataSeparatedByHorizontalAndVertical ExplosionPipelineMgr::GetAllSquareInExplosionRange(
    ExplosionType type, Vector2Int centerCoord) {
    // x is the column and y the row.
    const auto [column, row] = centerCoord;
    switch (type) {
        case Horizontal:
            return {RowsAround(row, 0), {}};
        case Vertical:
            return {{}, ColumnsAround(column, 0)};
        case Horizontal3:
            return {RowsAround(row, 1), {}};
        case Vertical3:
            return {{}, ColumnsAround(column, 1)};
        case Cross:
            return {RowsAround(row, 0), ColumnsAround(column, 0)};
        case Cross3:
            return {RowsAround(row, 1), ColumnsAround(column, 1)};
        case Small:
        case Intermediate:
        case Big:
        case Super:
        case Legendary:
            // Bomb shapes go into the horizontal list as a whole, so no part of them gets the
            // extra delay for columns.
            return {GetSquareInBombExplosionRange(type, centerCoord), {}};
        case ClearAll: {
            // A copy, so that erasing leaves the board's own cells alone. A reserved piece takes
            // its cell out if it is on top; where something covers it, the cell stays and
            // IsBlastproof decides later.
            Squares all = Board()->SquareArray();
            std::erase_if(all, [](const Ref<SquareController>& square) {
                return !square->IsSquareEnabled() ||
                       (square->IsItemMaxElement() && IsReserved(square->ItemController()));
            });
            return {all, {}};
        }
        case None:
        case Single:
            break;
    }
    // Types without a range give two empty lists.
    return {};
}

Squares ExplosionPipelineMgr::GetSquareInBombExplosionRange(ExplosionType type, Vector2Int centerCoord) {
    Squares squares;
    const std::vector<Vector2Int>& offsets = ExplosionConfigMgr::S->GetElementCoordInRange(type);
    // Cells the board does not have are skipped, so a shape may reach past the edge.
    for (const Vector2Int offset : offsets)
        if (Ref<SquareController> square = Board()->GetSquare(centerCoord + offset))
            squares.push_back(square);
    return squares;
}

// --- kinds of pieces ---

ExplosionType ExplosionPipelineMgr::GetExplosionType(ElementSubType subType) {
    // Maps the pieces that explode by themselves. None tells the callers that a piece does not.
    switch (subType) {
        case ElementSubType::Item_HorizontalStriped:
            return Horizontal;
        case ElementSubType::Item_VerticalStriped:
            return Vertical;
        case ElementSubType::Item_SmallBomb:
            return Small;
        case ElementSubType::Item_BigBomb:
            return Big;
        default:
            return None;
    }
}

bool ExplosionPipelineMgr::IsExplosionType(ElementSubType subType) {
    return GetExplosionType(subType) != None;
}

// The same four types that GetExplosionType can give for a single piece, so the two have to be
// changed together.
bool ExplosionPipelineMgr::IsOriginExplosionType(ExplosionType type) {
    return type == Small || type == Big || type == Horizontal || type == Vertical;
}

} // namespace Match3Engine
