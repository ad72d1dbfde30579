/*
 * Walks an object along a path over the current navigation mesh. Setting a destination stores the
 * path's corners in reverse, and each frame raises the speed towards its limit and spends the
 * resulting distance on the corners at the list's end. Moving directly or disabling the agent
 * drops the path.
 */
#include "Engine/Navigation/NavAgent.h"

#include "Engine/Core/Application.h"
#include "Engine/Navigation/NavMesh.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

bool NavAgent::IsOnMesh() const {
    const NavMesh* const mesh = NavSurface::Current();
    return mesh && mesh->Nearest(Owner().transform.Position()).has_value();
}

std::vector<Vector3> NavAgent::PathTo(Vector3 place) const {
    const NavMesh* const mesh = NavSurface::Current();
    return mesh ? mesh->FindPath(Owner().transform.Position(), place) : std::vector<Vector3>();
}

void NavAgent::SetDestination(Vector3 place) {
    path = PathTo(place);
    // Reversed, so that reaching a corner is a cheap pop_back, and front() is the destination.
    std::ranges::reverse(path);
    if (!path.empty()) path.pop_back();  // the current position
}

void NavAgent::Move(Vector3 by) {
    path.clear();
    const NavMesh* const mesh = NavSurface::Current();
    Transform& transform = Owner().transform;
    if (mesh) transform.SetPosition(mesh->Slide(transform.Position(), transform.Position() + by));
}

void NavAgent::OnDisabled() {
    path.clear();
    currentSpeed = 0;
}

void NavAgent::OnFrame() {
    const float seconds = Application::Current().clock.Delta();
    if (path.empty() || seconds <= 0) return;
    const Vector3 left = path.front() - Owner().transform.Position();
    // Tested only on the last leg, so a path that bends close by the destination isn't cut short.
    // Height doesn't count.
    if (path.size() == 1 && Vector2{left.x, left.z}.Length() <= stoppingDistance) return path.clear();
    currentSpeed = std::min(currentSpeed + acceleration * seconds, speed);
    Walk(currentSpeed * seconds);
}

void NavAgent::Walk(float distance) {
    Transform& transform = Owner().transform;
    Vector3 place = transform.Position();
    Vector3 heading;
    // One step can pass several corners: with 0.5 to go and a corner 0.2 away, 0.3 is left for the
    // next leg.
    while (!path.empty() && distance > 0) {
        const Vector3 left = path.back() - place;
        const float length = left.Length();
        if (length > 0.001f) heading = left;
        if (length > distance) {
            place += left * (distance / length);
            break;
        }
        distance -= length;
        place = path.back();
        path.pop_back();
    }
    transform.SetPosition(place);
    // Turns the object only about the vertical axis, so it stays upright on slopes.
    heading.y = 0;
    if (turnsObject && heading.Length() > 0.001f) {
        transform.SetRotation(Quaternion::Look(heading.Normalized()));
    }
}

}  // namespace Engine
