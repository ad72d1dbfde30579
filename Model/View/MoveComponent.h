#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class AnimatorComponent;
class Creature;

// Moves a creature's model: over the scene's navigation mesh, by a joystick, or straight to a place in a
// given time. There is one move at a time. Distances are those on the ground.
class MoveComponent : public Component {
public:
    using Vector3 = Engine::Vector3;
    using Quaternion = Engine::Quaternion;
    using Callback = std::function<void()>;

    void Awake();

    // Straight there in so many milliseconds, playing that state meanwhile. The callback runs before the move
    // is stopped: a move that begins inside it ends there.
    void MoveToDest(Vector3 destination, int milliseconds, Callback cb, bool isTurn, std::string action);
    // Walks there over the mesh.
    void MoveToDest(Vector3 destination, Callback cb);
    // One step. The same direction again is no other one.
    void MoveToDir(Vector3 dir);
    // A move that takes a time ends now, where it leads.
    void Arrive();
    void Stop();
    bool IsArrived() const { return isArrived; }

    // Smoothly, while a move is under way; who stands turns with his next move.
    void Turn(Vector3 target, float seconds);
    void Turn(float angle, float seconds);
    void Turn(Quaternion to, float seconds);
    void Turn2D(Vector3 dir, float seconds);
    void TurnImmediately(Quaternion to);
    void TurnImmediately(Vector3 target);
    void TurnImmediately(float angle);

    void InitPosAndRot(Vector3 pos, Quaternion rot);
    // As all members of a walking team, leading or not.
    void SetTeamLeader(bool isTeamLeader);
    void SetAutoExplore();
    void SetNavAgentIsStoped(bool stopped) { agent->SetEnabled(!stopped); }
    // The distances from where it stands to every corner of the way, added up: a measure for who is nearest.
    // The largest number when there is no way.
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
    bool hasDest = false;  // a step of the joystick has none
    Callback moveFinished;
    Vector3 dest, ori;
    int movingTime = 0, duration = 0;  // in ms, of a timed move
    std::string actionName;
    Vector3 lastDir;

    Quaternion from, to;
    float turned = std::numeric_limits<float>::max(), turnTime = 0.1f;  // in seconds
};

}  // namespace Model
