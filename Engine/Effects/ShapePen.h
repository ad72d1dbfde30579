#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Camera;

// Draws flat shapes in the world, each on top of the previous ones. A shape consists of nested areas, one per
// tone from its rim to its core, and an ink outline.
class ShapePen {
public:
    ShapePen(const Camera& camera, std::vector<WorldVertex>& vertices, std::vector<std::uint32_t>& indices);

    // The plane on which a shape is drawn. `lift` moves it towards the eye, so that it isn't hidden by the
    // figure that it belongs to.
    struct Plane {
        Vector3 origin, right, up;
        float lift;
    };
    Plane Facing(Vector3 origin) const { return {origin, right, up, 1}; }
    static Plane OnGround(Vector3 origin) { return {origin, {1, 0, 0}, {0, 0, 1}, 0.03f}; }

    struct Paint {
        std::span<const Color> tones;
        Color ink{0, 0, 0, 0};
        float alpha = 1;
        float inkWidth = 0.014f;  // in metres
    };
    // Draws a star-shaped polygon around the origin of the plane.
    void Shape(const Plane& plane, std::span<const Vector2> outline, const Paint& paint);
    void Ring(const Plane& plane, float radius, float width, const Paint& paint);
    // Draws a light that fades towards its edge.
    void Glow(const Plane& plane, float radius, Color color, float edgeAlpha = 0, float coreAlpha = 1);
    // A point of a line in the world. `Band` draws the line as a ribbon that faces the eye.
    struct Point {
        Vector3 place;
        float width;
    };
    void Band(std::span<const Point> line, const Paint& paint, float lift = 1);

    // The length of a metre, for the width of outlines: windows use other units than the world.
    float metre = 1;

    Vector3 Right() const { return right; }
    Vector3 Up() const { return up; }
    Vector3 Eye() const { return eye; }

private:
    std::uint32_t Add(Vector3 place, std::uint32_t color, float lift);
    void Fan(const Plane& plane, std::span<const Vector2> outline, float scale, float growth, Color color);
    void Circle(const Plane& plane, float inner, float outer, Color color, std::uint32_t steps);
    void Strip(std::span<const Point> line, float share, float growth, Color color, float lift);

    std::vector<WorldVertex>& vertices;
    std::vector<std::uint32_t>& indices;
    Vector3 eye, right, up;
};

}  // namespace Engine
