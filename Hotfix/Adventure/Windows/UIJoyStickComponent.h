#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A stick under the finger, wherever that goes down, with which the player leads his team through the scene
// himself. Its direction counts, not how far it is pulled.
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
