#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Maths.h"

// The parts of figure models. In metres: y is up, z ahead and x to the figure's left, as in glTF.
namespace Practice {

using Engine::Quaternion;
using Engine::Vector2;
using Engine::Vector3;

// Returns "left…" for "right…" and vice versa. Other names are returned unchanged.
std::string MirroredName(std::string_view bone);

// The bind pose has no rotations, so that poses can be written as plain angles.
struct Bones {
    struct Bone {
        std::string name;
        int parent;
        Vector3 at, position;  // relative to the parent, and to the ground
    };
    std::vector<Bone> all;

    // Throws ContentError.
    int Find(std::string_view name) const;
    bool Has(std::string_view name) const;
};

// A surface of one tone. Pieces intersect without blending: colours meet in a crisp edge, and there is an
// outline wherever one piece is in front of another.
struct Piece {
    using Weights = std::vector<std::pair<int, float>>;  // bone and weight

    std::vector<Vector3> positions, normals;
    std::vector<Weights> weights;
    std::vector<float> light;                   // ambient occlusion: from 0, dark, to 1
    std::vector<std::array<int, 3>> triangles;  // counter-clockwise, seen from outside

    std::string tone;
    float shine = 1, glow = 0, line = 1;  // `line` is the width of the outline
    bool isFaceted = false;
    int shade = 0;         // the shade of the tone for unlit meshes: 0 base, 1 dark, 2 light, 3 deep
    int part = 0;          // the part of a boss that can break off, or 0
    bool isWound = false;  // the surface that is shown after the part has broken off

    // A drawing that is projected onto the piece from the front.
    struct Face {
        std::string svg, fallenSvg;  // `fallenSvg` has closed eyes; it may be empty
        Vector3 at;
        float radius = 0;
    } face;

    int Add(Vector3 position, Weights boneWeights, float brightness = 1);
    void AddQuad(int a, int b, int c, int d);
    // Computes the normals. Faceted pieces get separate vertices for each triangle.
    void MakeNormals();
    // Returns the piece for the other side of the body.
    Piece Mirrored(const Bones& bones) const;
    void Append(const Piece& other);
};

}  // namespace Practice
