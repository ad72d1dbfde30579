/*
 * Draws many random parades from one hand-made row with a fixed seed and checks rules that must
 * hold for each draw, whatever the dice say.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Random.h"
#include "Hotfix/Lobby/ParadeRules.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

namespace {

// The three grades hold different ids, 1 to 6, so an id that turns up twice in a draw means that a
// hero was picked twice.
squad Row() {
    squad row{};
    row.count = {1, 2, 3};
    row.chance = {30, 40, 30};
    row.amount = 4;
    row.blank = {100, 0, 120};
    row.maxdelaytime = 500;
    row.S_Grade = {1, 2};
    row.A_Grade = {3, 4};
    row.B_Grade = {5, 6};
    row.graderate = {30, 30, 40};
    row.coordinate = {200, 400, 600};
    return row;
}

}  // namespace

TEST(Parade, GroupsNeverWalkBackAndShareNoHero) {
    const squad row = Row();
    Engine::SeedRandom(7);
    std::set<std::size_t> sizes;
    for (int i = 0; i < 500; ++i) {
        const auto groups = DrawParade(row, 2);
        sizes.insert(groups.size());
        std::set<int> roles, points;
        std::size_t walkers = 0;
        for (const ParadeGroup& group : groups) {
            roles.insert(group.roles.begin(), group.roles.end());
            points.insert(group.point);
            walkers += group.roles.size();
            // Progress starts at the side where the group enters, may pause but not turn back, and
            // must end at the opposite side: 0 to 1, or 1 to 0.
            float last = group.bLeftToRight ? 0.0f : 1.0f;
            for (const ParadeStep& step : group.steps) {
                if (step.eParadeType != ParadeStep::Move) continue;
                EXPECT_TRUE(group.bLeftToRight ? step.progress >= last : step.progress <= last);
                last = step.progress;
            }
            EXPECT_EQ(last, group.bLeftToRight ? 1.0f : 0.0f);
        }
        // Sets drop duplicates, so equal sizes mean that no hero walks twice and no two groups
        // share a point.
        EXPECT_EQ(roles.size(), walkers);
        EXPECT_EQ(points.size(), groups.size());
    }
    EXPECT_TRUE(sizes.contains(1) && sizes.contains(2));
    // On a single path there are no groups that could meet.
    for (int i = 0; i < 100; ++i) EXPECT_LE(DrawParade(row, 1).size(), 1u);

    squad tight = row;
    // Without blanks a group is still returned, but nobody walks in it.
    tight.blank.clear();
    ExpectedLog expected{"squad blank Index no have is "};
    EXPECT_TRUE(DrawParade(tight, 1).at(0).roles.empty());
}
