#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A joystick that appears under the finger, wherever that touches. The player moves his team with it; only
// its direction matters, not the distance.
class UIJoyStickComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnHide() override { Stop(); }
    void Stop();

private:
    void Begin(const Engine::PointerEvent& event);
    void Pull(const Engine::PointerEvent& event);
    void SetActive(bool shown);

    static constexpr float radius = 120;  // in pixels
    Part<SceneObject> bg = Require("BgImage"), stick = Require("stickImage");
    Engine::Vector2 startScreenPos;
    bool isBeginDrag = false;
};

}  // namespace Hotfix
