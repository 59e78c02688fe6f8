#pragma once

#include <cstddef>

namespace Engine {

// Base of what comes and goes all the time in play: the memory of one that is gone serves the next one of its
// size, so that after a while nothing is allocated any more.
class Recycled {
public:
    static void* operator new(size_t size) { return Take(size); }
    static void operator delete(void* memory, size_t size) { GiveBack(memory, size); }

    static void* Take(size_t size);
    static void GiveBack(void* memory, size_t size);
};

// The same for the memory of containers.
template <class T> class RecycledMemory {
public:
    using value_type = T;
    RecycledMemory() = default;
    template <class U> RecycledMemory(const RecycledMemory<U>&) noexcept {}

    T* allocate(size_t count) { return static_cast<T*>(Recycled::Take(count * sizeof(T))); }
    void deallocate(T* memory, size_t count) { Recycled::GiveBack(memory, count * sizeof(T)); }
    template <class U> bool operator==(const RecycledMemory<U>&) const { return true; }
};

} // namespace Engine
