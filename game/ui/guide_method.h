#pragma once

namespace Corvanta::Game {

// How MyGuidePanel points at its target.
enum class GuideMethod {
    Method1,   // a hand taps it
    Method2,   // a hand moves from one place to another
    Method3,   // an arrow hops over it
    NoBlack,   // not at all, and the mask stays as it is
    NoMessage, // as Method1, until someone has words for it
};

} // namespace Corvanta::Game
