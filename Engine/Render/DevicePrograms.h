#pragma once

#include <epoxy/gl.h>

#include "Engine/Render/DeviceTextures.h"
#include "Engine/Render/Material.h"

namespace Engine {

// What the vertices belong to. Selects the vertex shader, and the inputs of the pixel shader.
enum class Drawing { Canvases, World };

// Compiles the passes of shaders and keeps their programs. Used by Graphics only.
class DevicePrograms {
public:
    static constexpr GLuint ViewBinding = 0;  // of the uniform buffer with a WorldPicture::View

    ~DevicePrograms();

    // Selects a pass of the material's shader for the following draw calls, and sets its properties. Returns
    // false if the shader has no such pass or doesn't compile, which is logged once.
    bool Use(const Material& material, int pass, const Texture* mainTexture, Vector2 halfScreen,
             DeviceTextures& textures, Drawing drawing = Drawing::Canvases);
    // Sets the veil and tint (see WorldPicture::Batch) for the selected pass.
    void SetLights(const Color& veil, const Color& tint) const;
    void Forget(const Shader& shader);

private:
    struct Program {
        GLuint id = 0;  // 0 if it doesn't compile
        GLint halfScreen = -1, mainTextureSize = -1, time = -1, veil = -1, tint = -1;
        std::vector<GLint> properties;  // in the order of the shader's properties
    };
    const std::vector<Program>& Find(const Shader& shader, Drawing drawing);
    static Program Make(const Shader& shader, const std::string& vertexCode, const std::string& pixelCode);

    // One program per pass, by the shader's instance id.
    std::map<std::pair<std::uint32_t, Drawing>, std::vector<Program>> programs;
    GLint veil = -1, tint = -1;  // of the selected pass
};

}  // namespace Engine
