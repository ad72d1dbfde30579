#pragma once

#include "Engine/Scene/Behaviour.h"

class Gradient;
namespace Engine {
class Graphic;
}

namespace Model {

// Fades its graphics in or out, by a fixed step per frame. Enabled during a fade only. After a fade-out, the
// object is outside of the camera's range until the next one.
class UiTweenAlpha : public Engine::Behaviour {
public:
    bool bInvolveChild = true;  // also fades all graphics and gradients below
    float fTime = 1;            // in seconds

    // Does nothing if the object isn't active.
    void Play(bool bForward, std::function<void()> playFinshCallback);

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void Collect();
    void Apply(float alpha);

    std::vector<Engine::Handle<Engine::Graphic>> ltTweenGraphiceObj;
    std::vector<Engine::Handle<Gradient>> ltTweenGradinet;
    bool collected = false;
    bool bForward = false;
    bool bMove = false;
    bool wasEnabled = false;
    float fTimerIndex = 0;
    std::function<void()> EvenetPlayFinsh;
};

}  // namespace Model
