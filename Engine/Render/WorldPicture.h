#pragma once

#include "Engine/Render/Material.h"

namespace Engine {

class MeshRenderer;
class StaticMesh;

// A vertex of a mesh or a WorldShape. The shader determines the meaning of `color` and `normal`.
struct WorldVertex {
    Vector3 position;  // in the world
    Vector2 uv;
    std::uint32_t color = ~0u;  // premultiplied alpha, red in the lowest byte
    std::int8_t normal[4] = {}, outward[4] = {};
};

// The vertices and draw calls of everything that a camera sees of the world.
struct WorldPicture {
    // The uniform block of the shaders, which has the same names.
    struct View {
        Matrix toClip;
        float eye[4];       // position; visible height at a distance of one metre
        float viewer[4];    // direction to the viewer
        float key[4];       // direction to the light
        float rim[4];       // direction to the light for the edges
        float shine[4];     // highlights are where normals have this direction
        float shineCut[4];  // but not where they have this one
        float ambient[4];
        float fog[4];       // colour
        float fogRange[4];  // start, 1 / length, Surroundings::roll, 1 if there is fog
        float outline[4];   // width, offset (fractions of the visible height); this height if orthographic
    } view;

    struct Batch {
        enum Kind {
            Opaque,      // hides what is behind it
            Outline,     // the same mesh, enlarged and seen from inside; uses the shader's second pass
            Translucent  // drawn after opaque meshes, from far to near; visible from both sides
        } kind;
        Material* material;  // null: texture times colour
        Texture* texture;
        std::uint32_t firstIndex, indexCount;
        const StaticMesh* staticMesh = nullptr;  // owner of the vertices; null: `vertices` below
        const MeshRenderer* renderer = nullptr;  // null: a WorldShape
        // Colours over the mesh, by their opacity: the veil covers all of it, the tint lights it.
        Color veil{0, 0, 0, 0}, tint{0, 0, 0, 0};
    };
    std::vector<WorldVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
};

}  // namespace Engine
