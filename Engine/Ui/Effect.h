#pragma once

#include "Engine/Ui/Graphic.h"

namespace Engine {

// The root of something that only adds light and movement: what is below takes no touches.
class Effect : public Behaviour {
public:
    void OnCreated() override {
        for (Graphic* graphic : Owner().GetAll<Graphic>()) graphic->receivesTouches = false;
    }
};

}  // namespace Engine
