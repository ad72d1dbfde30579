/*
 * Checks that rotations convert to angles and back, and that seeded random draws repeat within
 * their bounds.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Maths.h"
#include "Engine/Core/Random.h"

using namespace Engine;

TEST(Maths, AnglesReadBackAsWritten) {
    // Angles such as 350 and 181 must come back as they are, not as -10 and -179.
    for (const Vector3 angles : {Vector3{0, 90, 0}, Vector3{30, 40, 50}, Vector3{350, 181, 2}}) {
        EXPECT_LT((Quaternion::FromEuler(angles).ToEuler() - angles).Length(), 1e-3f);
    }
    EXPECT_EQ(Quaternion::FromEuler({0, 90, 0}) * Vector3(0, 0, 1), Vector3(1, 0, 0));
    EXPECT_EQ(Quaternion::Look({1, 0, 0}) * Vector3(0, 0, 1), Vector3(1, 0, 0));
}

TEST(Random, SeededDrawsRepeatAndStayInRange) {
    const auto draws = [] {
        SeedRandom(5);
        std::vector<int> list(1000);
        for (int& draw : list) draw = RandomInt(-2, 3);
        return list;
    };
    const auto first = draws();
    EXPECT_EQ(first, draws());
    // The upper bound is excluded: (-2, 3) draws -2 to 2. Equal bounds still return that number.
    EXPECT_EQ(std::set(first.begin(), first.end()), (std::set{-2, -1, 0, 1, 2}));
    EXPECT_EQ(RandomInt(4, 4), 4);
    EXPECT_THROW(RandomInt(5, 4), std::invalid_argument);
}
