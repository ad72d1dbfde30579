#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Scene/Behaviour.h"
#include "Engine/Ui/PointerHandler.h"

namespace Model {

// The press feedback of buttons: the object shrinks a little while it is pressed.
class BtnTweenComponent : public Engine::Behaviour, public Engine::PointerHandler {
public:
    static constexpr float TWEEN_TIME = 0.1f;
    static constexpr float SCALE_MAX = 0.9f;

    void ShowEndTween();

    void OnCreated() override;
    void OnDisabled() override { Let(); }  // nobody tells it any more when the press ends
    bool Handles(Engine::PointerKind kind) const override;
    void OnPointerDown(const Engine::PointerEvent&) override;
    void OnPointerUp(const Engine::PointerEvent&) override { Let(); }
    void OnPointerExit(const Engine::PointerEvent&) override { Let(); }

private:
    void Let();
    bool isPress = false;
    Engine::Tween startTween, endTween;
};

}  // namespace Model
