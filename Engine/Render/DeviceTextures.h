#pragma once

#include <epoxy/gl.h>

#include "Engine/Render/RenderTexture.h"

namespace Engine {

// The textures that the graphics device has, and the targets that are drawn into. For Graphics only.
class DeviceTextures {
public:
    ~DeviceTextures();

    // Makes it the texture of a unit, with what changed since the last time. None binds one without colour.
    void Bind(const Texture* texture, int unit);
    // What is drawn from now on goes there.
    void DrawInto(const RenderTexture& target);
    // What is copied or read from now on comes from there.
    void ReadFrom(const RenderTexture& source);
    void Forget(const Texture& texture);

private:
    struct Entry {
        GLuint texture = 0;
        // Of those that are drawn into. With several samples a second buffer takes the drawing.
        GLuint buffer = 0, depth = 0, samplesBuffer = 0, samplesColor = 0;
        bool hasNewSamples = false;
        bool hasLevels = false;  // smaller copies of itself
    };
    Entry& Find(const Texture& texture);
    static void Upload(const Texture& texture, int from, int to);
    static void MakeTarget(const RenderTexture& target, Entry& entry);
    static void MergeSamples(const Texture& texture, Entry& entry);
    static void Free(const Entry& entry);

    std::unordered_map<std::uint32_t, Entry> entries;  // by instance id, which no later texture gets again
};

}  // namespace Engine
