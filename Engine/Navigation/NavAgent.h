#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

// Moves its object over the scene's navigation mesh. Agents don't avoid each other. Enabling or disabling it
// doesn't move the object; while it is disabled, other code can place the object anywhere.
class NavAgent : public Behaviour {
public:
    float speed = 3.5f, acceleration = 8;  // m/s, m/s²
    float stoppingDistance = 0;            // from the destination
    bool turnsObject = true;               // in the direction of movement

    bool IsOnMesh() const;
    // Stays where it is if there is no path.
    void SetDestination(Vector3 place);
    // Moves immediately, at most to the edge of the mesh, and cancels the path to the destination.
    void Move(Vector3 by);
    // Returns the corners of the path; empty if there is none.
    std::vector<Vector3> PathTo(Vector3 place) const;

    void OnFrame() override;
    void OnDisabled() override;

private:
    void Walk(float distance);
    std::vector<Vector3> path;  // remaining corners of the path, the next one last
    float currentSpeed = 0;
};

}  // namespace Engine
