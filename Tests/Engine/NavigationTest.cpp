/*
 * Runs path finding, sliding and a walking agent on a small hand-made mesh, then checks that
 * broken mesh data is rejected. The fixture builds the mesh from Rooms and hands it to a surface
 * in the scene, which is where the agent gets its ground. Time advances only through app.Step, so
 * distances walked can be calculated.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Scene/SceneObject.h"

using namespace Engine;

namespace {

// Two rooms of 10 by 2 metres that form an L, and a separate one at x = 20 to 22:
//     |BB|
//     |BB|
//     |AAAAAAAAAA|   |CC|
struct Navigation : testing::Test {
    // Areas list their corners as indices into `places`, three numbers each. Neighbour i belongs
    // to the edge from corner i to the next one, and -1 is a wall. Edge 1 of the first area, from
    // corner 5 to 4, leads to area 1, whose edge 3, from 4 to 5, leads back.
    static NavMesh::Parts Rooms() {
        NavMesh::Parts parts;
        parts.cell = {1, 1, 1};
        parts.places = {0, 0, 0,  2, 0, 0,  10, 0, 0, 10, 0, 2, 2,  0, 2, 0,  0, 2,
                        2, 0, 10, 0, 0, 10, 20, 0, 0, 22, 0, 0, 22, 0, 2, 20, 0, 2};
        // Seen from above, clockwise.
        parts.areas = {{{0, 5, 4, 3, 2, 1}, {-1, 1, -1, -1, -1, -1}},
                       {{5, 7, 6, 4}, {-1, -1, -1, 0}},
                       {{8, 11, 10, 9}, {-1, -1, -1, -1}}};
        return parts;
    }

    Application app{{.time = Clock::Mode::Stepped}};
    NavMesh mesh{Rooms()};
    SceneObject& walker = SceneObject::Create("walker");
    NavAgent& agent = walker.Add<NavAgent>();

    // Runs after the member initializers, so the agent exists before there is a surface.
    Navigation() { SceneObject::Create("ground").Add<NavSurface>().mesh = &mesh; }
};

}  // namespace

TEST_F(Navigation, PathsTurnAtCornersAndStayOnTheMesh) {
    const auto path = mesh.FindPath({9, 0, 1}, {1, 0, 9});
    // Start, the inner corner of the L, and the goal.
    ASSERT_EQ(path.size(), 3u);
    EXPECT_EQ(path[1], Vector3(2, 0, 2));
    EXPECT_TRUE(mesh.FindPath({1, 0, 1}, {21, 0, 1}).empty());
    // A step against a wall slides along it.
    EXPECT_LT((mesh.Slide({5, 0, 1}, {6, 0, 9}) - Vector3(6, 0, 2)).Length(), 0.01f);
}

TEST_F(Navigation, AnAgentStopsAtItsStoppingDistance) {
    walker.transform.SetPosition({9, 0, 1});
    agent.speed = 3;
    agent.acceleration = 120;
    agent.stoppingDistance = 1;
    agent.SetDestination({1, 0, 9});
    app.Step(30);
    // Full speed is reached after 3 / 120 = 0.025 s, so 30 steps, one second, cover about 3
    // metres.
    EXPECT_NEAR((walker.transform.Position() - Vector3(9, 0, 1)).Length(), 3, 0.1);
    // The way to the corner (2, 0, 2) is -7 in x and 1 in z: -82 degrees, read back as 278.
    EXPECT_NEAR(walker.transform.EulerAngles().y, 278, 1);  // looks where it walks
    app.Step(300);
    EXPECT_NEAR((walker.transform.Position() - Vector3(1, 0, 9)).Length(), 1, 0.11);

    // No path leads to the separate room, so the agent stays where it is.
    agent.SetDestination({21, 0, 1});
    const Vector3 before = walker.transform.Position();
    app.Step(10);
    EXPECT_EQ(walker.transform.Position(), before);
}

TEST_F(Navigation, DamagedMeshesAreRefused) {
    const auto damaged = [](const std::function<void(NavMesh::Parts&)>& damage) {
        NavMesh::Parts parts = Rooms();
        damage(parts);
        EXPECT_THROW(NavMesh{parts}, std::runtime_error);
    };
    // There are 12 places, so 11 is the last valid index.
    damaged([](auto& parts) { parts.areas[1].corners[2] = 12; });
    // Three areas have the indices 0 to 2.
    damaged([](auto& parts) { parts.areas[0].neighbours[1] = 3; });
    damaged([](auto& parts) { parts.areas[0].neighbours.pop_back(); });
    // Two corners enclose no area, and they no longer match the four neighbours.
    damaged([](auto& parts) { parts.areas[2].corners.resize(2); });
    damaged([](auto& parts) { parts.places[0] = -1; });
    damaged([](auto& parts) { parts.cell = {}; });
    damaged([](auto& parts) { parts.areas.clear(); });
}
