#pragma once

#include <vector>

#include "match3/board/match3_utils.h"
#include "match3/destruction/destroy_reason.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// Decides for one or more reasons which of the given cells are really hit, and which ones around them.
//
// One request takes at most one layer off whatever lies in a cell, however often the cell is given.
class ElementDestroyHandlerBase {
public:
    using Squares = std::vector<Ref<SquareController>>;

    virtual ~ElementDestroyHandlerBase() = default;
    // The colour is that of the match that clears the cells, -1 where there is none.
    virtual void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) = 0;

protected:
    // Hits the cells, whatever lies on top.
    static void AddToDestroyList(const Squares& squares, float delay, DestroyReason reason);
    // Hits only what explosions can destroy, and the baseboards where nothing else shields them.
    enum class Lights { None, Some };
    static void AddExplosionToDestroyList(const Squares& squares, float delay, DestroyReason reason,
                                          Lights lights);
    // Hits the cells of a match, and what a match of that colour hits around it.
    static void HandleMatchDestroy(const Squares& matched, DestroyReason reason, int matchColor);

    // Next to those of the cells that pieces can move through. Each once, and the cells themselves where they
    // touch.
    static Squares OpenNeighbors(const Squares& squares);

private:
    // Once each, without empty ones.
    static Squares Distinct(const Squares& squares);
    static void Queue(const Squares& squares, Squares hit, float delay, DestroyReason reason,
                      const Match3Utils::Coords& lightCoords);
};

} // namespace Match3Engine
