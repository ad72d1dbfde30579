#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

// Walks its object over the scene's navigation mesh. Agents pass through each other. Switching one on or off
// moves nobody; while it is off, others may put the object where they like.
class NavAgent : public Behaviour {
public:
    float speed = 3.5f, acceleration = 8;  // m/s, m/s²
    float stoppingDistance = 0;            // from the destination
    bool turnsObject = true;               // to where it walks

    bool IsOnMesh() const;
    // Without a way there it stays where it is.
    void SetDestination(Vector3 place);
    // At once, as far as the mesh reaches. It ends the way to the destination.
    void Move(Vector3 by);
    // The corners of the way there; empty when there is none.
    std::vector<Vector3> PathTo(Vector3 place) const;

    void OnFrame() override;
    void OnDisabled() override;

private:
    void Walk(float distance);
    Vector3 destination;
    std::vector<Vector3> way;  // corners still to reach, the next one last
    float pace = 0;
};

}  // namespace Engine
