#include "Engine/Render/Sprite.h"

#include "Engine/Render/ShelfPacker.h"

namespace Engine {

Sprite::Sprite(Texture& whole, Vector2 pivot)
    : texture(&whole),
      area{0, 0, static_cast<float>(whole.Width()), static_cast<float>(whole.Height())},
      pivot(pivot) {}

std::unique_ptr<SpriteAtlas> SpriteAtlas::FromPictures(std::string tag, std::vector<Picture> pictures) {
    constexpr int Edge = 1;  // of its own colours around each picture
    constexpr int UsualSide = 2048;

    struct Entry {
        Picture* picture;
        PngSize size;
    };
    std::vector<Entry> entries;
    double room = 0;
    int widest = 0;
    for (Picture& picture : pictures) {
        if (const auto size = CheckPng(tag + "/" + picture.name, picture.png)) {
            entries.push_back({&picture, *size});
            room += static_cast<double>(size->width + 2 * Edge) * (size->height + 2 * Edge);
            widest = std::max(widest, size->width + 2 * Edge);
        }
    }
    std::ranges::stable_sort(entries, std::greater{}, [](const Entry& entry) { return entry.size.height; });
    int width = 64;
    while (width < UsualSide && width * static_cast<double>(width) < room * 1.1) width *= 2;
    width = std::max(width, widest);

    auto atlas = std::make_unique<SpriteAtlas>();
    atlas->SetName(std::move(tag));
    std::optional<ShelfPacker> sheet;
    const auto finishSheet = [&] {
        if (sheet) atlas->textures.back()->height = sheet->Used();
    };
    for (const Entry& entry : entries) {
        const int w = entry.size.width + 2 * Edge, h = entry.size.height + 2 * Edge;
        auto place = sheet ? sheet->Add(w, h) : std::nullopt;
        if (!place) {
            finishSheet();
            sheet.emplace(width, std::max(UsualSide, h));
            atlas->textures.emplace_back(new Texture(width, 0))->SetName(atlas->Name());
            place = sheet->Add(w, h);
        }
        Texture& texture = *atlas->textures.back();
        const int x = place->x + Edge, y = place->y + Edge;
        texture.packed.push_back({std::move(entry.picture->png), x, y, true});
        auto sprite = std::make_unique<Sprite>();
        sprite->SetName(entry.picture->name);
        sprite->texture = &texture;
        sprite->area = {static_cast<float>(x), static_cast<float>(y), static_cast<float>(entry.size.width),
                        static_cast<float>(entry.size.height)};
        sprite->pivot = entry.picture->pivot;
        sprite->border = entry.picture->border;
        atlas->sprites[entry.picture->name] = std::move(sprite);
    }
    finishSheet();
    return atlas;
}

}  // namespace Engine
