/*
 * Draws canvases, the world and full-target copies into render textures with OpenGL, shows the
 * screen texture in the window and reads pixels back. The screen must be created with
 * SetScreenTarget before it is cleared, drawn into or presented. Device keeps what has been
 * uploaded, so unchanged canvases and static meshes aren't sent again; the Forget methods drop
 * such entries. The methods share OpenGL's global state: each drawing method sets the depth test,
 * blending and scissor that it needs, and world drawing restores culling and depth writes
 * afterwards.
 */
#include "Engine/Render/Graphics.h"

#include "Engine/Render/DevicePrograms.h"
#include "Engine/Render/StaticMesh.h"
#include "Engine/Ui/Canvas.h"

namespace Engine {
namespace {

// Null outside the lifetime of a Graphics object, so callers of Current must expect null.
Graphics* current = nullptr;

Bitmap ReadBound(int x, int y, int width, int height) {
    Bitmap pixels(width, height);
    glFinish();  // some drivers return pixels before they have finished drawing
    // Rows then follow one another without padding, whatever alignment was set before.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.pixels.data());
    return pixels;
}

// Describes one shader input. Its position in the lists below becomes its attribute index, counted
// from 0, so reordering a list changes which input receives which data.
struct Attribute {
    GLint count;
    GLenum type;
    std::size_t offset;
};
template <class Vertex>
constexpr std::array<Attribute, 0> AttributesOf;
template <>
constexpr std::array AttributesOf<CanvasVertex>{
    Attribute{2, GL_FLOAT, offsetof(CanvasVertex, position)},
    Attribute{2, GL_FLOAT, offsetof(CanvasVertex, uv)},
    Attribute{4, GL_UNSIGNED_BYTE, offsetof(CanvasVertex, color)},
    Attribute{2, GL_UNSIGNED_SHORT, offsetof(CanvasVertex, part)}};
template <>
constexpr std::array AttributesOf<WorldVertex>{Attribute{3, GL_FLOAT, offsetof(WorldVertex, position)},
                                               Attribute{2, GL_FLOAT, offsetof(WorldVertex, uv)},
                                               Attribute{4, GL_UNSIGNED_BYTE, offsetof(WorldVertex, color)},
                                               Attribute{4, GL_BYTE, offsetof(WorldVertex, normal)},
                                               Attribute{4, GL_BYTE, offsetof(WorldVertex, outward)}};

// A vertex buffer with an index buffer, which can be shared.
template <class Vertex>
struct Geometry {
    GLuint array = 0, vertices = 0, indices = 0;
    bool ownsIndices;
    // Used for the canvases only: the version of the picture that was uploaded last.
    std::uint32_t version = 0;

    explicit Geometry(GLuint sharedIndices = 0) : indices(sharedIndices), ownsIndices(sharedIndices == 0) {
        glGenVertexArrays(1, &array);
        glGenBuffers(1, &vertices);
        if (ownsIndices) glGenBuffers(1, &indices);
        // The vertex array must be bound first, because it remembers the index buffer bound below
        // and the vertex buffer of each attribute.
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        GLuint index = 0;
        for (const auto& [count, type, offset] : AttributesOf<Vertex>) {
            glEnableVertexAttribArray(index);
            // Types other than float are normalized: an unsigned byte of 255, an unsigned short of
            // 65535 and a signed byte of 127 all reach the shader as 1.
            glVertexAttribPointer(index++, count, type, type != GL_FLOAT, sizeof(Vertex),
                                  reinterpret_cast<const void*>(offset));
        }
    }
    ~Geometry() {
        glDeleteVertexArrays(1, &array);
        glDeleteBuffers(1, &vertices);
        if (ownsIndices) glDeleteBuffers(1, &indices);
    }
    // A copy would delete the same device objects a second time.
    Geometry(const Geometry&) = delete;

    void Set(std::span<const Vertex> newVertices, std::span<const std::uint32_t> newIndices) const {
        glBindVertexArray(array);
        glBindBuffer(GL_ARRAY_BUFFER, vertices);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(newVertices.size_bytes()), newVertices.data(),
                     GL_STREAM_DRAW);
        // This goes to the index buffer that the bound vertex array remembers. If that buffer is
        // shared, the indices change for everyone who uses it.
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(newIndices.size_bytes()),
                     newIndices.data(), GL_STREAM_DRAW);
    }
};

}  // namespace

struct Graphics::Device {
    DeviceTextures textures;
    DevicePrograms programs;
    std::unique_ptr<RenderTexture> screen;
    Geometry<CanvasVertex> canvases, quad, darkQuad;
    Geometry<WorldVertex> world;
    // The entries borrow the index buffer of `world`: a picture's indices serve its own vertices
    // and those of static meshes, and only the latter's vertices stay on the device.
    std::unordered_map<const StaticMesh*, Geometry<WorldVertex>> staticMeshes;
    GLuint view = 0;
    Material standard{Shader::Find("UI/Default")};
    Texture white{[] {
        Bitmap pixel(1, 1);
        pixel.Fill({1, 1, 1, 1});
        return pixel;
    }()};
    bool isSoftware = false;

    // Draws the bound texture over the whole target.
    void DrawQuad() const { DrawQuad(quad); }
    // Uses the program, texture and target that are bound at the time, so callers set these first.
    // With blending off, the target's pixels are replaced rather than mixed.
    static void DrawQuad(const Geometry<CanvasVertex>& corners) {
        glBindVertexArray(corners.array);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_SCISSOR_TEST);
        glDisable(GL_BLEND);
        glDrawElements(GL_TRIANGLES, 6, GL_UNSIGNED_INT, nullptr);
    }

    // Binds the vertices of a static mesh, or those of the current picture if `mesh` is null. A
    // static mesh is uploaded when it is first drawn; later changes to its vertices have no effect
    // until Forget removes the entry.
    void UseVerticesOf(const StaticMesh* mesh) {
        if (!mesh) return glBindVertexArray(world.array);
        const auto [found, isNew] = staticMeshes.try_emplace(mesh, world.indices);
        glBindVertexArray(found->second.array);
        if (!isNew) return;
        const std::vector<WorldVertex>& vertices = mesh->Vertices();
        glBindBuffer(GL_ARRAY_BUFFER, found->second.vertices);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(WorldVertex)),
                     vertices.data(), GL_STATIC_DRAW);
    }

    // Returns a blurred copy of the screen, for the sides of a window that has another aspect ratio.
    const Texture& BlurredScreen();

private:
    std::vector<std::unique_ptr<RenderTexture>> blurSteps;  // each half as large as the one before
};

// Shrinks the screen by half five times, then enlarges it three times, each time into the next
// larger texture. A screen of 750 by 1334 goes through 375 by 667, 188 by 334, 94 by 167 and 47 by
// 84 down to 24 by 42.
const Texture& Graphics::Device::BlurredScreen() {
    constexpr std::size_t steps = 5, stepsBack = 3;
    // The textures are kept between frames and made anew only when the screen's size has changed.
    // Rounding up keeps each side at least 1.
    if (blurSteps.empty() || blurSteps.front()->Width() != (screen->Width() + 1) / 2 ||
        blurSteps.front()->Height() != (screen->Height() + 1) / 2) {
        blurSteps.clear();
        for (const RenderTexture* larger = screen.get(); blurSteps.size() < steps;
             larger = blurSteps.back().get()) {
            blurSteps.emplace_back(new RenderTexture(
                {.width = (larger->Width() + 1) / 2, .height = (larger->Height() + 1) / 2}));
            blurSteps.back()->SetName("Blurred screen");
        }
    }
    const auto copy = [this](const Texture& from, const RenderTexture& to) {
        programs.Use(standard, 0, &from, {1, 1}, textures);
        textures.DrawInto(to);
        DrawQuad();
    };
    copy(*screen, *blurSteps.front());
    for (std::size_t i = 1; i < steps; ++i) copy(*blurSteps[i - 1], *blurSteps[i]);
    // Upscale in steps, too, or single pixels would be visible.
    for (std::size_t i = steps - 1; i >= steps - stepsBack; --i) copy(*blurSteps[i], *blurSteps[i - 1]);
    // The last enlargement goes into index 5 - 3 - 1 = 1, which has about a quarter of the
    // screen's width and height.
    return *blurSteps[steps - stepsBack - 1];
}

// An OpenGL context must be current here, since constructing the device already creates buffers.
Graphics::Graphics() : device(std::make_unique<Device>()) {
    current = this;
    glGenBuffers(1, &device->view);
    // The buffer stays at this binding point; drawing the world only refills it.
    glBindBufferBase(GL_UNIFORM_BUFFER, DevicePrograms::ViewBinding, device->view);
    // Corners run from -1 to 1 and go with the {1, 1} that copies pass to Use, where canvases pass
    // half the screen's size.
    const auto setQuad = [](const Geometry<CanvasVertex>& geometry, const Color& tint) {
        const std::uint32_t color = Pack(tint);
        const CanvasVertex corners[] = {{{-1, 1}, {0, 1}, color},
                                        {{1, 1}, {1, 1}, color},
                                        {{1, -1}, {1, 0}, color},
                                        {{-1, -1}, {0, 0}, color}};
        const std::uint32_t indices[] = {0, 1, 2, 2, 3, 0};
        geometry.Set(corners, indices);
    };
    setQuad(device->quad, {1, 1, 1, 1});
    setQuad(device->darkQuad, {0.4f, 0.4f, 0.45f, 1});
    // Colors are premultiplied by their opacity, so the source isn't multiplied again. The drawing
    // methods only switch blending on and off and rely on this function.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // llvmpipe is Mesa's renderer that runs on the processor.
    device->isSoftware = renderer.find("llvmpipe") != renderer.npos;
}

Graphics::~Graphics() {
    glDeleteBuffers(1, &device->view);
    // `reset` empties the pointer before it destroys the device, while `current` is still set. A
    // Forget that arrives while the device's own textures are destroyed thus finds null and does
    // nothing.
    device.reset();
    current = nullptr;
}

Graphics* Graphics::Current() { return current; }

RenderTexture& Graphics::ScreenTarget() { return *device->screen; }

bool Graphics::IsSoftware() const { return device->isSoftware; }

void Graphics::SetScreenTarget(int width, int height, int samples) {
    // Multisampling would halve the speed of a software renderer.
    if (device->isSoftware) samples = 1;
    const RenderTexture::Kind kind{.width = width, .height = height, .depthBits = 24, .samples = samples};
    // The samples are reduced before this comparison; otherwise a software renderer would get a
    // new screen at each call that asks for more than one.
    if (device->screen && device->screen->GetKind() == kind) return;
    device->screen.reset(new RenderTexture(kind));
    device->screen->SetName("Screen");
}

// Without a color, only the depth is cleared and the picture stays, so that something can be drawn
// on top of it.
void Graphics::Clear(const RenderTexture& target, const Color* color) {
    device->textures.DrawInto(target);
    // Clearing respects the scissor, which may still have the clip of the last canvas batch.
    glDisable(GL_SCISSOR_TEST);
    // Premultiplied, like what is drawn: red with an opacity of 0.5 becomes (0.5, 0, 0, 0.5).
    if (color) glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
    glClear(color ? GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT : GL_DEPTH_BUFFER_BIT);
}

void Graphics::Draw(const CanvasPicture& picture, const RenderTexture& target) {
    const Vector2 screen = Screen::Size();
    // Converts clips from units of `Screen` to pixels of the target: with a screen 750 wide and a
    // target 1500 wide, x is doubled.
    const Vector2 scale{static_cast<float>(target.Width()) / screen.x,
                        static_cast<float>(target.Height()) / screen.y};
    // The same picture can be drawn repeatedly, or into several targets, with a single upload.
    // Whoever changes a picture must therefore change its version.
    if (device->canvases.version != picture.version) {
        device->canvases.version = picture.version;
        device->canvases.Set(picture.vertices, picture.indices);
    }
    glBindVertexArray(device->canvases.array);
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    for (const CanvasPicture::Batch& batch : picture.batches) {
        const Material& material = batch.material ? *batch.material : device->standard;
        if (!device->programs.Use(material, 0, batch.texture, screen / 2, device->textures)) continue;
        device->textures.DrawInto(target);
        const Vector2 min = batch.clip.Min() * scale, max = batch.clip.Max() * scale;
        // Edges are rounded, not sizes, so clips that touch still do so in pixels: 10.4 to 20.6
        // becomes 10 to 21, a width of 11. An empty clip may give a negative size, which OpenGL
        // rejects, hence the limit of 0.
        const auto left = static_cast<int>(std::round(min.x)), bottom = static_cast<int>(std::round(min.y));
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, std::max(static_cast<int>(std::round(max.x)) - left, 0),
                  std::max(static_cast<int>(std::round(max.y)) - bottom, 0));
        // The last argument is an offset in bytes: a first index of 6 becomes 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(sizeof(std::uint32_t) * batch.firstIndex));
    }
}

void Graphics::Draw(const WorldPicture& picture, const RenderTexture& target) {
    if (picture.batches.empty()) return;
    // Needed even if the batches only use static meshes, because their indices come from this
    // buffer, too.
    device->world.Set(picture.vertices, picture.indices);
    glBindBuffer(GL_UNIFORM_BUFFER, device->view);
    glBufferData(GL_UNIFORM_BUFFER, sizeof picture.view, &picture.view, GL_STREAM_DRAW);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_SCISSOR_TEST);
    // The picture's order counts: translucent batches blend with what is already in the target, so
    // what shows through them must be drawn earlier.
    for (const WorldPicture::Batch& batch : picture.batches) {
        const Material& material = batch.material ? *batch.material : device->standard;
        const bool isOutline = batch.kind == WorldPicture::Batch::Outline,
                   isTranslucent = batch.kind == WorldPicture::Batch::Translucent;
        const Texture* texture = batch.texture ? batch.texture : &device->white;
        if (!device->programs.Use(material, isOutline ? 1 : 0, texture, {1, 1}, device->textures,
                                  Drawing::World))
            continue;
        device->textures.DrawInto(target);
        device->programs.SetLights(batch.veil, batch.tint);
        device->UseVerticesOf(batch.staticMesh);
        (isTranslucent ? glEnable : glDisable)(GL_BLEND);
        (isTranslucent ? glDisable : glEnable)(GL_CULL_FACE);
        // Outlines show only the faces turned away from the viewer, and opaque batches only those
        // turned towards them. Translucent batches show both, since culling is off.
        glCullFace(isOutline ? GL_FRONT : GL_BACK);
        // Translucent surfaces are hidden by nearer opaque ones but don't write their own depth,
        // so they can't hide what is drawn after them.
        glDepthMask(!isTranslucent);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(sizeof(std::uint32_t) * batch.firstIndex));
    }
    // Restore the state for canvases and clearing.
    glDisable(GL_CULL_FACE);
    // While depth writes are off, glClear would leave the depth buffer unchanged.
    glDepthMask(GL_TRUE);
}

// Replaces the whole content of `to`, without blending. If the program can't be used, `to` stays
// as it was.
void Graphics::Blit(const Texture& from, const RenderTexture& to, const Material* material, int pass) {
    if (!device->programs.Use(material ? *material : device->standard, pass, &from, {1, 1}, device->textures))
        return;
    device->textures.DrawInto(to);
    device->DrawQuad();
}

Bitmap Graphics::Read(const RenderTexture& from, int x, int y, int width, int height) {
    device->textures.ReadFrom(from);
    Bitmap pixels = ReadBound(x, y, width, height);
    for (std::size_t i = 0; i < pixels.pixels.size(); i += 4) {
        const int opacity = pixels.pixels[i + 3];
        // Full opacity would change nothing, and an opacity of 0 would mean a division by zero.
        if (opacity == 0 || opacity == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) {
            // Undoes the premultiplication: 64 at an opacity of 128 becomes 64 * 255 / 128 = 127.
            // A color that is slightly larger than its opacity would exceed 255, so it is limited
            // before it becomes a byte.
            pixels.pixels[c] = static_cast<std::uint8_t>(std::min(pixels.pixels[c] * 255 / opacity, 255));
        }
    }
    return pixels;
}

// `part` is the picture's place in the window, in pixels. If it leaves room, the blurred copy is
// drawn first and the picture covers its middle.
void Graphics::Present(const Rect& part, Vector2 window) {
    const auto show = [&](const Texture& texture, const Rect& place, const Geometry<CanvasVertex>& corners) {
        // Draw instead of copying: drivers cache the compiled shader between runs.
        device->programs.Use(device->standard, 0, &texture, {1, 1}, device->textures);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(ToInt(place.x), ToInt(place.y), ToInt(place.width), ToInt(place.height));
        Device::DrawQuad(corners);
    };
    if (part.width < window.x || part.height < window.y) {
        // Scale it to cover the whole window, centred.
        const float factor = std::max(window.x / part.width, window.y / part.height);
        const Vector2 size = part.Size() * factor, corner = (window - size) / 2;
        // BlurredScreen draws into its own targets, and as an argument it is finished before
        // `show` binds the window. Rounding down moves the corner by less than a pixel; the extra
        // pixel keeps the right and top edges covered.
        show(device->BlurredScreen(), {std::floor(corner.x), std::floor(corner.y), size.x + 1, size.y + 1},
             device->darkQuad);
    }
    // The picture isn't scaled: single pixels are enough, and take a third of the time.
    device->screen->filter = Texture::Filter::Sharp;
    show(*device->screen, part, device->quad);
    // The next frame's blur reads this texture, too, and needs neighbouring pixels to be averaged.
    device->screen->filter = Texture::Filter::Smooth;
}

// Returns the pixels as they are in the window, without the division by opacity that Read
// performs.
Bitmap Graphics::ReadWindow(int width, int height) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return ReadBound(0, 0, width, height);
}

void Graphics::Forget(const Texture& texture) {
    if (device) device->textures.Forget(texture);
}

// Must be called before a mesh's address can be reused: entries are found by address, so a new
// mesh in the same place would be drawn with the old vertices.
void Graphics::Forget(const StaticMesh& mesh) {
    if (device) device->staticMeshes.erase(&mesh);
}

void Graphics::Forget(const Shader& shader) {
    if (device) device->programs.Forget(shader);
}

}  // namespace Engine
