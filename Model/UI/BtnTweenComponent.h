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
    void OnDisabled() override { Release(); }  // disabled behaviours receive no OnPointerUp
    bool Handles(Engine::PointerKind kind) const override;
    void OnPointerDown(const Engine::PointerEvent&) override;
    void OnPointerUp(const Engine::PointerEvent&) override { Release(); }
    void OnPointerExit(const Engine::PointerEvent&) override { Release(); }

private:
    void Release();
    bool isPress = false;
    Engine::Tween startTween, endTween;
};

}  // namespace Model
