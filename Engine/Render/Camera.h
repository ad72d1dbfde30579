#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class Transform;

enum class CameraRole {
    Other,
    Main,       // films the scenes
    Interface,  // draws all canvases, whatever their layers, over the main camera's picture
};
template <>
struct EnumNames<CameraRole> {
    static constexpr std::string_view names[] = {"Other", "Main", "Interface"};
};

enum class CameraClear { Color, Depth };
template <>
struct EnumNames<CameraClear> {
    static constexpr std::string_view names[] = {"Color", "Depth"};
};

// Draws the scene as seen from its object, along +z, in every frame while it runs: the bodies and shapes on
// its layers (MeshRenderer, WorldShape), into its target or onto the screen.
class Camera : public Behaviour {
public:
    CameraRole role = CameraRole::Other;
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    bool orthographic = false;
    float orthographicSize = 5;  // half the height of what it sees, in world units
    float fieldOfView = 60;      // vertical, in degrees
    float nearPlane = 0.3f, farPlane = 1000;
    std::uint32_t layers = ~0u;  // a bit for each layer that it draws
    float order = 0;             // lower ones draw first
    Handle<RenderTexture> target;
    Listeners<> onRendered;  // each time after it has drawn

    // The first running camera of that role.
    static Camera* Main();
    // Never missing: without one in the scene a standing one answers, which looks at the origin.
    static Camera& Interface();

    void CopySettings(const Camera& other);
    // Draws once, now, with everything that changed since the last frame.
    void Render();
    // All running ones, and the standing interface camera when there is no other.
    static void RenderAll();

    // Points of the screen are pixels from the bottom left corner, with the depth from the camera as z.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;
    // The same in shares of the picture, from (0, 0) at its bottom left to (1, 1).
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Whether any of a ball can be in the picture.
    bool Sees(Vector3 middle, float radius) const;

    Matrix WorldToCamera() const;
    Matrix WorldToClip() const;

private:
    Vector2 PictureSize() const;
    Vector2 HalfView(float depth) const;
};

// Where a point of the screen lies on the plane of a layout rectangle, seen through a camera: in the world,
// and in the rectangle's own space. Without a camera the point counts as world (x, y), seen along +z. None
// when the plane is seen from its edge.
std::optional<Vector3> ScreenToPlane(Vector2 screen, const Transform& rectangle, const Camera* camera);
std::optional<Vector2> ScreenToLocal(Vector2 screen, const Transform& rectangle, const Camera* camera);
bool RectangleContains(const Transform& rectangle, Vector2 screen, const Camera* camera);

}  // namespace Engine
