#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows by how much a hero's fight power has just changed. Fades in, and disappears two seconds after the
// last change. The template is "UIFightChangeTipItem".
class UIFightChangeTipItemComponent : public AUIBaseComponent {
public:
    void Awake() { alphaGroup->alpha = 0; }
    void Show(std::int64_t deltaFight);

private:
    enum class State { None, Gain, Loss };
    void ShowState(State newState);
    Engine::Task<> HideLater();

    Part<SceneObject> effectNode = Require("effectNode");
    Part<Text> fightText = Require("fightText");
    Part<Engine::OpacityGroup> alphaGroup = Require("alphaGroup");
    Engine::Handle<SceneObject> frameEffect;
    Engine::Tween fade;
    State state = State::None;
    bool isShowing = false;
    int changes = 0;  // only the last one may hide the component
};

}  // namespace Hotfix
