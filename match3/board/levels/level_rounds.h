#pragma once

namespace Match3Engine {

// After the last drawn level the boards come again, for ever: all but those on which players learn, each
// round in another order, which is the same for every player. Easy and hard ones keep their places. The
// levels sheet has a row for each drawn level and tells how hard it is.

// The drawn level whose board is played in the given one: until the last, that level itself.
int DrawnLevel(int level);

} // namespace Match3Engine
