#pragma once

#include <epoxy/gl.h>

#include "Engine/Render/RenderTexture.h"

namespace Engine {

// Uploads textures to the graphics device, and creates its render targets. Used by Graphics only.
class DeviceTextures {
public:
    ~DeviceTextures();

    // Binds a texture to a texture unit and uploads its changes. If it is null, shaders read black.
    void Bind(const Texture* texture, int unit);
    // Makes this the target of the following draw calls.
    void DrawInto(const RenderTexture& target);
    // Makes this the source of the following copies and reads.
    void ReadFrom(const RenderTexture& source);
    void Forget(const Texture& texture);

private:
    struct Entry {
        GLuint texture = 0;
        // Only for render targets. With multisampling, the second framebuffer receives the draw calls.
        GLuint buffer = 0, depth = 0, samplesBuffer = 0, samplesColor = 0;
        bool hasNewSamples = false;
        bool hasMipmaps = false;
    };
    Entry& Find(const Texture& texture);
    static void Upload(const Texture& texture, int from, int to);
    static void MakeTarget(const RenderTexture& target, Entry& entry);
    static void MergeSamples(const Texture& texture, Entry& entry);
    static void Free(const Entry& entry);

    std::unordered_map<std::uint32_t, Entry> entries;  // by instance id, which is never reused
};

}  // namespace Engine
