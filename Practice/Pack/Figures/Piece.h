#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Maths.h"

// How figures are modelled. Everything is in metres, y up, z ahead and x to the figure's left, as in glTF.
namespace Practice {

using Engine::Quaternion;
using Engine::Vector2;
using Engine::Vector3;

// "left…" for "right…" and back; others are their own twin.
std::string TwinOf(std::string_view bone);

// No bone is turned while a figure is modelled, so that a pose can be read.
struct Bones {
    struct Bone {
        std::string name;
        int parent;
        Vector3 at, place;  // from the parent, from the ground
    };
    std::vector<Bone> all;

    // Throws ContentError.
    int Find(std::string_view name) const;
    bool Has(std::string_view name) const;
};

// A surface of one tone. Pieces cross each other without melting: colours meet in a crisp edge, and ink
// appears wherever one stands before another.
struct Piece {
    using Weights = std::vector<std::pair<int, float>>;  // bones with their shares

    std::vector<Vector3> places, normals;
    std::vector<Weights> weights;
    std::vector<float> light;                   // what reaches each place, from 0 to 1
    std::vector<std::array<int, 3>> triangles;  // counter-clockwise from outside

    std::string tone;
    float shine = 1, glow = 0, line = 1;  // line: width of the ink
    bool isFaceted = false;
    int shade = 0;         // of what has no light: 0 the tone itself, 1 dark, 2 light, 3 deep
    int part = 0;          // that can break off
    bool isWound = false;  // and what is seen afterwards

    // A drawing that is laid on it from the front.
    struct Face {
        std::string svg, fallenSvg;  // the second one with closed eyes; may be empty
        Vector3 at;
        float radius = 0;
    } face;

    int Add(Vector3 place, Weights carried, float reached = 1);
    void AddQuad(int a, int b, int c, int d);
    // From the triangles; faceted ones get vertices of their own.
    void MakeNormals();
    // The same on the other side of the body.
    Piece Mirrored(const Bones& bones) const;
    void Append(const Piece& other);
};

}  // namespace Practice
