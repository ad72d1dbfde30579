#pragma once

#include "Engine/Ui/Graphic.h"

namespace Engine {

// The root of a visual effect. The graphics below it receive no touches.
class Effect : public Behaviour {
public:
    void OnCreated() override {
        for (Graphic* graphic : Owner().GetAll<Graphic>()) graphic->receivesTouches = false;
    }
};

}  // namespace Engine
