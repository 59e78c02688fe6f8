#pragma once

#include <functional>
#include <stop_token>

namespace Engine {

// Not used by the game yet.
// Threads for what needs one of its own, for as long as a connection lasts. They end before the program does,
// as the libraries that they use are gone after that: what is about to finish gets a quarter of a second, and
// is then asked to stop. For the main thread.
class NetThreads {
public:
    // The work has to return within moments once it is asked to stop, also when the network is dead.
    static void Start(std::function<void(const std::stop_token&)> work);
};

} // namespace Engine
