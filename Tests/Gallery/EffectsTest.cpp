#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/EngineClasses.h"
#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Display.h"
#include "Engine/Scene/SceneGraph.h"
#include "Engine/Ui/Canvas.h"
#include "Practice/Pack/Content.h"
#include "Tests/Gallery/ContactSheet.h"

using namespace Engine;

// Each effect of the practice world plays to its end and draws something. With GALLERY, "effects.png" in that
// folder shows them all over time.
TEST(Gallery, EffectsAreSeenAndEnd) {
    const char* const folder = std::getenv("GALLERY");
    const char* const only = std::getenv("GALLERY_EFFECTS");
    if (folder && std::getenv("GALLERY_WINDOWS") && !only) GTEST_SKIP();
    Application app{{.time = Clock::Mode::Stepped}};
    Display display(app, folder ? Display::Kind::Offscreen : Display::Kind::None);
    Screen::SetSize({300, 300});
    RegisterEngineClasses();
    SceneObject& eye = SceneObject::Create("eye");
    Camera& camera = eye.Add<Camera>();
    camera.role = CameraRole::Main;
    camera.background = *Color::Parse("#7A6AA6");
    camera.fieldOfView = 34;
    eye.transform.SetPosition({0, 1.6f, -4.2f});
    eye.transform.SetRotation(Quaternion::Look(Vector3{0, 0.5f, 0} - eye.transform.Position()));

    ContactSheet sheet;
    int count = 0;
    for (const auto& entry :
         std::filesystem::directory_iterator(Practice::PackFolder() / "StreamingAssets")) {
        const std::string name = entry.path().stem();
        if (!name.starts_with("fx_") || (only && name != only)) continue;
        SCOPED_TRACE(name);
        ++count;
        const auto bundle = Bundle::Load(entry.path());
        SceneObject& carrier = SceneObject::Create("carrier");
        SceneObject& chest = SceneObject::Create("chest", &carrier);
        chest.transform.SetLocalPosition({0, 0.5f, 0});
        SceneObject& effect = Instantiate(*bundle->Get<SceneObject>(name), &carrier);
        auto& particles = *effect.Get<ParticleSystem>();
        std::size_t drawn = 0;
        for (int frame = 0; frame < std::max(static_cast<int>(particles.frames) + 4, 27); ++frame) {
            app.Step();
            std::vector<WorldVertex> vertices;
            std::vector<std::uint32_t> indices;
            particles.Draw(camera, vertices, indices);
            drawn = std::max(drawn, indices.size());
            for (const std::uint32_t index : indices) ASSERT_LT(index, vertices.size());
            constexpr int seen[] = {0, 1, 3, 5, 8, 11, 14, 18, 22, 26};
            if (folder && std::ranges::count(seen, frame))
                sheet.Add(name + " " + std::to_string(frame + 1), display.Picture());
        }
        EXPECT_GT(drawn, 0u);
        EXPECT_NE(particles.IsOver(), particles.loop);
        carrier.DestroyAtOnce();
        app.Step();
    }
    EXPECT_GT(count, 0);
    if (folder) sheet.Save(app, display, std::filesystem::path(folder) / "effects.png", 10);
}
