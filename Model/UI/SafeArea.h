#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// Keeps a panel out of the screen's notches and rounded corners, by its anchors.
class SafeArea : public Engine::Behaviour {
public:
    enum class SimDevice { None, iPhoneX, iPhoneXsMax };
    // The device whose notch is simulated. In editor mode only.
    static inline SimDevice Sim = SimDevice::None;

    bool ConformX = true, ConformY = true;

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnFrame() override { Refresh(); }

private:
    void Refresh();
    Engine::Rect LastSafeArea;
};

}  // namespace Model
