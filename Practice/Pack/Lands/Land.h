#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// A landscape to walk through, as it is written: rooms, ways between them and water. In metres, x to the
// right and z towards the viewer, y is up.
//
// It is one field, the distance to the border of the way, negative on it: the ground's drawing and height,
// where things grow and where one may walk are thresholds in it.
class Land {
public:
    // Throws ContentError.
    explicit Land(const pugi::xml_node& source);

    struct Box {
        float left, far, width, depth;
    };
    Box box;
    float waterLevel;
    struct Room {
        std::string name;
        Vector2 middle;
    };
    std::vector<Room> rooms;  // the first one is where a team arrives

    float Way(Vector2 at) const;
    float Water(Vector2 at) const;  // the same for its bank
    float Height(Vector2 at) const;
    // Smooth, from 0 to 1.
    float Noise(Vector2 at) const;

    // Where a way crosses water, and in which direction (degrees).
    struct Bridge {
        Vector2 at;
        float turn;
    };
    std::vector<Bridge> bridges;
    bool IsOnBridge(Vector2 at) const;

private:
    struct Strip {
        std::vector<Vector2> path;
        float width = 0;
        bool isClosed = false;  // an outline: the width doesn't matter
    };
    static float DistanceTo(const Strip& strip, Vector2 at);
    void FindBridges();

    std::vector<Strip> ways, waters;
    float hills;
};

}  // namespace Practice
