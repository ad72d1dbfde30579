#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"

namespace Practice {

// The description of a landscape: rooms, paths between them, and water. Coordinates are in metres: x is to
// the right, z towards the viewer, y up.
//
// Two distance fields define a land. The ground's colours and height, where plants grow and where one can
// walk follow from thresholds in them.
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
    std::vector<Room> rooms;  // teams arrive in the first one

    float Way(Vector2 at) const;    // distance to the nearest path or room, negative inside
    float Water(Vector2 at) const;  // the same for water
    float Height(Vector2 at) const;
    // Returns smooth noise from 0 to 1.
    float Noise(Vector2 at) const;

    // A place where a path crosses water. The direction is in degrees.
    struct Bridge {
        Vector2 at;
        float rotation;
    };
    std::vector<Bridge> bridges;
    bool IsOnBridge(Vector2 at) const;

private:
    struct Strip {
        std::vector<Vector2> path;
        float width = 0;
        bool isClosed = false;  // a filled outline; `width` isn't used
    };
    static float DistanceTo(const Strip& strip, Vector2 at);
    void FindBridges();

    std::vector<Strip> ways, waters;
    float hills;
};

}  // namespace Practice
