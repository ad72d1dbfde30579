#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Render/WorldPicture.h"

namespace Engine {

// The graphics device, spoken to through OpenGL ES 3. There is one while there is a picture; textures and
// shaders reach it when they are first drawn, and it forgets them when they go.
class Graphics {
public:
    // The calling thread must have a current context, which outlives this.
    Graphics();
    ~Graphics();
    Graphics(const Graphics&) = delete;
    static Graphics* Current();
    bool IsSoftware() const;  // no graphics card: each sample costs what a pixel does

    // What cameras without a target draw into; as large as it is shown. It has to be set before anything is
    // drawn.
    RenderTexture& ScreenTarget();
    void SetScreenTarget(int width, int height, int samples);

    // Without a colour only the depth.
    void Clear(const RenderTexture& target, const Color* color);
    void Draw(const CanvasPicture& picture, const RenderTexture& target);
    void Draw(const WorldPicture& picture, const RenderTexture& target);
    void Blit(const Texture& from, const RenderTexture& to, const Material* material, int pass);
    // Rows from the bottom up.
    Bitmap Read(const RenderTexture& from, int x, int y, int width, int height);
    // Scales the screen's target into a part of the window. A dark, blurred copy of it fills the rest.
    void Present(const Rect& part, Vector2 window);
    // What was presented last, before the window is given it to show.
    Bitmap ReadWindow(int width, int height);

    void Forget(const Texture& texture);
    void Forget(const Shader& shader);
    void Forget(const StaticMesh& mesh);

private:
    struct Device;
    std::unique_ptr<Device> device;
};

}  // namespace Engine
