/*
 * Turns a clear request into hits, with one filter per kind of request. A handler picks the cells
 * that qualify at the moment of the request and passes them to the base class's static methods.
 * The handlers keep no state, so one object can serve several reasons.
 */
#include "match3/destruction/element_destroy_handlers.h"

#include <algorithm>

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

namespace {

using Squares = ElementDestroyHandlerBase::Squares;

// Drops empty references before keep is called, so the filters may dereference their cell. Order
// and duplicates stay as given.
template <class Keep> Squares Only(const Squares& squares, Keep keep) {
    Squares kept;
    for (const Ref<SquareController>& square : squares)
        if (square && keep(*square)) kept.push_back(square);
    return kept;
}

bool HasItem(SquareController& square) { return square.IsSquareNotNull(); }

} // namespace

void Match3DestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float /*delay*/,
                                         int matchColor) {
    // HasItem must come first, as the checks after it dereference the item and the top element.
    const Squares matched = Only(squares, [](SquareController& square) {
        return HasItem(square) && !square.ItemController()->IsSelectedDontDestroy() &&
               square.GetPriorityMaxElement()->IsMatchDestroyable();
    });
    HandleMatchDestroy(matched, reason, matchColor);
}

void Match3BonusCombineDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason,
                                                     float /*delay*/, int matchColor) {
    // Covered pieces stay in, as there is no check for IsMatchDestroyable here: this kind of match
    // may open a cover.
    HandleMatchDestroy(Only(squares, HasItem), reason, matchColor);
}

void ExplosionDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                            int /*matchColor*/) {
    AddExplosionToDestroyList(squares, delay, reason, Lights::Some);
}

void UmbrellaDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                           int /*matchColor*/) {
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_UmbrellaClearItem);
    // The umbrella itself is among the cells, too.
    const Squares taken = Only(squares, [](SquareController& square) {
        return HasItem(square) && square.ItemController()->IsNormalItem() &&
               square.GetPriorityMaxElement()->IsExplosionDestroyable();
    });
    // Without this, front() below would be called on an empty list.
    if (taken.empty()) return;
    AddToDestroyList(taken, delay, reason);

    // The first piece's colour stands for all of them.
    const int color = taken.front()->GetItemColor();
    // ValidateMatchRangeClearColor comes last, since it can change the piece:
    // RemovePenContainerColor calls it for that effect alone.
    const Squares hit = Only(OpenNeighbors(taken), [color](SquareController& square) {
        const Ref<ElementController> top = square.GetPriorityMaxElement();
        return top && top->IsUmbrellaRangeClearEnabled() && top->ValidateMatchRangeClearColor(color);
    });
    AddToDestroyList(hit, delay, DestroyReason::UmbrellaRangeClear);
}

void MonkeyDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                         int /*matchColor*/) {
    // Bombs under a cover are not set off. The explosion below gets the unfiltered cells, so it
    // also reaches those without a piece.
    for (const Ref<SquareController>& square : Only(squares, HasItem)) {
        const Ref<ElementItemController> item = square->ItemController();
        if (item->IsBomb() && square->IsItemMaxElement()) item->UseFunction(DestroyReason::AutoInExplosion);
    }
    AddExplosionToDestroyList(squares, delay, reason, Lights::None);
}

void CollectDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                          int /*matchColor*/) {
    AddToDestroyList(Only(squares, HasItem), delay, reason);
}

void NormalDestroyHandler::HandleDestroy(const Squares& squares, DestroyReason reason, float delay,
                                         int /*matchColor*/) {
    AddToDestroyList(squares, delay, reason);
}

} // namespace Match3Engine
