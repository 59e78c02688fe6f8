#include <gtest/gtest.h>

#include <cmath>

#include "engine/scene/scene_object.h"
#include "framework/core/maths/bezier_utils.h"
#include "framework/core/maths/int_vectors.h"
#include "framework/core/maths/math_helper.h"
#include "framework/core/maths/rect_2d.h"
#include "framework/core/maths/vector_engine_tester.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Vec3;

TEST(Geometry, CurvesRunFromFirstToLastPoint) {
    const Vec3 p0(0), p1(1, 2, 0), p2(4, 0, 0), p3(4, 4, 4);
    EXPECT_EQ(BezierUtils::Calculate2OrderPoint(0, p0, p1, p2), p0);
    EXPECT_EQ(BezierUtils::Calculate2OrderPoint(1, p0, p1, p2), p2);
    EXPECT_EQ(BezierUtils::Calculate2OrderPoint(0.5f, p0, p1, p2), Vec3(1.5f, 1, 0));
    EXPECT_EQ(BezierUtils::Calculate3OrderPoint(0.5f, p0, p1, p2, p3), Vec3(2.375f, 1.25f, 0.5f));
    const auto points = BezierUtils::Get2OrderPoints(p0, p1, p2, 4);
    ASSERT_EQ(points.size(), 4u);
    EXPECT_EQ(points[0], BezierUtils::Calculate2OrderPoint(0.25f, p0, p1, p2));
    EXPECT_EQ(points[3], p2);
    EXPECT_EQ(BezierUtils::Get3OrderPoints(p0, p1, p2, p3, 3).back(), p3);
}

TEST(Geometry, WholeNumberVectorsForgiveZeroAndBadIndices) {
    Vector2Int v{7, -7};
    EXPECT_EQ(v / 2, (Vector2Int{3, -3}));
    EXPECT_EQ(v / 0, Vector2Int::zero());
    v[2] = 5;
    EXPECT_EQ(v[2], 0);
    v[1] = 4;
    EXPECT_EQ(2 * v - (Vector2Int{1, 1}), (Vector2Int{13, 7}));
}

TEST(Geometry, RectanglesKeepTheirBounds) {
    Rect2D rect(0, 0, 2, 2);
    EXPECT_TRUE(rect.IsInRect(1, 1) && rect.IsInRect(-1, 0));
    EXPECT_FALSE(rect.IsInRect(1.01f, 0));
    rect.SetWidth(4);
    EXPECT_TRUE(rect.IsInRect(2, 0));
}

TEST(Geometry, AnglesPickTheFigure) {
    EXPECT_FLOAT_EQ(MathHelper::AngleFrom2Position({1, 1}, {0, 1}), 180);
    const struct {
        float angle;
        int direction;
    } cases[] = {
        {30, 4},     {30.5f, 5}, {90, 5},  {91, 6},   {150, 6},  {151, 3}, {-45, 4},
        {-45.5f, 7}, {-90, 7},   {-91, 8}, {-135, 8}, {-136, 3}, {180, 3}, {std::nanf(""), 3},
    };
    for (const auto& [angle, direction] : cases)
        EXPECT_EQ(MathHelper::Angle2AnimDir(angle), direction) << angle;
}

TEST(Geometry, TheNearestEntryIsFound) {
    const auto point = [](float x, float y) {
        auto made = std::make_shared<VectorData>();
        (*made)[0] = x, (*made)[1] = y;
        return made;
    };
    VectorEngine engine(2);
    EXPECT_EQ(engine.Query(*point(0, 0)), nullptr);
    const auto right = point(3, 0), up = point(0, 2), far = point(9, 9);
    engine.AddSourceData({far, right, up});
    EXPECT_EQ(engine.Query(*point(0, 0)), up);
    EXPECT_EQ(engine.GetData(2), far);
    EXPECT_EQ(engine.GetData(3), nullptr);
    EXPECT_EQ(engine.GetData(-1), nullptr);
    engine.SetDiamensionWeight({1, 10});
    EXPECT_EQ(engine.Query(*point(0, 0)), right);
}

class NearestPoints : public FrameworkTest {};

TEST_F(NearestPoints, AreLoggedOnce) {
    const auto tester = Engine::SceneObject::Create("points")->Add<VectorEngineTester>();
    Step();
    tester->Search({4.4f, 0, 0});
    Step(2);
    EXPECT_EQ(log, std::vector<std::string>{"Result: X4 X5 X3"});
}
