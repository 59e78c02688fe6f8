#pragma once

#include <cstddef>

namespace Engine {

// Base of what comes and goes all the time in play: the memory of one that is gone serves the next one of its
// size, so that after a while nothing is allocated any more. For the main thread.
class Recycled {
public:
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);
};

} // namespace Engine
