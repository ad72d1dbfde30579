#pragma once

#include "Engine/Ui/Graphic.h"

namespace Model {

// Draws nothing, and still takes touches.
class EmptyGraphicRaycast : public Engine::Graphic {};

}  // namespace Model
