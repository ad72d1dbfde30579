#pragma once

#include "Engine/Render/Material.h"

namespace Engine {

class MeshRenderer;
class StaticMesh;

// The same for bodies and for what effects draw; the shader decides what `color` and `normal` mean.
struct WorldVertex {
    Vector3 position;  // in the world
    Vector2 uv;
    std::uint32_t color = ~0u;  // red in the lowest byte, multiplied by its opacity
    std::int8_t normal[4] = {}, outward[4] = {};
};

// What one camera sees of the world, ready for the graphics device.
struct WorldPicture {
    // As the shaders know it, under the same names.
    struct View {
        Matrix toClip;
        float eye[4];       // and how much of the world's height it sees a metre away
        float viewer[4];    // towards him
        float key[4];       // towards the light
        float rim[4];       // towards what lights the edges
        float shine[4];     // normals there shine
        float shineCut[4];  // but not there
        float ambient[4];
        float fog[4];       // its colour
        float fogRange[4];  // from, 1 / length, -, on
        float outline[4];   // width, way behind the body: shares of the seen height; that of flat cameras
    } view;

    struct Batch {
        enum Kind {
            Opaque,      // hides what is behind it
            Outline,     // the same body a little larger, from inside, by the second pass of the shader
            Translucent  // over everything solid, from far to near, both sides seen
        } kind;
        Material* material;  // none: texture times colour
        Texture* texture;
        std::uint32_t firstIndex, indexCount;
        const StaticMesh* staticMesh = nullptr;  // whose vertices the indices mean; none: the picture's own
        const MeshRenderer* renderer = nullptr;  // none: a shape
        // Laid over the body, by its opacity: before all of it, and as light on it.
        Color veil{0, 0, 0, 0}, tint{0, 0, 0, 0};
    };
    std::vector<WorldVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
};

}  // namespace Engine
