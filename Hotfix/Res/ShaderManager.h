#pragma once

#include <string_view>

#include "Engine/Async/Task.h"

namespace Engine {
class Shader;
}

namespace Hotfix {

// The effects of windows (ShaderDefine).
class ShaderManager {
public:
    // Loads the content's shaders; from then on the engine knows them by name, for the rest of the run.
    static Engine::Task<> InitShaders();
    // The plain texture shader, and a line in the log, when there is none of this name.
    static Engine::Shader* GetShader(std::string_view name);
};

}  // namespace Hotfix
