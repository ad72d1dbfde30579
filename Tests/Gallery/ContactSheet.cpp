/*
 * Collects reduced copies of pictures and later lays them out as a grid of labelled images on a
 * canvas of its own. Save resizes the screen to fit the grid, runs one step and writes what the
 * display shows. The first picture determines the size of all cells, so the pictures should be
 * equally large.
 */
#include "Tests/Gallery/ContactSheet.h"

#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

using namespace Engine;

void ContactSheet::Add(const std::string& name, const Bitmap& picture) {
    pictures.push_back({name, std::make_unique<Texture>(Downscaled(picture, 3))});
}

void ContactSheet::Save(Application& app, Display& display, const std::filesystem::path& file,
                        int columns) const {
    if (pictures.empty()) return;
    const auto count = static_cast<int>(pictures.size());
    // Twenty pictures give the root of 32, rounded up to 6 columns, and then 25 / 6 = 4 rows.
    if (columns == 0) columns = ToInt(std::ceil(std::sqrt(static_cast<float>(count) * 1.6f)));
    const int rows = (count + columns - 1) / columns;
    const Texture& first = *pictures.front().texture;
    // The height holds a gap of 2, the label's 28, the picture and 6 below it.
    const Vector2 cell{static_cast<float>(first.Width() + 12), static_cast<float>(first.Height() + 36)};

    // This must come before the sheet's canvas is created, or that would be hidden too.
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
            // Positions count from the top left corner to the top middle of the object. With cells
            // of 112 by 136 and 6 columns, picture 7 is at 168, -166.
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
    // The images hold plain pointers to textures that this sheet owns, so they must not outlive
    // it.
    canvas.DestroyImmediately();
}
