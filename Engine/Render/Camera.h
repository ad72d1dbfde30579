#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class Transform;

enum class CameraRole {
    Other,
    Main,       // draws the scenes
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

// Renders the meshes and shapes on its layers (MeshRenderer, WorldShape) every frame while it runs, looking
// along its object's +z axis. Draws into its target, or to the screen if that is null.
class Camera : public Behaviour {
public:
    CameraRole role = CameraRole::Other;
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    bool orthographic = false;
    float orthographicSize = 5;  // half the visible height, in world units
    float fieldOfView = 60;      // vertical, in degrees
    float nearPlane = 0.3f, farPlane = 1000;
    std::uint32_t layers = ~0u;  // a bit for each layer that it draws
    float order = 0;             // lower ones draw first
    Handle<RenderTexture> target;
    Listeners<> onRendered;  // raised after each rendering

    // Returns the first running camera of that role, or null.
    static Camera* Main();
    // Returns the running interface camera, or a built-in one that looks at the origin.
    static Camera& Interface();

    void CopySettings(const Camera& other);
    // Renders immediately, with all changes since the last frame.
    void Render();
    // Renders all running cameras, and the built-in interface camera if there is no other.
    static void RenderAll();

    // Screen points are pixels from the bottom left corner; z is the depth in front of the camera.
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;
    // The same with fractions of the picture, from (0, 0) at its bottom left to (1, 1).
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Returns false if a sphere is completely out of view.
    bool Sees(Vector3 middle, float radius) const;

    Matrix WorldToCamera() const;
    Matrix WorldToClip() const;

private:
    Vector2 PictureSize() const;
    Vector2 HalfView(float depth) const;
};

// Projects a screen point through a camera onto the plane of a layout rectangle. The result is in world space
// or in the rectangle's local space, or std::nullopt if the plane is seen edge-on. Without a camera, the
// point counts as world (x, y) and is projected along +z.
std::optional<Vector3> ScreenToPlane(Vector2 screen, const Transform& rectangle, const Camera* camera);
std::optional<Vector2> ScreenToLocal(Vector2 screen, const Transform& rectangle, const Camera* camera);
bool RectangleContains(const Transform& rectangle, Vector2 screen, const Camera* camera);

}  // namespace Engine
