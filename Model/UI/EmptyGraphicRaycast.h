#pragma once

#include "Engine/Ui/Graphic.h"

namespace Model {

// Draws nothing, but receives touches.
class EmptyGraphicRaycast : public Engine::Graphic {};

}  // namespace Model
