#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class FlyBoom { Large, Little };

// Copies of a reward's icon that burst from one object and fly into another. UIFlyTipsComponent has one of
// these for each node.
class UIFlyBoomItem : public AUIBaseComponent {
public:
    void Awake();
    void ShowBoomFly(SceneObject& obj, SceneObject& tarObj, FlyBoom size);
    void KillTween() { sequence.KillCompleted(); }

private:
    void FlyPiece(SceneObject& piece, SceneObject& tarObj);

    std::vector<Engine::Handle<SceneObject>> objList;  // reused by the next flight
    Engine::Sequence sequence;
};

}  // namespace Hotfix
