/*
 * Checks the fixed-point numbers, vectors and polygon functions in two ways. The first test feeds
 * the rows of a table into Results, which runs a broad set of the operations and returns their
 * results as one flat list of integers to compare with the row. The other tests are small worked
 * cases for rounding, clamping, overflow and edges. Unit vectors have the length 1000 and angles
 * are fractions, so results can be compared exactly, except where the standard library's
 * floating-point functions are the reference.
 */
#include "Model/FixedPoint/Geometry.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

#include "Engine/Core/Files.h"
#include "Practice/Pack/Content.h"

using namespace FixedPoint;

namespace {

// The order of the values is the order of the columns in Values.txt, so a new operation needs its
// column at the same place in the table. One call returns 34 values.
std::vector<Long> Results(const VInt3& a, const VInt3& b, Int n, Int d, Int degree) {
    std::vector<Long> all;
    const auto add = [&](auto... values) { (all.push_back(values), ...); };
    const auto addFlat = [&](VInt2 v) { add(v.x, v.y); };
    const auto addAll = [&](const VInt3& v) { add(v.x, v.y, v.z); };
    // Squaring a.y as Long selects the 64-bit Divide and avoids an overflow: 100,000 squared is
    // already beyond 32 bits.
    add(IntMath::Divide(a.x, b.x), IntMath::Divide(Long{a.y} * a.y, Long{b.y}),
        IntMath::Sqrt(std::abs(Long{a.x} * b.y)), a.magnitude());
    add(IntMath::sin(n, d).nom, IntMath::cos(n, d).nom, IntMath::acos(a.x, b.x).nom,
        IntMath::atan2(a.y, a.x).nom);
    const VInt2 flat{a.x, a.y};
    addFlat(flat.normalized());
    addAll(a.NormalizeTo(d));
    VInt3 direction = a;
    // Normalize changes the vector and returns its former length, so it works on a copy and must
    // run before the components are added.
    add(direction.Normalize());
    addAll(direction);
    addAll(VInt3::Cross(a, b));
    addAll(a.RotateY(degree));
    add(VInt3::AngleInt(a, b).nom);
    addFlat(VInt2::ClampMagnitude(flat, d));
    addAll(VInt3::Lerp(a, b, n, d));
    addAll(Transform(a, b, a));
    addFlat(IntersectSegment({flat, {n, d}}, {{b.x, b.y}, {degree, a.z}}).point);
    return all;
}

}  // namespace

// The table was computed by values.py in this folder.
TEST(FixedPoint, EqualsAnIndependentImplementation) {
    std::istringstream table(
        Engine::ReadFile(Practice::ContentFolder() / "../../Tests/Model/FixedPoint/Values.txt"));
    std::size_t count = 0;
    for (std::string line; std::getline(table, line);) {
        std::istringstream numbers(line);
        VInt3 a, b;
        Int n = 0, d = 0, degree = 0;
        // Takes the mark between the nine inputs and the expected values. Without it, reading the
        // first value would fail and the list would stay empty.
        std::string bar;
        numbers >> a.x >> a.y >> a.z >> b.x >> b.y >> b.z >> n >> d >> degree >> bar;
        std::vector<Long> expected;
        for (Long value; numbers >> value;) expected.push_back(value);
        const auto results = Results(a, b, n, d, degree);
        EXPECT_EQ(results, expected) << line;
        count += results.size();
    }
    // An empty or shortened table would pass the loop without checking much. With 34 values per
    // row, this needs at least 295 rows.
    EXPECT_GE(count, 10'000u);
}

TEST(FixedPoint, RoundsHalvesAwayFromZeroAndFloatsToEven) {
    struct Case {
        Int a, b, result;
    };
    // Naming the type once is enough to deduce the list's type. The cases include division by
    // zero, which gives 0, and the one quotient that doesn't fit: INT32_MIN / -1 stays INT32_MIN.
    for (const auto& [a, b, result] : {Case{7, 2, 4},
                                       {-7, 2, -4},
                                       {5, -2, -3},
                                       {-5, -2, 3},
                                       {7, 3, 2},
                                       {5, 0, 0},
                                       {INT32_MIN, -1, INT32_MIN}}) {
        EXPECT_EQ(IntMath::Divide(a, b), result) << a << " / " << b;
        // In 64 bits, INT32_MIN / -1 is simply 2147483648, so that case differs between the
        // overloads.
        if (a != INT32_MIN) EXPECT_EQ(IntMath::Divide(Long{a}, Long{b}), result) << a << " / " << b;
    }
    // Both floats are exact in binary, so these are true halves: 62.5 goes down to the even 62 and
    // 187.5 goes up to the even 188.
    EXPECT_EQ(FromFloat(0.0625f), 62);
    EXPECT_EQ(FromFloat(0.1875f), 188);
    EXPECT_EQ(IntMath::CeilPowerOfTwo(17), 32);
    EXPECT_EQ(IntMath::CeilPowerOfTwo(16), 16);
}

TEST(FixedPoint, RootsAreRoundedDown) {
    // Negative numbers give 0. The pair around 2^32 checks that 65535.99999 isn't rounded up to
    // 65536.
    for (const auto& [a, root] : {std::pair<Long, Int>{15, 3},
                                  {16, 4},
                                  {-4, 0},
                                  {0, 0},
                                  {4294967295, 65535},
                                  {4294967296, 65536},
                                  {Long{2147483647} * 2147483647, 2147483647}}) {
        EXPECT_EQ(IntMath::Sqrt(a), root) << a;
    }
}

TEST(FixedPoint, TrigonometryIsAccurate) {
    // The angle is a fraction in radians and results are ten-thousandths: 31416 / 20000 is about
    // half of pi, whose sine is 1.
    EXPECT_EQ(IntMath::sin(31416, 20000).nom, 10000);
    EXPECT_EQ(IntMath::sin(62832, 10000).nom, 0);
    // Ratios outside of -1 to 1 are clamped: 2 counts as 1 and gives 0, -5 counts as -1 and gives
    // pi.
    EXPECT_EQ(IntMath::acos(2, 1).nom, 0);
    EXPECT_EQ(IntMath::acos(-5, 1).nom, 31416);
    EXPECT_EQ(IntMath::atan2(0, -5).nom, 31416);
    EXPECT_EQ(IntMath::atan2(-1, -1).nom, -23562);
    EXPECT_EQ(IntMath::atan2(0, 0).nom, 0);
    // Covers -15 to 15 radians, more than two turns in both directions.
    for (int i = -5000; i < 5000; ++i) {
        const double angle = i * 0.003;
        ASSERT_NEAR(IntMath::sin(i * 30, 10000).single(), std::sin(angle), 0.002) << i;
        ASSERT_NEAR(IntMath::cos(i * 30, 10000).single(), std::cos(angle), 0.002) << i;
        // The remainder keeps the sign of i, so x and y are both negative in the first half. Both
        // are zero for i = 0, which has its own check above.
        const Int y = i * 37 % 1009, x = i * 53 % 1013;
        if (x != 0 || y != 0) {
            ASSERT_NEAR(IntMath::atan2(y, x).single(), std::atan2(y, x), 0.006) << y << ", " << x;
        }
    }
}

TEST(FixedPoint, FractionsOfAnySignAreComparable) {
    // Multiplying crosswise without regard to signs would fail here: for -1/-3 < 1/2 it would
    // compare -2 with -3.
    const VFactor half{1, 2}, third{-1, -3}, less{1, -2};
    EXPECT_TRUE(third < half);
    EXPECT_TRUE(less < third);
    EXPECT_TRUE(less < 0 && less.IsNegative());
    EXPECT_TRUE(half + third == (VFactor{5, 6}));
    EXPECT_EQ(5 * half, 3);
    EXPECT_EQ(half.roundInt(), 1);
    EXPECT_EQ(half.integer(), 0);
}

TEST(FixedPoint, VectorsAreNormalizedAndRotated) {
    // The second argument counts clockwise quarter turns, so four of them change nothing.
    EXPECT_EQ(VInt2::Rotate({1000, 0}, 1), (VInt2{0, -1000}));
    EXPECT_EQ(VInt2::Rotate({3, 4}, 4), (VInt2{3, 4}));
    EXPECT_EQ(VInt2::ClampMagnitude({3000, 4000}, 1000), (VInt2{600, 800}));
    EXPECT_EQ((VInt2{3, 4}.normalized()), (VInt2{600, 800}));
    // The sum of these squares is 6.25 * 10^14 and needs 64 bits.
    EXPECT_EQ((VInt2{15'000'000, 20'000'000}.normalized()), (VInt2{600, 800}));
    EXPECT_EQ(VInt2().normalized(), VInt2());
    EXPECT_EQ(VInt3::Cross(VInt3::up, VInt3::forward), VInt3::right);
    EXPECT_EQ(VInt3::MoveTowards({}, {3000, 0, 4000}, 1000), (VInt3{600, 0, 800}));
    // The target is only 5 away, less than the step of 1000, so the movement ends there instead of
    // passing it.
    EXPECT_EQ(VInt3::MoveTowards({}, {3, 0, 4}, 1000), (VInt3{3, 0, 4}));
    EXPECT_EQ(VInt3::forward.RotateY(90), VInt3::right);
    VInt3 way{300, 0, 400};
    EXPECT_EQ(way.Normalize(), 500);
    EXPECT_EQ(way, (VInt3{600, 0, 800}));
    // Halves go to the even neighbour: 2.5, 3.5 and -2.5 become 2, 4 and -2.
    EXPECT_EQ((VInt3{5, 7, -5} * 0.5), (VInt3{2, 4, -2}));
    // The product must be rounded to float first, which makes it exactly 0.5. In double precision,
    // 5 * 0.1f is slightly more and would give 1.
    EXPECT_EQ((VInt3{5, 15, 25} * 0.1f), (VInt3{0, 2, 2}));
    EXPECT_EQ((VInt3{3, -9, 4} / 6.0f), (VInt3{0, -2, 1}));
    EXPECT_EQ((VInt3{1, 2, 3}.GetHashCode()), 73856093 ^ 38699326 ^ 250478373);
    EXPECT_EQ((VInt2{2, -1}.GetHashCode()), -3);
    EXPECT_NEAR(VInt3::Angle(VInt3::up, VInt3::right), 1.5708f, 1e-4f);
}

// With half-open edges, a point on the border between two adjacent squares belongs to one of them,
// not to both or none.
TEST(FixedPoint, PolygonsIncludeTheirLeftAndLowerEdges) {
    const std::array<VInt2, 4> square{{{0, 0}, {10, 0}, {10, 10}, {0, 10}}};
    for (const auto& [point, isInside] : {std::pair{VInt2{5, 5}, true},
                                          {VInt2{0, 5}, true},
                                          {VInt2{5, 0}, true},
                                          {VInt2{10, 5}, false},
                                          {VInt2{5, 10}, false},
                                          {VInt2{-1, 5}, false}}) {
        EXPECT_EQ(PointInPolygon(point, square), isInside) << point.ToString();
    }
}

TEST(FixedPoint, SegmentsIntersectAndSlideAlongEdges) {
    EXPECT_FALSE((VRect{0, 0, 10, 10}.Contains(VInt2{10, 5})));
    EXPECT_TRUE((VRect{0, 0, 10, 10}.Contains(VInt3{0, 0, 9})));
    EXPECT_EQ((VRect{1, 2, 3, 4}.ToString()), "(x:1.00, y:2.00, width:3.00, height:4.00)");
    EXPECT_EQ((VRect{1, 2, 3, 4}.ToString("F0")), "(x:1, y:2, width:3, height:4)");
    // A segment is a start and a direction, not two ends: the second one runs from (0, 10) to (10,
    // 0).
    const Hit hit = IntersectSegment({{0, 0}, {10, 10}}, {{0, 10}, {10, -10}});
    EXPECT_TRUE(hit.isHit);
    EXPECT_EQ(hit.point, (VInt2{5, 5}));
    EXPECT_FALSE(IntersectSegment({{0, 0}, {10, 0}}, {{0, 5}, {10, 0}}).isHit);
    const std::array<VInt2, 4> square{{{0, 0}, {100, 0}, {100, 100}, {0, 100}}};
    // The segment ends at (50, 70) and meets the left edge halfway, at (0, 60). The remaining (50,
    // 10), projected onto that edge, is (0, 10).
    const PolygonHit wall = SegIntersectPlg({{-50, 50}, {100, 20}}, square);
    EXPECT_TRUE(wall.isHit);
    EXPECT_EQ(wall.nearPoint, (VInt2{0, 60}));
    EXPECT_EQ(wall.projectVec, (VInt2{0, 10}));
    EXPECT_EQ(Transform({1, 2, 3}, VInt3::forward, {10, 10, 10}), (VInt3{11, 12, 13}));
    // The scale is in thousandths, so 2000 doubles the point.
    EXPECT_EQ(Transform({1, 2, 3}, {VInt3::right, VInt3::up, VInt3::forward}, {}, 2000), (VInt3{2, 4, 6}));
}
