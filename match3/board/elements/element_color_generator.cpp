/*
 * Draws colours from the level's list, evenly or by weight. For a given cell it redraws until the
 * colour has fewer than two matches around it, unless too many colours are risky there.
 */
#include "match3/board/elements/element_color_generator.h"

#include <algorithm>

#include "engine/base/random.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

static const std::vector<ElementColorData>& Colors() {
    return Match3EngineMgr::S->Match3LevelMgr()->GetColorLimitDataList();
}

int ElementColorGenerator::RandomColor(bool useProbability) {
    constexpr int kNone = -1;
    const auto& colors = Colors();
    if (!useProbability) {
        const int index = Engine::Random::Range(0, static_cast<int>(colors.size()));
        return colors.at(static_cast<size_t>(index)).subId;
    }
    float rest = Engine::Random::Range(0.0f, 1.0f);
    for (const ElementColorData& color : colors) {
        if (color.probability <= 0) continue;
        // With probabilities 0.5, 0.3 and 0.2 a draw of 0.7 leaves 0.2 after the first colour and
        // so falls on the second.
        if (rest > color.probability) rest -= color.probability;
        else if (color.subId != kNone) return color.subId;
        else break;
    }
    // Reached when the probabilities don't add up to the draw, or when the entry drawn has kNone
    // as its colour.
    return colors.empty() ? 1 : colors.back().subId;
}

int ElementColorGenerator::GenColor(const Ref<SquareController>& square) {
    constexpr int kMostRisky = 4;
    const auto isRisky = [&](int color) { return SquareUtil::GetMatchColorAround(square, color) > 1; };
    const auto& colors = Colors();
    const auto risky = std::ranges::count_if(colors, isRisky, &ElementColorData::subId);
    // Without this the loop below would never end if all colours were risky. With more than four
    // risky ones the first draw stands too.
    const bool isHopeless = risky > kMostRisky || risky == std::ssize(colors);
    int color = RandomColor(false);
    while (!isHopeless && isRisky(color)) color = RandomColor(false);
    return color;
}

} // namespace Match3Engine
