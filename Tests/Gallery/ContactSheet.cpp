#include "Tests/Gallery/ContactSheet.h"

#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

using namespace Engine;

namespace {

constexpr int Shrink = 3;

// Each pixel is the middle of those that it stands for.
Bitmap Smaller(const Bitmap& large) {
    Bitmap small(large.width / Shrink, large.height / Shrink);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                for (int i = 0; i < Shrink * Shrink; ++i) {
                    sum += large.At(x * Shrink + i % Shrink, y * Shrink + i / Shrink)[channel];
                }
                small.At(x, y)[channel] = static_cast<std::uint8_t>(sum / (Shrink * Shrink));
            }
        }
    }
    return small;
}

}  // namespace

void ContactSheet::Add(const std::string& name, const std::string& png) {
    const auto large = Texture::FromPng(name, png);
    if (large) pictures.push_back({name, std::make_unique<Texture>(Smaller(large->Pixels()))});
}

void ContactSheet::Save(Application& app, Display& display, const std::filesystem::path& file) const {
    if (pictures.empty()) return;
    const auto count = static_cast<int>(pictures.size());
    const int columns = ToInt(std::ceil(std::sqrt(static_cast<float>(count) * 1.6f)));
    const int rows = (count + columns - 1) / columns;
    const Texture& first = *pictures.front().texture;
    const Vector2 cell{static_cast<float>(first.Width() + 12), static_cast<float>(first.Height() + 36)};

    for (SceneObject* object : app.scene.Roots()) object->SetActive(false);
    Screen::SetSize({cell.x * static_cast<float>(columns), cell.y * static_cast<float>(rows)});
    SceneObject& canvas = SceneObject::Create("sheet", nullptr, true);
    canvas.Add<Canvas>();
    for (int i = 0; i < count; ++i) {
        const Picture& picture = pictures[static_cast<std::size_t>(i)];
        const auto place = [&](SceneObject& object, Vector2 size, float y) {
            object.transform.SetAnchors({0, 1}, {0, 1});
            object.transform.SetPivot({0.5f, 1});
            object.transform.SetSize(size);
            object.transform.SetAnchoredPosition({cell.x * (static_cast<float>(i % columns) + 0.5f),
                                                  -cell.y * static_cast<float>(i / columns) - y});
        };
        SceneObject& image = SceneObject::Create(picture.name, &canvas, true);
        image.Add<RawImage>().SetTexture(picture.texture.get());
        place(image,
              {static_cast<float>(picture.texture->Width()), static_cast<float>(picture.texture->Height())},
              30);
        SceneObject& label = SceneObject::Create(picture.name, &canvas, true);
        Text& text = label.Add<Text>();
        text.SetStyle({.size = 18, .alignment = Alignment::MiddleCenter});
        text.SetText(picture.name);
        place(label, {cell.x, 28}, 2);
    }
    app.Step();
    display.SavePicture(file);
    canvas.DestroyAtOnce();
}
