/*
 * Turns clicks into `onClick`, but only while the button can react.
 */
#include "Engine/Ui/Button.h"

namespace Engine {

void Button::OnPointerClick(const PointerEvent&) {
    if (CanReact()) onClick.Raise();
}

}  // namespace Engine
