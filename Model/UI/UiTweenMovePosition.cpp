/*
 * Moves an object between two positions along a curve. The state is a progress from 0 at
 * uiStartPos to 1 at uiEndPos; OnLateFrame changes it by a fixed step per frame until it reaches
 * fEndProgress. The methods that start a move set up this progress and pass the rest to Begin,
 * which enables the behaviour.
 */
#include "Model/UI/UiTweenMovePosition.h"

#include "Engine/Scene/Fields.h"
#include "Model/UI/FrameStep.h"

namespace Model {

void UiTweenMovePosition::Describe(Engine::Fields& fields) {
    fields("uiStartPos", uiStartPos)("uiEndPos", uiEndPos)("uiMoveCurve", uiMoveCurve);
    fields("fUiMoveTime", fUiMoveTime);
}

void UiTweenMovePosition::OnCreated() {
    // A move may have been started before the object was active.
    if (!bMove && framesToWait == 0) SetEnabled(false);
}

// Progress per second: a move time of 0.5 gives 2. The lower bound of one frame avoids dividing by
// zero and lets a time of 0 finish in about one step.
float UiTweenMovePosition::TimeScale() const { return 1 / std::max(fUiMoveTime, FrameSeconds); }

void UiTweenMovePosition::Put(Engine::Vector3 position) {
    Engine::Transform& transform = Owner().transform;
    if (boolAnchorsPosMove) {
        transform.SetAnchoredPosition(Engine::Vector2(position));
    } else {
        transform.SetLocalPosition(position);
    }
}

void UiTweenMovePosition::Apply(float progress) {
    // Stores the linear progress, before the curve shapes it. Clamping makes a full move land
    // exactly on 0 or 1, which the end test in OnLateFrame relies on.
    fProgress = Engine::Clamp01(progress);
    Put(Engine::Lerp(uiStartPos, uiEndPos, uiMoveCurve(fProgress)));
}

void UiTweenMovePosition::SetUpPos(Engine::Vector3 startPos, Engine::Vector3 endPos, float fTime,
                                   bool forward, bool bAnchorsPosMove) {
    uiStartPos = startPos;
    uiEndPos = endPos;
    fUiMoveTime = fTime;
    boolAnchorsPosMove = bAnchorsPosMove;
    fProgress = forward ? 0 : 1;
    fEndProgress = forward ? 1 : 0;
    Put(forward ? uiStartPos : uiEndPos);
}

void UiTweenMovePosition::Begin(float endProgress, bool forward, bool anchors,
                                std::function<void()> callback) {
    fEndProgress = Engine::Clamp01(endProgress);
    bForward = forward;
    boolAnchorsPosMove = anchors;
    EventMoveEndCallBcak = std::move(callback);
    SetEnabled(true);
}

void UiTweenMovePosition::StartMovePos(bool forward, bool bAnchorsPosMove,
                                       std::function<void()> moveEndCallBack) {
    // While a move is running, the request is ignored and its callback is dropped.
    if (bMove) return;
    Owner().transform.SetLocalPosition(forward ? uiStartPos : uiEndPos);
    fProgress = forward ? 0 : 1;
    bMove = true;
    Begin(forward ? 1 : 0, forward, bAnchorsPosMove, std::move(moveEndCallBack));
}

void UiTweenMovePosition::ContinueMovePos(bool forward, bool bAnchorsPosMove,
                                          std::function<void()> moveEndCallBack) {
    // Unlike StartMovePos, this keeps fProgress, so a forward move stopped at 0.4 goes on from 0.4
    // to 1.
    if (bMove) return;
    bMove = true;
    Begin(forward ? 1 : 0, forward, bAnchorsPosMove, std::move(moveEndCallBack));
}

void UiTweenMovePosition::MoveToProgressPos(float endProgress, bool bAnchorsPosMove, bool forward,
                                            std::function<void()> moveEndCallBack) {
    if (bMove && IsEnabled()) return;
    bMove = false;
    // The move waits for three late frames and takes its first step in the fourth. The direction
    // must lead from the current progress towards endProgress, or the move ends after a single
    // step.
    framesToWait = 3;
    Begin(endProgress, forward, bAnchorsPosMove, std::move(moveEndCallBack));
}

void UiTweenMovePosition::SetUpMovePos(float progress, bool bAnchorsPosMove) {
    bMove = false;
    boolAnchorsPosMove = bAnchorsPosMove;
    if (progress != fProgress) Apply(TimeScale() * progress + (bForward ? 1.0f : 0.0f));
}

void UiTweenMovePosition::ClearMoveState() {
    bMove = false;
    framesToWait = 0;
    // Takes over the end progress without moving the object or running the callback.
    fProgress = fEndProgress;
    SetEnabled(false);
}

void UiTweenMovePosition::OnLateFrame() {
    if (framesToWait > 0) {
        bMove = --framesToWait == 0;
        return;
    }
    if (!bMove) return;
    Apply(fProgress + TimeScale() * FrameSeconds * (bForward ? 1.0f : -1.0f));
    // Stops at the first step that reaches or passes the target, without snapping back: from 0 in
    // steps of 0.1, a target of 0.25 ends at 0.3.
    if (bForward ? fProgress < fEndProgress : fProgress > fEndProgress) return;
    bMove = false;
    SetEnabled(false);
    // Runs after bMove is cleared, because the callback may start the next move, which would
    // otherwise be ignored.
    if (const auto callback = std::exchange(EventMoveEndCallBcak, {})) callback();
}

}  // namespace Model
