#pragma once

#include <epoxy/gl.h>

#include "Engine/Render/DeviceTextures.h"
#include "Engine/Render/Material.h"

namespace Engine {

// The compiled passes of the shaders. For Graphics only.
class DevicePrograms {
public:
    ~DevicePrograms();

    // What is drawn next goes through this pass, with the values of the material. False when the shader has
    // no such pass, or faulty code, which the log has told once.
    bool Use(const Material& material, int pass, const Texture* mainTexture, Vector2 halfScreen,
             DeviceTextures& textures);
    void Forget(const Shader& shader);

private:
    struct Program {
        GLuint id = 0;  // 0: its code is faulty
        GLint halfScreen = -1, mainTextureSize = -1, time = -1;
        std::vector<GLint> properties;  // in the order of the shader's
    };
    const std::vector<Program>& Find(const Shader& shader);
    static Program Make(const Shader& shader, const std::string& code);

    // One a pass, by the shader's instance id.
    std::unordered_map<std::uint32_t, std::vector<Program>> programs;
};

}  // namespace Engine
