/*
 * Checks small stateless helpers with literal inputs: shortening numbers, parsing text, deciding
 * condition strings, and geometry on the ground plane. The condition test sends each string
 * through the synchronous and the asynchronous evaluator and compares both the result and the list
 * of conditions that were asked. No client or server is started, so the tests can run in any
 * order.
 */
#include <gtest/gtest.h>

#include "Hotfix/Core/ConditionHelper.h"
#include "Hotfix/Core/Helpers.h"

using namespace Hotfix;

TEST(Helpers, LongNumbersAreShortened) {
    // Digits are cut, not rounded: 1'234'567 / 1000 gives 1234K. Shortening starts at a million,
    // so 999'999 stays whole.
    const std::pair<std::int64_t, const char*> cases[] = {
        {-5'000'000, "-5000000"},      {999'999, "999999"},
        {1'234'567, "1234K"},          {999'999'999, "999999K"},
        {1'000'000'000, "1000M"},      {12'345'678'901, "12345M"},
        {1'000'000'000'000, "1000KM"}, {9'000'000'000'000'000, "9000000KM"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(NumHelper::GetNumStrWithKM(number), text);
}

TEST(Helpers, TextsAndLists) {
    EXPECT_EQ(StringHelper::ToInt(" -12 "), -12);
    EXPECT_EQ(StringHelper::ToInt(""), 0);
    // 3000000000 has only digits, but is larger than an int can hold.
    for (const char* bad : {"1x", "3000000000", "+-1", "1 2"})
        EXPECT_THROW(StringHelper::ToInt(bad), std::exception);
    EXPECT_EQ(StringHelper::RemoveParenthesesClone("a(Clone)b(Clone)"), "ab");
    const std::vector<std::string> names{"x", "y"};
    EXPECT_EQ(ArrayHelper::FindIndex(names, "y"), 1);
    // A missing name gives 0, the same as a find at the front, so callers can't tell the two apart
    // by the index.
    EXPECT_EQ(ArrayHelper::FindIndex(names, "z"), 0);
}

TEST(Conditions, StopWhenTheResultIsKnown) {
    const struct {
        const char* condition;
        bool holds;
        const char* asked;
    } cases[] = {
        {"", true, ""},
        {"1(a)", true, "1a "},
        {"0(a)", false, "0a "},
        {"1(a)&2(b)", true, "1a 2b "},
        {"0(a)&2(b)", false, "0a "},
        {"1(a)|2(b)", true, "1a "},
        {"0(a)|0(b)", false, "0a 0b "},
        {"7()&8(x,y)", true, "7 8x,y "},
        {"1(a)&2(b)|3(c)", true, "1a 2b)| "},  // a condition can't mix & and |
        {"1(a)|", true, "1a "},
    };
    for (const auto& [condition, holds, expected] : cases) {
        std::string asked;
        // The type number doubles as the answer: 0 fails and the others hold. The record shows
        // where the evaluation stopped.
        const auto check = [&](int type, const std::string& argument) {
            asked += std::to_string(type) + argument + " ";
            return type > 0;
        };
        EXPECT_EQ(ConditionHelper::Decide(condition, check), holds) << condition;
        // The exchange also empties the record, so that the asynchronous pass below starts anew.
        EXPECT_EQ(std::exchange(asked, ""), expected) << condition;

        const auto later = [&](int type, std::string argument) -> Engine::Task<bool> {
            return [](bool answer) -> Engine::Task<bool> { co_return answer; }(check(type, argument));
        };
        Engine::Task<bool> decision = ConditionHelper::AsyncDecide(condition, later);
        // The answers never suspend, so the decision must be complete without a single frame being
        // stepped.
        ASSERT_TRUE(decision.await_ready());
        EXPECT_EQ(decision.await_resume(), holds) << condition;
        EXPECT_EQ(asked, expected) << condition;
    }
    for (const char* broken : {"1(a)&", "(a)", "x(a)", "5"}) {
        EXPECT_THROW(ConditionHelper::Decide(broken, [](int, const std::string&) { return true; }),
                     std::exception)
            << broken;
    }
}

TEST(Positions, IgnoreTheHeight) {
    using P = PositionHelper;
    EXPECT_FLOAT_EQ(P::Distance2D({0, 5, 0}, {3, -1, 4}), 5);
    EXPECT_FLOAT_EQ(P::Vector3ToAngle360({1, 0, 0}, {0, 0, 1}), 270);
    // Equal directions give 360, not 0.
    EXPECT_FLOAT_EQ(P::Vector3ToAngle360({1, 0, 0}, {2, 0, 0}), 360);
    EXPECT_FLOAT_EQ(P::DistanceOfPointToVector({0, 9, 0}, {0, 0, 10}, {-3, 1, 4}), 3);
    // The centre is 3 beside the ray, so half the chord is sqrt(25 - 9) = 4 and the hit is at 10 -
    // 4 = 6. The direction's length of 2 doesn't scale the result.
    EXPECT_FLOAT_EQ(P::RayCastSphere({0, 0, 0}, {0, 0, 2}, {3, 0, 10}, 5).value(), 6);
    // A ray that only touches the sphere counts as a miss.
    EXPECT_EQ(P::RayCastSphere({0, 0, 0}, {0, 0, 2}, {5, 0, 10}, 5), std::nullopt);
    EXPECT_TRUE(P::PointOnLeftSideOfVector({1, 0, 1}, {-2, 0, 0}, {-2, 0, 1}));
    EXPECT_FALSE(P::PointOnLeftSideOfVector({1, 0, 1}, {-2, 0, 0}, {0, 0, 1}));
    // The fraction is cut before the multiplication by 1000, so -2.7 becomes -2000.
    EXPECT_EQ(P::ToIntList({1.5f, -2.7f, 0.999f}), (std::vector{1000, -2000, 0}));
    // Equal points have no direction between them and give four zeros, not the identity rotation.
    EXPECT_EQ(P::GetVector3ToQuaternion({1, 2, 3}, {1, 2, 3}), (Engine::Quaternion{0, 0, 0, 0}));
    // Angles are counted from the x axis: 90 leaves the z axis where it is, and 0 turns it onto x.
    EXPECT_EQ(P::GetAngleToQuaternion(90) * Engine::Vector3(0, 0, 1), Engine::Vector3(0, 0, 1));
    EXPECT_EQ(P::GetAngleToQuaternion(0) * Engine::Vector3(0, 0, 1), Engine::Vector3(1, 0, 0));
}
