#include "framework/core/actors/singleton.h"

#include <utility>
#include <vector>

namespace Tovin {
namespace {

struct Book {
    std::mutex lock;
    std::vector<std::pair<void*, void (*)(void*)>> entries;
};

// Never destroyed, like the singletons themselves: what ends late may still use them.
Book& AllMade() {
    static auto* book = new Book;
    return *book;
}

} // namespace

void Singletons::Add(void* instance, End end) {
    Book& book = AllMade();
    const std::lock_guard guard(book.lock);
    book.entries.emplace_back(instance, end);
}

void Singletons::Reset() {
    Book& book = AllMade();
    std::unique_lock guard(book.lock);
    while (!book.entries.empty()) {
        const auto [instance, end] = book.entries.back();
        book.entries.pop_back();
        guard.unlock(); // it may use further ones in its last moments
        end(instance);
        guard.lock();
    }
}

} // namespace Tovin
