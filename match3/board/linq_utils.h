#pragma once

#include <ranges>
#include <utility>
#include <vector>

namespace Match3Engine::LinqUtils {

// Not used by the game yet.
// The action may change the list: it sees each element that stood there at the beginning.
template <class T, class Action> const std::vector<T>& ForEachY(const std::vector<T>& list, Action&& action) {
    for (const T& item : std::vector<T>(list)) action(item);
    return list;
}

// What of the list isn't empty, found while it is walked.
template <class T> auto WhereNotNull(const std::vector<T>& list) {
    return list | std::views::filter([](const T& item) { return static_cast<bool>(item); });
}

template <class T> T ElementAtOrDefault(const std::vector<T>& list, int index, T otherwise) {
    if (index < 0 || static_cast<size_t>(index) >= list.size()) return otherwise;
    return list[static_cast<size_t>(index)];
}

// Appends and gives back the item.
template <class T> T& Addd(std::vector<T>& list, T item) { return list.emplace_back(std::move(item)); }

} // namespace Match3Engine::LinqUtils
