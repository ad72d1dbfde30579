/*
 * Renders three figures offscreen and counts pure green pixels to find out where outlines are
 * drawn. Three outline components are tried one after another on the same camera: two take a list
 * of targets, the third takes whatever is in a layer. Each is destroyed before the next one is
 * added, since the outlines of both would be counted together otherwise.
 */
#include <gtest/gtest.h>

#include "Engine/Render/Texture.h"
#include "Engine/Scene/Layers.h"
#include "Engine/Ui/Canvas.h"
#include "Model/View/DrawOutline.h"
#include "Practice/Pack/Content.h"
#include "Tests/Support/FigureStage.h"

using namespace Engine;

namespace {

// Three figures, two of them with outlines in a colour that occurs nowhere else.
struct Outlines : testing::Test {
    FigureStage stage{Display::Kind::Offscreen};
    // Holds the bundle for as long as the test, because the components use shaders from it.
    std::unique_ptr<Bundle> shaders = Bundle::Load(Practice::PackFolder() / "StreamingAssets/shader.bundle");
    SceneObject& chosen = stage.Put("hero_ysolde", {1, 0, 1.1f}, -50, "weapon_sword");
    SceneObject& small = stage.Put("monster_capling", {-2, 0, 2}, 42);
    SceneObject& other = stage.Put("hero_brann", {2.4f, 0, -1.9f}, -50, "weapon_hammer");
    // The name matters: DrawOutline draws nothing once this camera is called something else.
    Camera& second = SceneObject::Create("PostCamera", &stage.camera.Owner()).Add<Camera>();

    void SetUp() override {
        second.SetEnabled(false);
        stage.app.Step();
    }
    Shader* Find(const char* name) const { return shaders->Get<Shader>(name); }
    // Counts pure green pixels around the chosen figures, and elsewhere.
    std::pair<int, int> Look(const char* name) {
        stage.app.Step();
        const Bitmap picture = stage.display.Picture();
        // If GALLERY names a folder, every picture is saved there under the name given to Look(),
        // to be inspected by eye.
        if (const char* const folder = std::getenv("GALLERY"))
            stage.display.SavePicture(std::filesystem::path(folder) / (std::string(name) + ".png"));
        std::pair<int, int> found;
        // WorldToScreen() counts in units of Screen::Size(), pixels in those of the picture. With
        // 375 pixels for a width of 750, the scale is 0.5.
        const float scale = static_cast<float>(picture.width) / Screen::Size().x;
        // Takes the figure as 5 high from its position and allows a margin for the outline. If it
        // reaches from y = 100 to 300, half is 100: x may differ by less than 120, and y lies
        // between 50 and 300.
        const auto near = [&](const SceneObject& figure, int x, int y) {
            const Vector3 low = stage.camera.WorldToScreen(figure.transform.Position()) * scale;
            const Vector3 high =
                stage.camera.WorldToScreen(figure.transform.Position() + Vector3(0, 5, 0)) * scale;
            const float half = (high.y - low.y) / 2;
            return std::abs(static_cast<float>(x) - low.x) < half * 1.2f &&
                   static_cast<float>(y) > low.y - half / 2 && static_cast<float>(y) < high.y;
        };
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                const std::uint8_t* const pixel = picture.At(x, y);
                // Tolerates small deviations of 8 per channel. Blended edges are not counted.
                if (pixel[0] > 8 || pixel[1] < 247 || pixel[2] > 8) continue;
                // Green around the third figure goes to the second number, since only the two
                // chosen ones are compared.
                ++(near(chosen, x, y) || near(small, x, y) ? found.first : found.second);
            }
        }
        return found;
    }
};

}  // namespace

TEST_F(Outlines, SurroundChosenFiguresOnly) {
    EXPECT_EQ(Look("no outlines"), std::pair(0, 0));

    auto& lines = stage.camera.Owner().Add<Model::DrawOutline3>();
    lines.targetShader = Find("Outline");
    lines.drawOccupied = Find("Occupied");
    lines.additionalCamera = &second;
    // This also shows that the component itself leaves no green in the picture.
    EXPECT_EQ(Look("nobody chosen"), std::pair(0, 0));
    lines.targets = {&chosen, &small};
    const auto [around, elsewhere] = Look("outlines over all");
    EXPECT_GT(around, 2000);
    EXPECT_EQ(elsewhere, 0);
    lines.Destroy();

    auto& bodies = stage.camera.Owner().Add<Model::DrawOutline2>();
    bodies.targetShader = Find("Hull");
    bodies.targets = {&chosen, &small};
    EXPECT_GT(Look("outlines behind").first, 500);
    bodies.Destroy();

    // This component finds its figures by layer, so the objects of all parts have to change
    // theirs.
    for (const auto* part : chosen.GetAll<Behaviour>()) part->Owner().SetLayer(LayerNumber("PostEffect"));
    auto& layer = stage.camera.Owner().Add<Model::DrawOutline>();
    layer.targetShader = Find("Outline");
    layer.drawOccupied = Find("Occupied");
    // The other two components draw green without being told to. This one gets the colour that
    // Look() counts.
    layer.outlineColor = {0, 1, 0, 1};
    layer.outlineWidth = 3;
    EXPECT_GT(Look("outlines of a layer").first, 1000);
    second.Owner().SetName("none");
    EXPECT_EQ(Look("no second camera").first, 0);
}
