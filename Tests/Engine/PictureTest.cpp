/*
 * Draws small interfaces and checks the pixels, or checks the meshes, drawing order and memory
 * behind them without drawing. Each PictureTest calls Open first, since it creates the display,
 * the canvas component and the atlas that Add takes its sprites from. Look then renders the scene
 * through the interface camera and returns a copy of the pixels. The last two tests need no scene
 * and work on PNG data and pooled render textures directly.
 */
#include <SDL.h>
#include <gtest/gtest.h>
#include <malloc.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Display.h"
#include "Engine/Render/FontFace.h"
#include "Engine/Render/GlyphAtlas.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Outline.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/WhiteTexture.h"
#include "Practice/Pack/Content.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

// Returns the bytes of a PNG file in one colour; a default Color is opaque white.
std::string Png(int width, int height, const Color& color) {
    Bitmap pixels(width, height);
    pixels.Fill(color);
    return WritePng(pixels);
}

// A canvas of 100 x 100 pixels, which is rendered if a test needs pixels.
struct PictureTest : testing::Test {
    // Declared first, so it is created before the scene objects and destroyed after the display
    // and the atlas.
    Application app{{.time = Clock::Mode::Stepped}};
    std::optional<Display> display;
    SceneObject& canvas = SceneObject::Create("canvas", nullptr, true);
    std::unique_ptr<SpriteAtlas> atlas;

    // Offscreen suits tests that look at pixels, None those that read only meshes, versions or
    // positions. Call it once, before Add.
    void Open(Display::Kind kind) {
        display.emplace(app, kind);
        Screen::SetSize({100, 100});
        canvas.Add<Canvas>();
        std::vector<SpriteAtlas::Picture> pictures;
        pictures.push_back({"white", Png(2, 2, {})});
        pictures.push_back({"red", Png(8, 4, {1, 0, 0, 1})});
        atlas = SpriteAtlas::FromPictures("colours", std::move(pictures));
    }
    // The middle of the screen is (0, 0).
    Image& Add(SceneObject& parent, const char* sprite, const Rect& place, const Color& color = {}) {
        auto& object = SceneObject::Create(sprite, &parent, true);
        object.transform.SetSize(place.Size());
        // The position is that of the middle: {-50, -50, 50, 100} gives a size of 50 x 100 around
        // (-25, 0) and covers the left half of the screen.
        object.transform.SetAnchoredPosition(place.Center());
        auto& image = object.Add<Image>();
        image.SetSprite(atlas->Get(sprite));
        image.SetColor(color);
        return image;
    }
    // Renders the interface as it is now.
    Bitmap Look(int samples = 1) {
        // Taken from the pool and given back below, once its pixels have been read.
        const auto target =
            RenderTexture::Take({.width = 100, .height = 100, .depthBits = 24, .samples = samples});
        Camera& camera = Camera::Interface();
        camera.target = target;
        camera.Render();
        // The camera must not go on drawing into a texture that returns to the pool.
        camera.target = nullptr;
        Texture copy(Bitmap(100, 100));
        target->Read({0, 0, 100, 100}, copy);
        RenderTexture::Release(target);
        return copy.Pixels();
    }
    // Row 0 is the lowest, so the canvas point (x, y) is at pixel (x + 50, y + 50). The four bytes
    // are copied because a byte pointer needn't be aligned for a 32-bit read.
    static std::uint32_t At(const Bitmap& picture, int x, int y) {
        std::uint32_t value;
        std::memcpy(&value, picture.At(x, y), 4);
        return value;
    }
};

// The bytes are red, green, blue, alpha in memory, which makes red the lowest byte of a
// little-endian number.
constexpr std::uint32_t Red = 0xff0000ff, White = ~0u, Nothing = 0;

}  // namespace

TEST_F(PictureTest, CanvasesClipAndFadeTheirGraphics) {
    Open(Display::Kind::Offscreen);
    Image& back = Add(canvas, "red", {-50, -50, 50, 100});
    back.Owner().Add<ClipArea>();
    Add(back.Owner(), "white", {0, -10, 50, 20},
        {1, 1, 1, 1});  // begins in the middle of `back`: half of it is clipped
    Image& hidden = Add(canvas, "white", {10, 10, 10, 10});
    // Only the depth is out of range: in x and y it would cover pixel (65, 65).
    hidden.Owner().transform.SetLocalPosition({15, 15, 9999999});
    Image& faded = Add(canvas, "red", {20, -40, 20, 20});
    faded.Owner().Add<OpacityGroup>().alpha = 0.5f;
    const Bitmap picture = Look();
    EXPECT_EQ(At(picture, 0, 0), Red);
    EXPECT_EQ(At(picture, 24, 50), Red);
    // The child's middle is 25 right of its parent's, at 0, so it covers the columns 25 to 74 and
    // the rows 40 to 59. The clip area ends after column 49.
    EXPECT_EQ(At(picture, 25, 50), White);
    EXPECT_EQ(At(picture, 49, 59), White);
    EXPECT_EQ(At(picture, 49, 60), Red);
    EXPECT_EQ(At(picture, 50, 50), Nothing) << "beyond the clip area";
    EXPECT_EQ(At(picture, 65, 65), Nothing) << "beyond the camera's depth";
    // Half the opacity halves alpha alone; the red value below stays at 255.
    EXPECT_NEAR(picture.At(80, 20)[3], 128, 1);
    EXPECT_EQ(picture.At(80, 20)[0], 255);

    // The image still exists but its sprite is gone with the atlas.
    atlas.reset();
    EXPECT_EQ(At(Look(), 0, 0), Nothing) << "unloaded sprites aren't drawn";
}

TEST_F(PictureTest, FineStripesTurnGreyWhenTheyAreDrawnMuchSmaller) {
    Open(Display::Kind::Offscreen);
    Bitmap stripes(161, 83);
    for (int i = 0; i < stripes.width * stripes.height; ++i) {
        // The column decides the colour. With an odd width, i % 2 alone would shift every other
        // row and make a chequerboard.
        const std::uint32_t pixel = i % stripes.width % 2 ? White : Pack({0, 0, 0, 1});
        std::memcpy(&stripes.pixels[4u * static_cast<unsigned>(i)], &pixel, 4);
    }
    Texture texture(std::move(stripes));
    auto& object = SceneObject::Create("stripes", &canvas, true);
    object.transform.SetSize({40, 20});
    object.Add<RawImage>().SetTexture(&texture);
    const Bitmap picture = Look();
    // Four texels share a pixel, so a plain lookup would pick black or white; only averaging gives
    // 128. The object covers the columns 30 to 69, and its two outermost are left out.
    for (int x = 31; x < 69; ++x) EXPECT_NEAR(picture.At(x, 50)[0], 128, 2) << x;
}

TEST_F(PictureTest, APartOfATextureIsVisibleFromBothSides) {
    Open(Display::Kind::Offscreen);
    Bitmap pixels(4, 1);  // white, white, red, blue
    pixels.Fill({});
    // Blue is the third byte in memory, hence bits 16 to 23.
    constexpr std::uint32_t blue = 0xffff0000;
    std::memcpy(pixels.At(2, 0), &Red, 4);
    std::memcpy(pixels.At(3, 0), &blue, 4);
    Texture texture(std::move(pixels));
    auto& object = SceneObject::Create("part", &canvas, true);
    object.transform.SetSize({40, 20});
    auto& image = object.Add<RawImage>();
    image.SetTexture(&texture);
    const auto colours = [&] {  // left and right, roughly: the texture is drawn much larger
        const Bitmap picture = Look();
        std::string seen;
        // The object covers 30 to 69 and shows two texels, so 40 and 60 are near their middles.
        for (const int x : {40, 60}) {
            const auto* pixel = picture.At(x, 50);
            // Only white has any green, so green is tested first.
            seen += pixel[1] > 128 ? "white " : pixel[0] > pixel[2] ? "red " : "blue ";
        }
        return seen;
    };
    // The window is given in fractions of the texture: this is its left half, the two white
    // texels.
    image.SetWindow({0, 0, 0.5f, 1});
    EXPECT_EQ(colours(), "white white ");
    image.SetWindow({0.5f, 0, 0.5f, 1});
    EXPECT_EQ(colours(), "red blue ");
    // Half a turn shows the back, which must be drawn too, with left and right swapped.
    object.transform.SetLocalEulerAngles({0, 180, 0});
    EXPECT_EQ(colours(), "blue red ");
}

TEST_F(PictureTest, AMinimizedWindowIsNotDrawn) {
    Open(Display::Kind::Offscreen);
    // Sends a window event, runs a step and tells whether the painter made a new version. The
    // image added each time makes sure that there is something new to draw; without it the version
    // could stay the same in a visible window too.
    const auto frame = [&](int change) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<std::uint8_t>(change);
        SDL_PushEvent(&event);
        const std::uint32_t before = CanvasPainter::Instance().Last().version;
        Add(canvas, "red", {0, 0, 10, 10});
        app.Step();
        return CanvasPainter::Instance().Last().version != before;
    };
    EXPECT_FALSE(frame(SDL_WINDOWEVENT_MINIMIZED));
    EXPECT_TRUE(frame(SDL_WINDOWEVENT_RESTORED));
}

TEST_F(PictureTest, MultisamplingSmoothsRotatedEdges) {
    Open(Display::Kind::Offscreen);
    Image& image = Add(canvas, "red", {-30, -30, 60, 60});
    // Counts pixels that are neither empty nor opaque. Index 3 is the alpha byte of the first
    // pixel, and each pixel takes 4 bytes.
    const auto halfTones = [&](int samples) {
        const Bitmap picture = Look(samples);
        EXPECT_EQ(At(picture, 50, 50), Red);
        EXPECT_EQ(At(picture, 2, 2), Nothing);
        int count = 0;
        for (std::size_t i = 3; i < picture.pixels.size(); i += 4) {
            count += picture.pixels[i] > 0 && picture.pixels[i] < 255;
        }
        return count;
    };
    image.Owner().transform.SetLocalEulerAngles({0, 0, 10});
    // With one sample a pixel is either inside or outside the square. Four samples give steps
    // between along the slanted edges, which are 240 pixels long together.
    EXPECT_EQ(halfTones(1), 0);
    EXPECT_GT(halfTones(4), 100);
}

TEST_F(PictureTest, MaterialsDrawWithTheirShaders) {
    Open(Display::Kind::Offscreen);
    const auto shader = Shader::FromText(R"(shader Test/Bands
uniform vec4 _Left = 0, 1, 0, 1;
uniform sampler2D _Other;
uniform float _Border;
vec4 Pixel() { return place.x < _Border ? _Left : texture(_Other, uv); }
)");
    ASSERT_EQ(Shader::Find("Test/Bands"), shader.get());
    Material material(shader.get());
    Texture other(Bitmap(1, 1));
    // Changes the pixels after the texture was made; the drawing below must show the red.
    other.ChangePixels().Fill({1, 0, 0, 1});
    material.Set("_Other", Handle<Texture>(&other));
    material.Set("_Border", 10.0f);
    // The shader declares no such uniform, so the value isn't kept and reads back as 0.
    material.Set("_Unknown", 1.0f);
    // Never set on the material, so it comes from the default in the shader's text.
    EXPECT_EQ(material.Get<Color>("_Left"), (Color{0, 1, 0, 1}));
    EXPECT_EQ(material.Copy()->Get<float>("_Border"), 10);
    EXPECT_EQ(material.Get<float>("_Unknown"), 0);

    Image& image = Add(canvas, "white", {-50, -50, 100, 100});
    image.SetMaterial(&material);
    Bitmap picture = Look();
    // `place` counts from the middle of the canvas: pixel 59 has its centre at 9.5, left of the
    // border at 10, and pixel 60 at 10.5.
    EXPECT_EQ(At(picture, 59, 50), 0xff00ff00);
    EXPECT_EQ(At(picture, 60, 50), Red);

    const auto faulty = Shader::FromText("shader Test/Faulty\nvec4 Pixel() { return nonsense; }\n");
    material.SetShader(faulty.get());
    // Made only now, because the faulty text is complained about when it is drawn, not when it is
    // read.
    const ExpectedLog expected{"Test/Faulty"};
    Look();
    EXPECT_EQ(At(Look(), 50, 50), Nothing);
    // Two pictures were drawn, but the complaint is logged once.
    EXPECT_EQ(expected.Count(), 1);
}

TEST_F(PictureTest, ThePracticeShadersWork) {
    Open(Display::Kind::Offscreen);
    Image& image = Add(canvas, "white", {-50, -50, 100, 100});
    for (const auto& file : std::filesystem::directory_iterator(Practice::ContentFolder() / "Shaders")) {
        std::ostringstream text;
        text << std::ifstream(file.path()).rdbuf();
        const auto shader = Shader::FromText(text.str());
        ASSERT_NE(shader, nullptr) << file;
        Material material(shader.get());
        image.SetMaterial(&material);
        // Proves only that the shader draws something: the picture must differ from an empty one.
        EXPECT_NE(Look().pixels, Bitmap(100, 100).pixels) << file;
    }
}

TEST_F(PictureTest, TextStaysCorrectWhenTheGlyphAtlasIsCleared) {
    Open(Display::Kind::Offscreen);
    auto& object = SceneObject::Create("text", &canvas, true);
    object.transform.SetSize({30, 30});
    object.transform.SetLocalScale({3, 3, 1});  // blends its edges with its neighbours in the atlas
    auto& text = object.Add<Text>();
    text.SetStyle({.alignment = Alignment::MiddleCenter});
    text.SetText("H");

    GlyphAtlas& glyphs = GlyphAtlas::Instance();
    // A solid block fills its part of the atlas, so text that kept outdated coordinates would show
    // pieces of it.
    const FontFace& face = Font::BuiltIn().FaceFor(U'█', FontStyle::Normal);
    const std::uint32_t block = face.Glyph(U'█');
    const std::uint32_t version = glyphs.Version();
    // Each size needs a glyph of its own, so the atlas fills up until it is cleared and its
    // version changes. Drawing in every round keeps the text in use meanwhile.
    for (float size = 300; glyphs.Version() == version; size -= 0.25f) {
        glyphs.Find(face, FontStyle::Normal, block, size, 0);
        Look();
    }
    const Bitmap picture = Look();
    int edges = 0;
    // Counts changes between empty and covered going up the column. One bar gives two: into it and
    // out of it.
    for (int y = 1; y < 100; ++y) edges += (picture.At(50, y)[3] > 0) != (picture.At(50, y - 1)[3] > 0);
    EXPECT_EQ(edges, 2) << "the middle column must contain only the bar of the H";
}

TEST_F(PictureTest, OnlyChangesRebuildTheCanvases) {
    Open(Display::Kind::None);
    // Counts how often its mesh is built, to tell moving or tinting a graphic from rebuilding it.
    struct Counting : Graphic {
        int built = 0;
        void BuildMesh(UiMesh& mesh) override {
            ++built;
            mesh.AddQuad(Owner().transform.LocalRect(), {0, 0, 1, 1}, GetColor());
        }
    };
    auto& object = SceneObject::Create("counting", &canvas, true);
    auto& counting = object.Add<Counting>();
    Image& image = Add(canvas, "white", {0, 0, 10, 10});
    // Update is called directly, without a step, and returns the current content. Its version
    // changes only if that content did.
    const auto version = [] { return CanvasPainter::Instance().Update().version; };
    auto before = version();
    app.Step(3);
    EXPECT_EQ(version(), before);
    EXPECT_EQ(counting.built, 1);

    // Each of these must change what is drawn without building the mesh of `counting` again. The
    // loop asks for the version twice after a change: the first must be new, the second the same.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"move",
         [&] {
             object.transform.SetAnchoredPosition({5, 5});
         }},
        {"opacity", [&] { canvas.Add<OpacityGroup>().alpha = 0.5f; }},
        {"order", [&] { object.SetLastSibling(); }},
        {"tint",
         [&] {
             image.CrossFadeColor({1, 0, 0, 1}, 0);
         }},
        {"activity", [&] { image.Owner().SetActive(false); }},
    };
    for (const auto& [name, change] : changes) {
        change();
        EXPECT_NE(version(), before) << name;
        before = version();
        EXPECT_EQ(version(), before) << name;
    }
    EXPECT_EQ(counting.built, 1) << "nothing changed the mesh";
    // The mesh depends on the size, so this one does build it again.
    object.transform.SetSize({5, 5});
    app.Step();
    EXPECT_EQ(counting.built, 2);
    // The third vertex of a quad is its lower right corner, here half of 5 away from the middle.
    EXPECT_EQ(counting.Mesh().vertices[2].position, Vector3(2.5f, -2.5f));
}

// With each window, the large batches get other places among the small ones.
TEST_F(PictureTest, BatchesNeedNoMoreMemoryInAnotherOrder) {
    Open(Display::Kind::None);
    // Draws as many quads as wanted with the plain white texture, not with the atlas.
    struct Squares : Graphic {
        int count = 1;
        void BuildMesh(UiMesh& mesh) override {
            for (int i = 0; i < count; ++i)
                mesh.AddQuad(Owner().transform.LocalRect(), {0, 0, 1, 1}, GetColor());
        }
        Texture* MainTexture() const override { return WhiteTexture(); }
    };
    const auto add = [&]() -> Squares& {
        return SceneObject::Create("squares", &canvas, true).Add<Squares>();
    };
    Squares& large = add();
    large.count = 2000;
    // Atlas images and white squares alternate, so neighbours differ in their texture and can't
    // share a batch.
    for (int i = 0; i < 20; ++i) {
        Add(canvas, "white", {0, 0, 10, 10});
        add();
    }
    const auto memoryWithLargeAt = [&](int place) {
        large.Owner().SetSiblingIndex(place);
        CanvasPainter::Instance().Update();
        // The bytes in use on the heap, as the C library counts them.
        return mallinfo2().uordblks;
    };
    // The first measurement comes after an update, so buffers needed in any case are already
    // included.
    const std::size_t before = memoryWithLargeAt(0);
    for (int place = 1; place < 40; ++place) memoryWithLargeAt(place);
    // The large mesh has 8000 vertices, whose positions alone take 96,000 bytes. Even one more
    // buffer kept at that size would exceed the limit.
    EXPECT_LT(memoryWithLargeAt(0), before + 50'000);
}

TEST_F(PictureTest, SlicedSpritesKeepTheirEdgesAndOutlinesAreBehind) {
    Open(Display::Kind::None);
    Image& image = Add(canvas, "red", {-50, -25, 100, 50});
    atlas->Get("red")->border = {.left = 2, .bottom = 1, .right = 3, .top = 1};
    image.SetType(ImageType::Sliced);
    const auto columns = [&] {
        std::set<float> places;
        for (const UiVertex& vertex : image.Mesh().vertices) places.insert(vertex.position.x);
        return places;
    };
    // The edges keep their widths of 2 and 3 while the middle stretches: -50 + 2 = -48 and 50 - 3
    // = 47.
    EXPECT_EQ(columns(), (std::set<float>{-50, -48, 47, 50}));
    image.Owner().transform.SetSize({2.5f, 50});  // smaller than the edges together
    // Edges of 2 + 3 = 5 are halved to fit into 2.5. The left one ends at -1.25 + 1 = -0.25, where
    // the right one begins, so the middle has no width and three places remain.
    EXPECT_EQ(columns(), (std::set<float>{-1.25f, -0.25f, 1.25f}));

    const std::size_t before = image.Mesh().vertices.size();
    auto& outline = image.Owner().Add<Outline>();
    outline.SetEffectColor({0, 0, 1, 0.5f});
    image.SetColor({1, 1, 1, 0.5f});
    const std::vector<UiVertex>& vertices = image.Mesh().vertices;
    // The outline consists of shifted copies of the mesh, stored before the original so that they
    // are drawn behind it.
    EXPECT_GT(vertices.size(), 8 * before);
    // The outline's opacity is multiplied by the image's: 0.5 x 0.5 = 0.25.
    EXPECT_EQ(vertices.front().color, (Color{0, 0, 1, 0.25f}));
    EXPECT_EQ(vertices.back().color, (Color{1, 1, 1, 0.5f}));
    outline.SetEnabled(false);
    EXPECT_EQ(image.Mesh().vertices.size(), before);
}

TEST_F(PictureTest, ShownGraphicsAreInDrawingOrder) {
    Open(Display::Kind::None);
    auto& above = SceneObject::Create("above", nullptr, true);
    auto& below = SceneObject::Create("below", nullptr, true);
    above.Add<Canvas>().order = 1;
    below.Add<Canvas>();
    Graphic* const last = &Add(above, "white", {0, 0, 1, 1});
    Image& parent = Add(canvas, "white", {0, 0, 10, 10});
    Graphic* const child = &Add(parent.Owner(), "red", {0, 0, 1, 1});
    Graphic* const sibling = &Add(canvas, "red", {0, 0, 1, 1});
    Graphic* const second = &Add(below, "red", {0, 0, 1, 1});
    // Disabled, so it must not appear in any of the lists.
    Add(canvas, "red", {0, 0, 1, 1}).SetEnabled(false);
    const auto shown = [] {
        std::vector<Graphic*> graphics;
        for (const VisibleGraphic& entry : VisibleGraphics()) graphics.push_back(entry.graphic);
        return graphics;
    };
    // Canvases are sorted by their order, and those with equal order by their place in the scene.
    // Within a canvas, a parent comes before its children and these before its next sibling.
    EXPECT_EQ(shown(), (std::vector<Graphic*>{&parent, child, sibling, second, last}));
    parent.Owner().SetLastSibling();
    below.SetFirstSibling();
    EXPECT_EQ(shown(), (std::vector<Graphic*>{second, sibling, &parent, child, last}));
    // A nested canvas with an order of its own is drawn separately.
    parent.Owner().Add<Canvas>().order = 2;
    // Order 2 puts the parent behind `last`, whose canvas has order 1, and its child goes with it.
    EXPECT_EQ(shown(), (std::vector<Graphic*>{second, sibling, last, &parent, child}));
}

TEST_F(PictureTest, PointsConvertBetweenScreenAndRectangles) {
    Open(Display::Kind::None);
    Camera& camera = Camera::Interface();
    auto& cell = SceneObject::Create("cell", &canvas, true);
    cell.transform.SetAnchoredPosition({20, 10});
    cell.transform.SetSize({20, 20});
    // A flat scale makes the matrix impossible to invert, yet converting points must still work.
    // The slight turn makes sure that the depth matters.
    cell.transform.SetLocalScale({1, 1, 0});
    cell.transform.SetLocalEulerAngles({1, 1, 1});
    EXPECT_LT((Vector2(camera.WorldToScreen(cell.transform.Position())) - Vector2{70, 60}).Length(), 1e-3f);
    EXPECT_LT(ScreenToLocal({70, 60}, cell.transform, &camera)->Length(), 1e-2f);
    // The cell covers 60 to 80 by 50 to 70 on the screen.
    EXPECT_TRUE(RectangleContains(cell.transform, {79, 69}, &camera));
    EXPECT_FALSE(RectangleContains(cell.transform, {81, 60}, &camera));
    // Without a camera the point is one of the world, where the canvas measures 1 x 1.
    EXPECT_TRUE(RectangleContains(cell.transform, {0.2f, 0.1f}, nullptr));

    auto& eye = SceneObject::Create("eye").Add<Camera>();
    eye.Owner().transform.SetPosition({1, 2, 3});
    eye.Owner().transform.SetLocalEulerAngles({10, 70, 0});
    // z is the distance from the camera, and it must survive the way to the world and back as
    // well.
    for (const Vector3 point : {Vector3{50, 50, 4}, Vector3{0, 100, 20}}) {
        EXPECT_LT((eye.WorldToScreen(eye.ScreenToWorld(point)) - point).Length(), 1e-2f);
    }
    cell.transform.SetLocalEulerAngles({0, 90, 0});
    // The line of sight runs within the cell's plane and meets it nowhere, so there is no point to
    // return.
    EXPECT_FALSE(ScreenToLocal({50, 50}, cell.transform, &camera)) << "seen from its edge";
}

TEST(Pictures, InvalidFilesAreLoggedAndRefused) {
    const std::string good = Png(3, 2, {0, 0, 1, 0.5f});
    std::string huge = good;
    // The width begins at byte 16 and the height at byte 20, highest byte first: 0x7f000003 is
    // 2130706435.
    huge[16] = huge[20] = '\x7f';
    const std::pair<std::string, const char*> cases[] = {
        {"", "isn't a PNG file"},
        {"GIF89a and so on, and on, and on, and on", "isn't a PNG file"},
        {good.substr(0, good.size() - 15), "is truncated"},
        {huge, "has 2130706435 x 2130706434 pixels"},
    };
    for (const auto& [file, complaint] : cases) {
        const ExpectedLog expected{complaint};
        EXPECT_EQ(Texture::FromPng("it", file), nullptr);
        EXPECT_EQ(expected.Count(), 1);
    }
    const auto texture = Texture::FromPng("it", good);
    EXPECT_EQ(texture->Width(), 3);
    EXPECT_EQ(texture->Pixels().At(2, 1)[2], 255);
    // Damaged data is detected when the pixels are decoded.
    std::string damaged = good;
    // Overwrites six bytes of the compressed data and keeps the length, so the structure of the
    // file stays intact and FromPng accepts it.
    damaged.replace(damaged.find("IDAT") + 4, 6, 6, '\xff');
    const ExpectedLog expected{"damaged"};
    // Even then the picture has its full size, 3 x 2 pixels of 4 bytes.
    EXPECT_EQ(Texture::FromPng("it", damaged)->Pixels().pixels.size(), 24u);
}

TEST(Pictures, RenderTexturesArePooled) {
    const RenderTexture::Kind kind{.width = 64, .height = 32, .depthBits = 1};
    const auto first = RenderTexture::Take(kind), second = RenderTexture::Take(kind);
    EXPECT_FALSE(first == second);
    // One bit was asked for; the texture gets the next depth that is available.
    EXPECT_EQ(first->GetKind().depthBits, 16);
    RenderTexture::Release(first);
    // A released texture is handed out again for the same kind, whereas two that are in use at
    // once differ.
    EXPECT_TRUE(RenderTexture::Take(kind) == first);
    RenderTexture::Release(first);
    RenderTexture::Destroy(first);
    // Destroying it again does nothing, as the handle already reads as empty.
    RenderTexture::Destroy(first);
    EXPECT_FALSE(first);
    RenderTexture::Destroy(second);
}
