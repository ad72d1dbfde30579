#pragma once

#include "Engine/Render/Texture.h"

namespace Engine {

class Material;

// A texture that cameras draw into. They come from a pool: take one, release it, and the next who wants the
// same kind gets it again. Without a picture they exist, and stay empty.
class RenderTexture final : public Texture {
public:
    struct Kind {
        int width = 0, height = 0;
        int depthBits = 0;  // 0, 16 or 24; any other request counts as the next higher one
        Filter filter = Filter::Smooth;
        int samples = 1;
        bool operator==(const Kind&) const = default;
    };
    static Handle<RenderTexture> Take(const Kind& kind, std::string name = "TempBuffer");
    static void Release(const Handle<RenderTexture>& texture);
    // Out of the pool for good; harmless after a release, and for none.
    static void Destroy(const Handle<RenderTexture>& texture);

    const Kind& GetKind() const { return kind; }
    // Its content is not needed any more.
    void Discard();
    // Puts a part of it, in pixels from the bottom left corner, into a texture at a place.
    void Read(const Rect& part, Texture& into, int x = 0, int y = 0) const;

private:
    explicit RenderTexture(const Kind& kind);
    friend class Graphics;

    Kind kind;
    bool taken = false;
};

// Draws one texture over the whole of another through a pass of a material, which gets it as "_MainTex".
void Blit(Texture& from, RenderTexture& to, Material* material = nullptr, int pass = 0);

}  // namespace Engine
