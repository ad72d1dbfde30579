#pragma once

#include "Engine/Animation/Ease.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// Moves its object between two positions, by a fixed step per frame. Enabled during a move only.
class UiTweenMovePosition : public Engine::Behaviour {
public:
    Engine::Vector3 uiStartPos, uiEndPos;
    Engine::Curve uiMoveCurve;
    float fUiMoveTime = 1;  // in seconds, for the whole distance

    // Puts the object at the start, or at the end if `bForward` is false.
    void SetUpPos(Engine::Vector3 startPos, Engine::Vector3 endPos, float fTime, bool bForward,
                  bool bAnchorsPosMove);
    // These three do nothing during a move. StartMovePos begins at the start or end, the others at the
    // current position, MoveToProgressPos three frames later.
    void StartMovePos(bool bForward, bool bAnchorsPosMove, std::function<void()> moveEndCallBack);
    void ContinueMovePos(bool bForward, bool bAnchorsPosMove, std::function<void()> moveEndCallBack);
    void MoveToProgressPos(float fEndProgress, bool bAnchorsPosMove, bool bForward,
                           std::function<void()> moveEndCallBack);
    void SetUpMovePos(float fProgress, bool bAnchorsPosMove);
    void ClearMoveState();
    float GetMoveDis() const { return (uiEndPos - uiStartPos).Length(); }

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Begin(float endProgress, bool forward, bool anchors, std::function<void()> callback);
    void Apply(float progress);
    void Put(Engine::Vector3 position);
    float TimeScale() const;

    float fProgress = -1;
    float fEndProgress = 1;
    bool bMove = false;
    bool bForward = false;
    bool boolAnchorsPosMove = false;  // moves the anchored position, else the local one
    int framesToWait = 0;
    std::function<void()> EventMoveEndCallBcak;
};

}  // namespace Model
