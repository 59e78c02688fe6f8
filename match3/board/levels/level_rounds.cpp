#include "match3/board/levels/level_rounds.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/base/random.h"
#include "framework/tables/sheets/td_levels_table.h"

namespace Match3Engine {

// Those before it are easier than any player still needs.
static constexpr int kFirstOfRound = 11;
static constexpr int kHard = 3;

// Places of a round whose boards may be exchanged, in order, around the given place. What comes after a hard
// level is a treat and stays one.
static std::vector<size_t> PlacesLike(size_t place, const std::vector<Tovin::TDLevelsTable::RowPtr>& boards) {
    const auto kind = [&](size_t i) {
        const bool isTreat = boards[(i + boards.size() - 1) % boards.size()]->difficulty == kHard;
        return std::pair(boards[i]->difficulty, isTreat);
    };
    std::vector<size_t> places;
    for (size_t i = 0; i < boards.size(); ++i)
        if (kind(i) == kind(place)) places.push_back(i);
    // The two halves stay apart: so no board comes again soon after it was the last of its round.
    const auto middle = places.begin() + static_cast<std::ptrdiff_t>((places.size() + 1) / 2);
    if (middle == places.end() || place < *middle) places.erase(middle, places.end());
    else places.erase(places.begin(), middle);
    return places;
}

int DrawnLevel(int level) {
    std::vector<Tovin::TDLevelsTable::RowPtr> boards = Tovin::TDLevelsTable::dataList();
    std::erase_if(boards, [](const auto& row) { return row->levelID < kFirstOfRound; });
    if (boards.empty() || level <= boards.back()->levelID) return level;

    const auto since = static_cast<size_t>(level - boards.back()->levelID - 1);
    const size_t round = since / boards.size(), place = since % boards.size();
    const std::vector<size_t> places = PlacesLike(place, boards);
    std::vector<size_t> order = places;
    uint64_t dice = round << 32 | places.front();
    for (size_t i = order.size(); i > 1; --i) std::swap(order[i - 1], order[Engine::Random::Next(dice) % i]);
    const auto index = std::find(places.begin(), places.end(), place) - places.begin();
    return boards[order[static_cast<size_t>(index)]]->levelID;
}

} // namespace Match3Engine
