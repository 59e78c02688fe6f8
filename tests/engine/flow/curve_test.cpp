/*
 * Checks that a curve sorts its keys, eases between them and holds its end values outside them,
 * whether built in code or read from JSON.
 */
#include "engine/flow/curve.h"

#include <gtest/gtest.h>

#include "engine/storage/field_reader.h"

using Engine::Curve;

TEST(CurveTest, RunsSmoothlyThroughItsKeysAndStopsAtItsEnds) {
    Curve curve{{1, 10}, {0, 0}};
    // At 0.25 the easing t * t * (3 - 2 * t) gives 0.15625, times 10 is 1.5625.
    const float expected[][2] = {{-1, 0}, {0, 0}, {0.25f, 1.5625f}, {0.5f, 5}, {1, 10}, {7, 10}};
    for (const auto& [time, value] : expected) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;

    curve.AddOffsetKey(0.5f, 2);
    // The offset adds to the curve's value there: 5 + 2 = 7. At 0.25 it is then halfway to that
    // key.
    EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), 7);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.25f), 3.5f);
    EXPECT_FLOAT_EQ(curve.Evaluate(1), 10);
    EXPECT_EQ(Curve().Evaluate(3), 0);
}

TEST(CurveTest, IsAuthored) {
    const auto data = Engine::JsonDocument::Parse(
        R"({"keys": [{"time": 0, "value": 1}, {"time": 2, "value": 3}]})", "curve");
    Engine::FieldReader reader(data.Root());
    Curve curve;
    curve.Fields(reader);
    EXPECT_FLOAT_EQ(curve.Evaluate(1), 2);
}
