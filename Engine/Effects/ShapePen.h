#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Camera;

// Draws flat shapes that stand in the world, each before those that were drawn earlier. A shape has tones,
// one painted in another from its rim to its core, and an outline of ink.
class ShapePen {
public:
    ShapePen(const Camera& camera, std::vector<WorldVertex>& vertices, std::vector<std::uint32_t>& indices);

    // What a shape is drawn on. It is shown so much nearer to the eye than it is, so that the body that it
    // belongs to doesn't hide it.
    struct Sheet {
        Vector3 origin, right, up;
        float lift;
    };
    Sheet Facing(Vector3 origin) const { return {origin, right, up, 1}; }
    static Sheet Lying(Vector3 origin) { return {origin, {1, 0, 0}, {0, 0, 1}, 0.03f}; }

    struct Paint {
        std::span<const Color> tones;
        Color ink{0, 0, 0, 0};
        float alpha = 1;
        float inkWidth = 0.014f;  // in metres
    };
    // An outline that can be seen wholly from its middle.
    void Shape(const Sheet& sheet, std::span<const Vector2> outline, const Paint& paint);
    void Ring(const Sheet& sheet, float radius, float width, const Paint& paint);
    // Light that fades towards its edge.
    void Glow(const Sheet& sheet, float radius, Color color, float edgeAlpha = 0, float coreAlpha = 1);
    // A band along a line in the world, turned to the eye.
    struct Point {
        Vector3 place;
        float width;
    };
    void Band(std::span<const Point> line, const Paint& paint, float lift = 1);

    // How large a metre is, for the width of ink: windows have other measures than the world.
    float metre = 1;

    Vector3 Right() const { return right; }
    Vector3 Up() const { return up; }
    Vector3 Eye() const { return eye; }

private:
    std::uint32_t Add(Vector3 place, std::uint32_t color, float lift);
    void Fan(const Sheet& sheet, std::span<const Vector2> outline, float scale, float growth, Color color);
    void Circle(const Sheet& sheet, float inner, float outer, Color color, std::uint32_t steps);
    void Strip(std::span<const Point> line, float share, float growth, Color color, float lift);

    std::vector<WorldVertex>& vertices;
    std::vector<std::uint32_t>& indices;
    Vector3 eye, right, up;
};

}  // namespace Engine
