#pragma once

namespace Engine {

// Makes the engine's behaviours available to templates.
void RegisterEngineClasses();

}  // namespace Engine
