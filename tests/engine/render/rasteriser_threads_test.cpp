/*
 * Starts forty drawings of one picture at scales from 0.1 to 4.0, then collects them and compares
 * each with the same picture rasterised directly and passed through ForCard.
 */
#include "engine/render/rasteriser.h"

#include <gtest/gtest.h>

#include "engine/render/texture_backing.h"

namespace {

using namespace Engine;

TEST(Rasteriser, DrawsAheadWhatWouldBeDrawnAtOnce) {
    const auto drawing = std::make_shared<const Pictures::Drawing>(Pictures::ReadDrawing(
        R"(<svg width="90" height="70" viewBox="-45 -35 90 70"><circle r="30" fill="#f080a0" opacity="0.8"/></svg>)"));
    std::vector<Rasteriser::Handle> jobs;
    for (int i = 1; i <= 40; ++i) jobs.push_back(Rasteriser::Start(drawing, 0.1f * static_cast<float>(i)));
    // Collected in the reverse order of starting, so a result must belong to its handle and not to
    // its turn.
    for (int i = 40; i >= 1; --i) {
        const float scale = 0.1f * static_cast<float>(i);
        const Pixels ahead = Rasteriser::Finish(*jobs[static_cast<size_t>(i - 1)]);
        // The 0.01 absorbs rounding: at scale 0.1 a width that comes out a hair above 9 must give
        // 9 pixels, not 10.
        EXPECT_EQ(ahead.size, Vector2Int(glm::ceil(Vec2(90, 70) * scale - 0.01f)));
        EXPECT_EQ(ahead.rgba, ForCard(Pictures::Rasterise(*drawing, scale)).rgba);
    }
}

} // namespace
