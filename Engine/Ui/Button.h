/*
 * A control that reports its clicks to any number of listeners.
 */
#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class Button : public Control {
public:
    Listeners<> onClick;

    void OnPointerClick(const PointerEvent&) override;
};

}  // namespace Engine
