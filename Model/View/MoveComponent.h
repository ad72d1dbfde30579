#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class AnimatorComponent;
class Creature;

// Moves a creature's model: on the scene's navigation mesh, by a joystick, or in a straight line within a
// given time. There is one move at a time. Distances ignore the height.
class MoveComponent : public Component {
public:
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;
    using Callback = std::function<void()>;

    void Awake();

    // Moves in a straight line for `milliseconds`, playing the animation `action`. Calls `cb` before it
    // stops, which also ends a move that `cb` has started.
    void MoveToDest(Vector3 destination, int milliseconds, Callback cb, bool isTurn, std::string action);
    // Walks there on the navigation mesh.
    void MoveToDest(Vector3 destination, Callback cb);
    // Moves one step. Does nothing if the direction hasn't changed.
    void MoveToDir(Vector3 dir);
    // Ends a timed move immediately, at its destination.
    void Arrive();
    void Stop();
    bool IsArrived() const { return isArrived; }

    // Turn smoothly during a move. Without one, the creature turns during its next move.
    void Turn(Vector3 target, float seconds);
    void Turn(float angle, float seconds);
    void Turn(Quaternion to, float seconds);
    void Turn2D(Vector3 dir, float seconds);
    void TurnImmediately(Quaternion to);
    void TurnImmediately(Vector3 target);
    void TurnImmediately(float angle);

    void InitPosAndRot(Vector3 pos, Quaternion rot);
    // Sets the speed of members of a walking team, leading or not.
    void SetTeamLeader(bool isTeamLeader);
    void SetAutoExplore();
    void SetNavAgentIsStoped(bool stopped) { agent->SetEnabled(!stopped); }
    // Returns the sum of the distances from here to each corner of the path, to compare who is nearest.
    // Without a path, the largest float.
    float GetPathDis(Vector3 place);

    void Update(int frameTime);
    void Dispose() override;

private:
    void StepTurn();
    bool StepMove(int frameTime);
    void End();

    Ref<Creature> creature;
    Ref<AnimatorComponent> animator;
    Engine::Handle<Engine::NavAgent> agent;

    bool isArrived = true;
    bool useNav = false;
    bool hasDest = false;  // false for a step by the joystick
    Callback moveFinished;
    Vector3 dest, ori;
    int movingTime = 0, duration = 0;  // in ms, of a timed move
    std::string actionName;
    Vector3 lastDir;

    Quaternion from, to;
    float turned = std::numeric_limits<float>::max(), turnTime = 0.1f;  // in seconds
};

}  // namespace Model
