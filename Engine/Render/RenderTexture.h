#pragma once

#include "Engine/Render/Texture.h"

namespace Engine {

class Material;

// A texture that cameras can draw into. Instances are pooled: `Take` reuses a released one of the same kind.
// Without a graphics device they stay empty.
class RenderTexture final : public Texture {
public:
    struct Kind {
        int width = 0, height = 0;
        int depthBits = 0;  // 0, 16 or 24; other values are rounded up
        Filter filter = Filter::Smooth;
        int samples = 1;
        bool operator==(const Kind&) const = default;
    };
    static Handle<RenderTexture> Take(const Kind& kind, std::string name = "TempBuffer");
    static void Release(const Handle<RenderTexture>& texture);
    // Frees a texture instead of pooling it. Does nothing after a release, or if it is null.
    static void Destroy(const Handle<RenderTexture>& texture);

    const Kind& GetKind() const { return kind; }
    // Makes all pixels transparent.
    void Discard();
    // Copies an area, in pixels from the bottom left corner, to a position in another texture.
    void Read(const Rect& part, Texture& into, int x = 0, int y = 0) const;

private:
    explicit RenderTexture(const Kind& kind);
    friend class Graphics;

    Kind kind;
    bool taken = false;
};

// Draws a texture over the whole of another, with a pass of a material that gets it as "_MainTex".
void Blit(Texture& from, RenderTexture& to, Material* material = nullptr, int pass = 0);

}  // namespace Engine
