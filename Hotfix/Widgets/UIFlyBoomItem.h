#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class FlyBoom { Large, Little };

// The pieces of a reward that fly out of one object and into another. UIFlyTipsComponent has one for each
// node.
class UIFlyBoomItem : public AUIBaseComponent {
public:
    void Awake();
    void ShowBoomFly(SceneObject& obj, SceneObject& tarObj, FlyBoom size);
    void KillTween() { sequence.KillCompleted(); }

private:
    void FlyPiece(SceneObject& piece, SceneObject& tarObj);

    std::vector<Engine::Handle<SceneObject>> objList;  // used again by the next flight
    Engine::Sequence sequence;
};

}  // namespace Hotfix
