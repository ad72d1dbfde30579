#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Render/WorldPicture.h"

namespace Engine {

// The graphics device, accessed through OpenGL ES 3. Exists while there is a picture. Textures, shaders and
// static meshes are uploaded when they are first drawn, and freed with their objects.
class Graphics {
public:
    // The calling thread must have a current OpenGL context, which must outlive this object.
    Graphics();
    ~Graphics();
    Graphics(const Graphics&) = delete;
    static Graphics* Current();
    bool IsSoftware() const;  // no graphics card: multisampling is expensive

    // The render target of cameras that have none of their own, in the size in which it is shown. Call
    // SetScreenTarget before drawing.
    RenderTexture& ScreenTarget();
    void SetScreenTarget(int width, int height, int samples);

    // Clears colour and depth, or only the depth if `color` is null.
    void Clear(const RenderTexture& target, const Color* color);
    void Draw(const CanvasPicture& picture, const RenderTexture& target);
    void Draw(const WorldPicture& picture, const RenderTexture& target);
    void Blit(const Texture& from, const RenderTexture& to, const Material* material, int pass);
    // Returns the pixels with straight alpha, rows from the bottom up.
    Bitmap Read(const RenderTexture& from, int x, int y, int width, int height);
    // Draws the screen's target into a part of the window. A dark, blurred copy of it fills the rest.
    void Present(const Rect& part, Vector2 window);
    // Reads what was presented. Call it before the window's buffers are swapped.
    Bitmap ReadWindow(int width, int height);

    void Forget(const Texture& texture);
    void Forget(const Shader& shader);
    void Forget(const StaticMesh& mesh);

private:
    struct Device;
    std::unique_ptr<Device> device;
};

}  // namespace Engine
