#pragma once

#include <vector>

#include "match3/board/match3_event_id.h"
#include "match3/types.h"

// What long effects take from the board and from its pieces. Kept as variables of the effect's routine, these
// give everything back, once, however the routine ends.

namespace Match3Engine {

class ElementItemController;
class GlobalStateMgr;
class Match3EngineMgr;

// Nothing falls, and the player can't act.
class BoardHold {
public:
    // The events that tell of the beginning and the end.
    BoardHold(Match3EventID start, Match3EventID end);
    ~BoardHold();
    BoardHold(const BoardHold&) = delete;
    BoardHold& operator=(const BoardHold&) = delete;

private:
    Match3EventID m_End;
    Ref<Match3EngineMgr> m_Level;
};

// Only the player can't act.
class InputHold {
public:
    InputHold();
    ~InputHold();
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;

private:
    Ref<GlobalStateMgr> m_State; // gone with its level
};

// Pieces stay where they are, and nothing can destroy them.
class ItemHold {
public:
    ItemHold() = default;
    explicit ItemHold(const Ref<ElementItemController>& item) { Add(item); }
    ~ItemHold();
    ItemHold(const ItemHold&) = delete;
    ItemHold& operator=(const ItemHold&) = delete;

    void Add(const Ref<ElementItemController>& item);
    // They can be destroyed again, but still don't move.
    void Expose();

private:
    std::vector<Ref<ElementItemController>> m_Items;
    bool m_IsExposed = false;
};

} // namespace Match3Engine
