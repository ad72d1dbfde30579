/*
 * Plays the effects of the pack one at a time on a hero in front of a purple wall. Each step
 * collects the geometry that the particle system would draw, so the checks also work without a
 * display. If a folder is given, chosen frames go to a contact sheet, which is saved last because
 * saving hides the whole scene.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Canvas.h"
#include "Practice/Pack/Content.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/FigureStage.h"

using namespace Engine;

// Checks that each effect of the practice world draws something and ends. With GALLERY, writes their frames
// to "effects.png" in that folder.
TEST(Gallery, EffectsAreVisibleAndEnd) {
    const char* const folder = std::getenv("GALLERY");
    const char* const only = std::getenv("GALLERY_EFFECTS");
    // A run that asks for certain windows skips the effects, unless it names one too.
    if (folder && std::getenv("GALLERY_WINDOWS") && !only) GTEST_SKIP();
    FigureStage stage(folder ? Display::Kind::Offscreen : Display::Kind::None);
    Screen::SetSize({300, 300});
    Camera& camera = stage.camera;
    Transform& eye = camera.Owner().transform;
    eye.SetPosition({0, 3.2f, 8.4f});
    eye.SetRotation(Quaternion::Look(Vector3{0, 1, 0} - eye.Position()));
    // A background, which effects may darken.
    Texture purple{[] {
        Bitmap pixel(1, 1);
        pixel.Fill(*Color::Parse("#7A6AA6"));
        return pixel;
    }()};
    Material behind(Shader::Find("World/Sky"));
    behind.SetMainTexture(&purple);
    Mesh wall;
    wall.vertices = {{-20, -20}, {20, -20}, {20, 20}, {-20, 20}};
    // The coordinates can all stay zero, since the texture has a single pixel.
    wall.textureCoordinates.resize(4);
    wall.triangles = {0, 1, 2, 2, 3, 0};
    SceneObject& far = SceneObject::Create("wall");
    far.transform.SetPosition({0, 0, -9});
    far.transform.SetLocalEulerAngles({0, 180, 0});
    auto& backdrop = far.Add<MeshRenderer>();
    backdrop.SetMesh(&wall);
    backdrop.SetMaterial(&behind);

    ContactSheet sheet;
    int count = 0;
    for (const auto& entry :
         std::filesystem::directory_iterator(Practice::PackFolder() / "StreamingAssets")) {
        const std::string name = entry.path().stem();
        // A name in GALLERY_EFFECTS must match the whole file name without its extension,
        // including "fx_".
        if (!name.starts_with("fx_") || (only && name != only)) continue;
        SCOPED_TRACE(name);
        ++count;
        const auto bundle = Bundle::Load(entry.path());
        SceneObject& carrier = stage.Put("hero_ysolde", {}, 30, "weapon_sword");
        // The effect becomes a child of the hero, so destroying the hero below removes both. The
        // bundle stays loaded until then.
        SceneObject& effect = Instantiate(*bundle->Get<SceneObject>(name), &carrier);
        auto& particles = *effect.Get<ParticleSystem>();
        std::size_t drawn = 0;
        // Runs four frames past the effect's own length, so that it can end, but at least 27, so
        // that the last picture at frame 26 is reached. An effect of 10 frames gets 27 steps, one
        // of 40 gets 44.
        for (int frame = 0; frame < std::max(static_cast<int>(particles.frames) + 4, 27); ++frame) {
            stage.app.Step();
            std::vector<WorldVertex> vertices;
            std::vector<std::uint32_t> indices;
            particles.Draw(camera, vertices, indices);
            // The largest frame counts, as an effect may draw nothing in some of them.
            drawn = std::max(drawn, indices.size());
            for (const std::uint32_t index : indices) ASSERT_LT(index, vertices.size());
            constexpr int seen[] = {0, 1, 3, 5, 8, 11, 14, 18, 22, 26};
            if (folder && std::ranges::count(seen, frame))
                sheet.Add(name + " " + std::to_string(frame + 1), stage.display.Picture());
        }
        EXPECT_GT(drawn, 0u);
        // An effect that loops must still be running, and any other must be over.
        EXPECT_NE(particles.IsOver(), particles.loop);
        carrier.DestroyImmediately();
        stage.app.Step();
    }
    // Fails if no file matched, for example after a misspelt name.
    EXPECT_GT(count, 0);
    // Ten columns match the ten entries of `seen`, so each effect fills one row.
    if (folder) sheet.Save(stage.app, stage.display, std::filesystem::path(folder) / "effects.png", 10);
}
