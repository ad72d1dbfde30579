/*
 * Keeps a list of the enabled cameras, draws them in order, and converts points between world,
 * camera, viewport and screen. HalfView, which tells how much a camera sees at a depth, is the
 * common base of projection, culling and conversions, so that they agree. The functions at the end
 * turn a screen point into a ray and intersect it with a rectangle's plane.
 */
#include "Engine/Render/Camera.h"

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Render/WorldPainter.h"
#include "Engine/Ui/CanvasPainter.h"

namespace Engine {
namespace {

// In the order of enabling, which decides between several cameras of one role. The pointers don't
// own: OnDisabled has to remove them.
std::vector<Camera*> cameras;

Camera* FindRunning(CameraRole role) {
    const auto found = std::ranges::find_if(
        cameras, [&](const Camera* camera) { return camera->role == role && !camera->IsDestroyed(); });
    return found == cameras.end() ? nullptr : *found;
}

struct Ray {
    Vector3 origin, direction;
};

Ray RayThrough(Vector2 screen, const Camera* camera) {
    if (!camera) return {screen, {0, 0, 1}};
    const Vector3 near = camera->ScreenToWorld({screen.x, screen.y, 1});
    // The difference between depths 2 and 1 suits both projections: parallel rays in an
    // orthographic view, spreading ones in perspective. It isn't normalized.
    return {near, camera->ScreenToWorld({screen.x, screen.y, 2}) - near};
}

}  // namespace

void Camera::OnEnabled() {
    cameras.push_back(this);
    if (role == CameraRole::Interface) Canvas::PlaceAll();
}

void Camera::OnDisabled() { std::erase(cameras, this); }

Camera* Camera::Main() { return FindRunning(CameraRole::Main); }

Camera& Camera::Interface() {
    if (Camera* camera = FindRunning(CameraRole::Interface)) return *camera;
    // Created on first use and then kept. From z = -100, the origin is at depth 100, between the
    // default planes of 0.3 and 1000. Clearing only depth keeps what other cameras have drawn.
    static const auto builtIn = [] {
        auto object = SceneObject::CreateTemplate("InterfaceCamera");
        object->transform.SetLocalPosition({0, 0, -100});
        Camera& camera = object->Add<Camera>();
        camera.role = CameraRole::Interface;
        camera.clear = CameraClear::Depth;
        return object;
    }();
    return *builtIn->Get<Camera>();
}

void Camera::Describe(Fields& fields) {
    fields("role", role)("clear", clear)("background", background)("orthographic", orthographic);
    fields("orthographicSize", orthographicSize)("fieldOfView", fieldOfView)("near", nearPlane);
    fields("far", farPlane)("layers", layers)("order", order)("target", target);
}

void Camera::CopySettings(const Camera& other) {
    clear = other.clear;
    background = other.background;
    orthographic = other.orthographic;
    orthographicSize = other.orthographicSize;
    fieldOfView = other.fieldOfView;
    nearPlane = other.nearPlane;
    farPlane = other.farPlane;
    layers = other.layers;
    order = other.order;
    target = other.target;
    Transform& transform = Owner().transform;
    transform.SetPosition(other.Owner().transform.Position());
    transform.SetRotation(other.Owner().transform.Rotation());
}

void Camera::Render() {
    // Update the canvases even if nothing is drawn: others read their meshes.
    const CanvasPicture* canvases =
        role == CameraRole::Interface ? &CanvasPainter::Instance().Update() : nullptr;
    if (Graphics* graphics = Graphics::Current()) {
        const RenderTexture& into = target ? *target : graphics->ScreenTarget();
        graphics->Clear(into, clear == CameraClear::Color ? &background : nullptr);
        if (canvases) {
            graphics->Draw(*canvases, into);
        } else {
            graphics->Draw(WorldPainter::Instance().Paint(*this), into);
        }
    }
    onRendered.Raise();
}

void Camera::RenderAll() {
    static std::vector<Handle<Camera>> all;  // static, so that a frame doesn't allocate
    // A copy, since listeners of onRendered may enable or disable cameras and so change the
    // original list during the loop. The vector is shared between calls, so those listeners
    // mustn't call RenderAll.
    all.assign(cameras.begin(), cameras.end());
    if (Camera& builtIn = Interface(); !builtIn.IsRunning()) all.emplace_back(&builtIn);
    // At equal order the interface comes last, over the others' pictures; the ID makes the order
    // of the rest definite.
    std::ranges::sort(all, {}, [](const Handle<Camera>& camera) {
        return std::tuple(camera->order, camera->role == CameraRole::Interface, camera->InstanceId());
    });
    for (const Handle<Camera>& camera : all) {
        if (camera) camera->Render();
    }
}

Vector2 Camera::PictureSize() const {
    if (!target) return Screen::Size();
    return {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
}

// Returns half the visible width and height at a depth, in world units.
Vector2 Camera::HalfView(float depth) const {
    const Vector2 picture = PictureSize();
    // In perspective it grows with depth: at 60 degrees and depth 10, half the height is 10 *
    // tan(30°) = 5.77, and a 1920x1080 picture gives a half width of 10.26.
    const float height =
        orthographic ? orthographicSize : depth * std::tan(fieldOfView * DegreesToRadians / 2);
    return {height * picture.x / picture.y, height};
}

bool Camera::Sees(Vector3 middle, float radius) const {
    const Vector3 at = WorldToCamera().Point(middle);
    if (at.z + radius < nearPlane || at.z - radius > farPlane) return false;
    const Vector2 half = HalfView(orthographic ? 1 : std::max(at.z, 0.0f));
    const Vector2 slope = orthographic ? Vector2() : HalfView(1);
    // The sides of a perspective view are slanted, so a sphere touches one from farther away along
    // x than its radius: with a slope of 1, radius 1 reaches 1.41. Sides are tested one by one, so
    // a sphere just outside a corner may still count as seen.
    return std::abs(at.x) < half.x + radius * std::sqrt(1 + slope.x * slope.x) &&
           std::abs(at.y) < half.y + radius * std::sqrt(1 + slope.y * slope.y);
}

Matrix Camera::WorldToCamera() const {
    const Transform& transform = Owner().transform;
    const Quaternion back = transform.Rotation().Inverse();
    return Matrix::Placed(back * -transform.Position(), back, {1, 1, 1});
}

Matrix Camera::WorldToClip() const {
    // Depth goes to -1 at the near plane and 1 at the far plane. In perspective, m[11] copies the
    // depth to w, and the division by it makes up for taking HalfView at depth 1.
    const Vector2 half = HalfView(1);
    const float depth = farPlane - nearPlane;
    Matrix clip;
    clip.m[0] = 1 / half.x;
    clip.m[5] = 1 / half.y;
    if (orthographic) {
        clip.m[10] = 2 / depth;
        clip.m[14] = -(farPlane + nearPlane) / depth;
    } else {
        clip.m[10] = (farPlane + nearPlane) / depth;
        clip.m[11] = 1;
        clip.m[14] = -2 * farPlane * nearPlane / depth;
        clip.m[15] = 0;
    }
    return clip * WorldToCamera();
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
    const Vector3 seen = WorldToViewport(world);
    const Vector2 picture = PictureSize();
    return {seen.x * picture.x, seen.y * picture.y, seen.z};
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
    const Vector2 picture = PictureSize();
    return ViewportToWorld({screen.x / picture.x, screen.y / picture.y, screen.z});
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
    const Vector3 seen = WorldToCamera().Point(world);
    // At depth 0 in perspective this divides by zero, and behind the camera the half view is
    // negative, which mirrors the point. Callers have to check z.
    const Vector2 half = HalfView(seen.z);
    return {(seen.x / half.x + 1) / 2, (seen.y / half.y + 1) / 2, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
    const Vector2 half = HalfView(viewport.z);
    const Vector3 seen{(viewport.x * 2 - 1) * half.x, (viewport.y * 2 - 1) * half.y, viewport.z};
    const Transform& transform = Owner().transform;
    return transform.Position() + transform.Rotation() * seen;
}

std::optional<Vector3> ScreenToPlane(Vector2 screen, const Transform& rectangle, const Camera* camera) {
    const Ray ray = RayThrough(screen, camera);
    const Matrix& place = rectangle.LocalToWorld();
    // Don't use the depth axis: list cells have a depth scale of zero.
    const Vector3 normal = Cross(place.Axis(0), place.Axis(1));
    const float towards = Dot(ray.direction, normal);
    // Relative to both lengths, so the rectangle's size doesn't matter. `<=` also catches a
    // rectangle without area, whose normal is zero.
    if (std::abs(towards) <= 1e-6f * normal.Length() * ray.direction.Length()) return std::nullopt;
    // The factor may be negative: a plane behind the ray's origin is hit too.
    return ray.origin + ray.direction * (Dot(place.Point({}) - ray.origin, normal) / towards);
}

std::optional<Vector2> ScreenToLocal(Vector2 screen, const Transform& rectangle, const Camera* camera) {
    const auto point = ScreenToPlane(screen, rectangle, camera);
    if (!point) return std::nullopt;
    return Vector2(rectangle.ToLocal(*point));
}

bool RectangleContains(const Transform& rectangle, Vector2 screen, const Camera* camera) {
    const auto point = ScreenToLocal(screen, rectangle, camera);
    return point && rectangle.LocalRect().Contains(*point);
}

}  // namespace Engine
