/*
 * Replaces the program's global operator new with one that counts its calls, for Allocations to
 * compare before and after a measurement.
 */
#include <atomic>
#include <cstdlib>
#include <new>

#include "bench/bench.h"

static std::atomic<size_t> s_Allocations = 0;

size_t Allocations::Count() { return s_Allocations; }

void* operator new(size_t size) {
    s_Allocations.fetch_add(1, std::memory_order_relaxed);
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
