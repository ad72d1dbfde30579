#pragma once

namespace Engine {

// Lets templates name the engine's own behaviours.
void RegisterEngineClasses();

}  // namespace Engine
