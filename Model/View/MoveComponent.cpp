/*
 * Runs a creature's moves in three modes, told apart by `useNav` and `hasDest`. In a timed move
 * the agent is off and StepMove interpolates the position; on a walk the agent moves the model and
 * StepMove just checks the distance; a step in a direction has no destination, so it lasts until
 * Stop or another move. Update turns and moves the creature while `isArrived` is false. Reaching
 * the destination or the time limit leads to End, which calls the callback and then Stop. Awake
 * has to run first, because the moves use the creature, animator and agent it looks up.
 */
#include "Model/View/MoveComponent.h"

#include "Engine/Core/Application.h"
#include "Model/Core/GameDefine.h"
#include "Model/View/ActionNameDefine.h"
#include "Model/View/AnimatorComponent.h"
#include "Model/View/Creature.h"
#include "Model/View/PositionHelper.h"

namespace Model {
namespace {

constexpr float ManualStep = 0.33f;  // metres

bool IsRotation(Engine::Quaternion q) { return q.x != 0 || q.y != 0 || q.z != 0 || q.w != 0; }

}  // namespace

void MoveComponent::Awake() {
    creature = GetParent<Creature>();
    animator = creature->GetComponent<AnimatorComponent>();
    agent = &creature->Model().GetOrAdd<Engine::NavAgent>();
    agent->SetEnabled(false);
    agent->stoppingDistance = 1.2f;
    agent->turnsObject = false;
    agent->speed = 10.08f;
    agent->acceleration = 120;
}

void MoveComponent::MoveToDest(Vector3 destination, int milliseconds, Callback cb, bool isTurn,
                               std::string action) {
    const Vector3 now = creature->Position();
    // Already there: the new callback runs at once, and Stop drops that of a move in progress
    // without calling it.
    if (PositionHelper::Distance2D(now, destination) < GameDefine::MIN_ARRIVAL_DIS) {
        if (cb) cb();
        return Stop();
    }
    agent->SetEnabled(false);
    actionName = std::move(action);
    useNav = false;
    movingTime = 0;
    duration = milliseconds;
    isArrived = false;
    hasDest = true;
    moveFinished = std::move(cb);
    ori = now;
    // Keeping the starting height makes the move horizontal.
    dest = {destination.x, now.y, destination.z};
    if (isTurn) Turn(dest, 0.1f);
}

void MoveComponent::MoveToDest(Vector3 destination, Callback cb) {
    if (PositionHelper::Distance2D(creature->Position(), destination) <= agent->stoppingDistance) {
        if (cb) cb();
        return Stop();
    }
    moveFinished = std::move(cb);
    isArrived = false;
    dest = destination;
    useNav = true;
    hasDest = true;
    duration = 0;
    agent->SetEnabled(true);
    agent->turnsObject = true;
    agent->SetDestination(dest);
    animator->PlayWithTrans(ActionNameDefine::RUN);
}

void MoveComponent::MoveToDir(Vector3 dir) {
    // A zero `lastDir` doesn't block a step, so the first call gets through.
    if (!(lastDir == Vector3()) && lastDir == dir) return;
    useNav = true;
    hasDest = false;
    isArrived = false;
    Turn2D(dir, 0.1f);
    lastDir = dir;
    agent->SetEnabled(true);
    agent->Move(lastDir * ManualStep);
    animator->PlayWithTrans(ActionNameDefine::RUN);
}

void MoveComponent::Stop() {
    isArrived = true;
    moveFinished = nullptr;
    movingTime = 0;
    duration = 0;
    if (agent) agent->SetEnabled(false);
    if (animator) animator->PlayWithTrans(ActionNameDefine::IDLE);
}

void MoveComponent::Arrive() {
    if (isArrived || !hasDest || useNav) return;
    creature->SetPosition(dest);
    End();
}

void MoveComponent::Turn(Vector3 target, float seconds) {
    Turn(PositionHelper::GetVector3ToQuaternion(creature->Position(), target), seconds);
}

void MoveComponent::Turn(float angle, float seconds) {
    Turn(PositionHelper::GetAngleToQuaternion(angle), seconds);
}

void MoveComponent::Turn2D(Vector3 dir, float seconds) { Turn(creature->Position() + dir, seconds); }

void MoveComponent::Turn(Quaternion goal, float seconds) {
    if (!IsRotation(goal)) return;  // to its own position
    to = goal;
    from = creature->Rotation();
    turnTime = seconds;
    turned = 0;
}

void MoveComponent::TurnImmediately(Quaternion goal) {
    if (IsRotation(goal)) creature->SetRotation(goal);
}

void MoveComponent::TurnImmediately(Vector3 target) {
    TurnImmediately(PositionHelper::GetVector3ToQuaternion(creature->Position(), target));
}

void MoveComponent::TurnImmediately(float angle) {
    TurnImmediately(PositionHelper::GetAngleToQuaternion(angle));
}

void MoveComponent::InitPosAndRot(Vector3 pos, Quaternion rot) {
    // The agent is off while the position is set, and is enabled again if it's on the mesh.
    agent->SetEnabled(false);
    creature->SetPosition(pos);
    TurnImmediately(rot);
    agent->SetEnabled(agent->IsOnMesh());
}

void MoveComponent::SetTeamLeader(bool /*isTeamLeader*/) {
    agent->stoppingDistance = 1;
    agent->speed = 6.5f;
    agent->acceleration = 10;
}

void MoveComponent::SetAutoExplore() { agent->speed = 11; }

float MoveComponent::GetPathDis(Vector3 place) {
    const std::vector<Vector3> corners = agent->PathTo(place);
    agent->SetEnabled(false);
    if (corners.empty()) return std::numeric_limits<float>::max();
    // Corners at 0, 3 and 5 m on a straight line give 0 + 3 + 5 = 8.
    float sum = 0;
    for (const Vector3 corner : corners) sum += (corner - corners.front()).Length();
    return sum;
}

void MoveComponent::StepTurn() {
    // With a `turnTime` of 0.1 and frames of 0.04 s, the factors are 0.4, 0.8 and 1; then `turned`
    // is 0.12 and the turn is over. A time of 0 completes it in one step.
    if (turned > turnTime) return;
    turned += Engine::Application::Current().clock.Delta();
    creature->SetRotation(Slerp(from, to, turnTime > 0 ? Engine::Clamp01(turned / turnTime) : 1));
}

// Returns false when the move has ended.
bool MoveComponent::StepMove(int frameTime) {
    // With a duration of 100 and frames of 50 ms, progress is 0.5, then 1, and the third update
    // ends the move at the latest. A duration of 0 skips this check: one step goes to the
    // destination, and the distance check ends the move in the next update.
    if (duration != 0 && movingTime >= duration) return false;
    const float reach = useNav ? agent->stoppingDistance : GameDefine::MIN_ARRIVAL_DIS;
    if (PositionHelper::Distance2D(creature->Position(), dest) <= reach) return false;
    if (useNav) return true;
    movingTime += frameTime;
    const float progress = duration == 0 ? 1 : static_cast<float>(movingTime) / static_cast<float>(duration);
    creature->SetPosition(Lerp(ori, dest, progress));
    animator->Play(actionName);
    return true;
}

void MoveComponent::Update(int frameTime) {
    if (isArrived || !creature->HasModel()) return;
    StepTurn();
    if (hasDest && !StepMove(frameTime)) End();
}

void MoveComponent::End() {
    // The callback may dispose this component, which leaves `life` empty. It is copied because it
    // may also start a move, which replaces `moveFinished` while it runs.
    const Ref<MoveComponent> life(this);
    if (const Callback finished = moveFinished) finished();
    if (life) Stop();
}

void MoveComponent::Dispose() {
    if (IsDisposed()) return;
    // Unlike Stop, this leaves the agent and the animator alone.
    isArrived = true;
    moveFinished = nullptr;
    Component::Dispose();
}

}  // namespace Model
