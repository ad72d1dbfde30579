#pragma once

#include <epoxy/gl.h>

#include "Engine/Render/DeviceTextures.h"
#include "Engine/Render/Material.h"

namespace Engine {

// What is drawn: it decides where the corners of triangles come to lie, and what a shader can read.
enum class Drawing { Canvases, World };

// The compiled passes of the shaders. For Graphics only.
class DevicePrograms {
public:
    static constexpr GLuint ViewBinding = 0;  // of the uniform buffer with a WorldPicture::View

    ~DevicePrograms();

    // What is drawn next goes through this pass, with the values of the material. False when the shader has
    // no such pass, or faulty code, which the log has told once.
    bool Use(const Material& material, int pass, const Texture* mainTexture, Vector2 halfScreen,
             DeviceTextures& textures, Drawing drawing = Drawing::Canvases);
    // What is laid over the next body (WorldPicture::Batch), through the pass that was chosen last.
    void SetLights(const Color& veil, const Color& tint) const;
    void Forget(const Shader& shader);

private:
    struct Program {
        GLuint id = 0;  // 0: its code is faulty
        GLint halfScreen = -1, mainTextureSize = -1, time = -1, veil = -1, tint = -1;
        std::vector<GLint> properties;  // in the order of the shader's
    };
    const std::vector<Program>& Find(const Shader& shader, Drawing drawing);
    static Program Make(const Shader& shader, const std::string& vertexCode, const std::string& pixelCode);

    // One a pass, by the shader's instance id.
    std::map<std::pair<std::uint32_t, Drawing>, std::vector<Program>> programs;
    GLint veil = -1, tint = -1;  // of the pass in use
};

}  // namespace Engine
