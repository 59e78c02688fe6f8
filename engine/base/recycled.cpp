/*
 * Keeps freed blocks in lists by size, in steps of 64 bytes, and serves later requests from them.
 * The lists are per thread and need no lock; larger blocks go straight to the global operators.
 */
#include "engine/base/recycled.h"

#include <array>
#include <new>

namespace Engine {
namespace {

constexpr size_t kGrain = 64;
#ifdef __SANITIZE_ADDRESS__
constexpr size_t kLargest = 0; // so that the use of a freed one is noticed
#else
constexpr size_t kLargest = 4096;
#endif
struct FreeBlock {
    // The link lies in the freed block's own memory.
    FreeBlock* next;
};
thread_local std::array<FreeBlock*, kLargest / kGrain + 1> s_FreeBlocks{};

size_t ClassOfSize(size_t size) { return (size + kGrain - 1) / kGrain; }

} // namespace

void* Recycled::Take(size_t size) {
    const size_t kind = ClassOfSize(size);
    if (kind >= s_FreeBlocks.size()) return ::operator new(size);
    if (FreeBlock* block = s_FreeBlocks[kind]) {
        s_FreeBlocks[kind] = block->next;
        return block;
    }
    // Whole grains rather than size: 65 bytes get 128, so the block can later serve a request for
    // 100.
    return ::operator new(kGrain* kind);
}

void Recycled::GiveBack(void* memory, size_t size) {
    const size_t kind = ClassOfSize(size);
    if (kind >= s_FreeBlocks.size()) return ::operator delete(memory);
    s_FreeBlocks[kind] = new (memory) FreeBlock{s_FreeBlocks[kind]};
}

} // namespace Engine
