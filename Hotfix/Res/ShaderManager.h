#pragma once

#include <string_view>

#include "Engine/Async/Task.h"

namespace Engine {
class Shader;
}

namespace Hotfix {

// The shaders of windows (ShaderDefine).
class ShaderManager {
public:
    // Loads the shaders. After that, the engine finds them by name until the application ends.
    static Engine::Task<> InitShaders();
    // If there is no such shader, logs it and returns the plain texture shader.
    static Engine::Shader* GetShader(std::string_view name);
};

}  // namespace Hotfix
