/*
 * Turns a set of cells into entries for the destroy pipeline, for matches as well as explosions.
 * The public ways in first make the set distinct, decide which cells are hit on top and which of
 * them show lights, and leave the rest to Queue. Queue writes one kind of entry for a hit on the
 * top of a cell and another for a hit on the baseboard alone. HandleMatchDestroy builds on this:
 * the matched cells go first, then the neighbours that react to a match.
 */
#include "match3/destruction/element_destroy_handler_base.h"

#include <algorithm>

#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_utils.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"

namespace Match3Engine {

namespace {

bool Contains(const ElementDestroyHandlerBase::Squares& squares, const Ref<SquareController>& square) {
    return std::ranges::find(squares, square) != squares.end();
}

// Hits on the top of a cell reach the baseboard only through these.
bool LetsHitsThrough(const ElementController& top) {
    return top.GetElementType() == ElementType::Item || top.GetElementType() == ElementType::BaseBoard;
}

// Whether a hit that spares the top of the cell still reaches its baseboard.
bool IsBaseboardOpen(SquareController& square) {
    if (!square.GetElement(ElementType::BaseBoard)) return false;
    const Ref<ElementItemController>& item = square.ItemController();
    // An item shields the baseboard unless it is the top element and explosions can't destroy it.
    return !item || (square.IsItemMaxElement() && !item->IsExplosionDestroyable());
}

} // namespace

ElementDestroyHandlerBase::Squares ElementDestroyHandlerBase::Distinct(const Squares& squares) {
    Squares distinct;
    distinct.reserve(squares.size());
    // Drops empty references and repeats but keeps the order: A, none, B, A becomes A, B.
    for (const Ref<SquareController>& square : squares)
        if (square && !Contains(distinct, square)) distinct.push_back(square);
    return distinct;
}

void ElementDestroyHandlerBase::AddToDestroyList(const Squares& squares, float delay, DestroyReason reason) {
    const Squares distinct = Distinct(squares);
    // A piece on a baseboard counts as two when lights are drawn.
    Squares shining;
    for (const Ref<SquareController>& square : distinct) {
        const Ref<ElementController> top = square->GetPriorityMaxElement();
        // Such a cell only gets no light; it is still queued below.
        if (!top || !square->ItemController()) continue;
        shining.push_back(square);
        // The cell is entered twice on purpose, so this list must not go through Distinct.
        if (LetsHitsThrough(*top) && square->GetElement(ElementType::BaseBoard)) shining.push_back(square);
    }
    // The same list serves as cells and as hits: a match hits all its cells on top.
    Queue(distinct, distinct, delay, reason, Match3Utils::GetNeedSpawnItemLightEffectPosition(shining));
}

void ElementDestroyHandlerBase::AddExplosionToDestroyList(const Squares& squares, float delay,
                                                          DestroyReason reason, Lights lights) {
    const Squares distinct = Distinct(squares);
    Squares hit;
    for (const Ref<SquareController>& square : distinct) {
        const Ref<ElementController> top = square->GetPriorityMaxElement();
        // Cells that fail this are spared on top but still handed to Queue among the squares,
        // where their baseboard may be hit.
        if (top && (top->IsExplosionDestroyable() || ElementDestroyPipelineMgr::GetCoveredSpentItem(*square)))
            hit.push_back(square);
    }
    Match3Utils::Coords lightCoords;
    // Reckoned from all the cells, though Queue gives a light only to those that are hit.
    if (lights == Lights::Some) lightCoords = Match3Utils::GetNeedSpawnItemLightEffectPosition(distinct);
    Queue(distinct, std::move(hit), delay, reason, lightCoords);
}

void ElementDestroyHandlerBase::Queue(const Squares& squares, Squares hit, float delay, DestroyReason reason,
                                      const Match3Utils::Coords& lightCoords) {
    ElementDestroyPipelineMgr& pipeline = *Match3EngineMgr::S->ElementDestroyPipelineMgr();
    // Works on this method's own copy of the hits, and before both loops, since both read it. A
    // cell that drops out here can still be hit on its baseboard.
    ElementDestroyPipelineMgr::RemoveLinkSquare(hit);
    for (const Ref<SquareController>& square : squares) {
        // Entries of this kind carry true as their last value and no light; those for hits on top
        // carry false there. Testing against hit keeps a cell from getting both.
        if (!Contains(hit, square) && IsBaseboardOpen(*square))
            pipeline.AddToDestroyList({square, delay, reason, false, true});
    }
    for (const Ref<SquareController>& square : hit) {
        const bool shines = std::ranges::find(lightCoords, square->GetCoord()) != lightCoords.end();
        pipeline.AddToDestroyList({square, delay, reason, shines, false});
    }
}

ElementDestroyHandlerBase::Squares ElementDestroyHandlerBase::OpenNeighbors(const Squares& squares) {
    Squares neighbors;
    for (const Ref<SquareController>& square : squares) {
        // A cell that can't be both entered and left passes nothing on to its neighbours.
        if (!square->CanGoInto() || !square->CanGoOut()) continue;
        const Squares around = SquareUtil::GetAllNeighborSquares(square);
        neighbors.insert(neighbors.end(), around.begin(), around.end());
    }
    // Neighbouring cells share neighbours and are neighbours of each other, so repeats are removed
    // here, but cells of the given set may remain in the answer.
    return Distinct(neighbors);
}

void ElementDestroyHandlerBase::HandleMatchDestroy(const Squares& matched, DestroyReason reason,
                                                   int matchColor) {
    if (matched.empty()) return;
    AddToDestroyList(matched, 0, reason);

    Squares neighbors = OpenNeighbors(matched);
    // Removes the matched cells, which are queued already and would otherwise be hit twice, and
    // the neighbours whose top doesn't react to a match or not to this colour. The test for an
    // empty top must stand before the calls on it.
    std::erase_if(neighbors, [&](const Ref<SquareController>& square) {
        const Ref<ElementController> top = square->GetPriorityMaxElement();
        return Contains(matched, square) || !top || !top->IsMatchRangeClearEnabled() ||
               !top->ValidateMatchRangeClearColor(matchColor);
    });
    // Queued apart from the match, so that these cells carry their own reason rather than the
    // caller's.
    AddToDestroyList(neighbors, 0, DestroyReason::MatchRangeClear);
}

} // namespace Match3Engine
