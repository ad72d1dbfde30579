/*
 * Packs pictures into atlas textures without decoding them first. FromPictures checks the files,
 * reserves a padded cell for each valid one, sorts the cells by height, and fills sheets of one
 * common width. A texture collects encoded files and their cells until its sheet is finished; only
 * then does decoding start.
 */
#include "Engine/Render/Sprite.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/ShelfPacker.h"

namespace Engine {

Sprite::Sprite(Texture& whole, Vector2 pivot)
    : texture(&whole),
      area{0, 0, static_cast<float>(whole.Width()), static_cast<float>(whole.Height())},
      pivot(pivot) {}

std::unique_ptr<SpriteAtlas> SpriteAtlas::FromPictures(std::string tag, std::vector<Picture> pictures) {
    // Each picture is placed in a cell whose sides are multiples of this, with this much padding, so that
    // neighbours don't bleed into each other in the mipmaps of half and quarter size.
    constexpr int Step = 4;
    constexpr int UsualSide = 2048;

    struct Entry {
        Picture* picture;
        PngSize size;
        int width, height;  // of its cell
    };
    // Rounds up to a multiple of Step and adds Step on both sides: a side of 5 becomes 8 + 8 = 16,
    // with 4 pixels of padding before the picture and 7 after it.
    const auto cellSide = [](int side) { return (side + Step - 1) / Step * Step + 2 * Step; };
    std::vector<Entry> entries;
    double area = 0;
    int widest = 0;
    for (Picture& picture : pictures) {
        const std::string name = tag + "/" + picture.name;
        const auto size = CheckPng(name, picture.png);
        if (!size) continue;
        const Entry entry{&picture, *size, cellSide(size->width), cellSide(size->height)};
        if (std::max(entry.width, entry.height) > Texture::MaxSide) {
            WriteLog(LogLevel::Error, "The picture '" + name + "' is too large for an atlas");
            continue;
        }
        entries.push_back(entry);
        area += static_cast<double>(entry.width) * entry.height;
        widest = std::max(widest, entry.width);
    }
    std::ranges::stable_sort(entries, std::greater{}, &Entry::height);
    // Doubles until the square holds the area with a tenth to spare: 100,000 pixels need 110,000,
    // so 256 is too small and 512 is taken.
    int width = 64;
    while (width < UsualSide && width * static_cast<double>(width) < area * 1.1) width *= 2;
    width = std::max(width, widest);

    auto atlas = std::make_unique<SpriteAtlas>();
    atlas->SetName(std::move(tag));
    std::optional<ShelfPacker> sheet;
    const auto finishSheet = [&] {
        if (!sheet) return;
        // The height must be set before decoding starts, because the other thread allocates the
        // bitmap from it.
        atlas->textures.back()->height = sheet->UsedHeight();
        atlas->textures.back()->StartDecoding();
    };
    for (const Entry& entry : entries) {
        auto place = sheet ? sheet->Add(entry.width, entry.height) : std::nullopt;
        if (!place) {
            finishSheet();
            // The new sheet is at least as wide and high as this cell, so the Add below finds a
            // place.
            sheet.emplace(width, std::max(UsualSide, entry.height));
            atlas->textures.emplace_back(new Texture(width, 0))->SetName(atlas->Name());
            place = sheet->Add(entry.width, entry.height);
        }
        Texture& texture = *atlas->textures.back();
        texture.encoded.push_back(
            {std::move(entry.picture->png), place->x, place->y, entry.width, entry.height, Step});
        auto sprite = std::make_unique<Sprite>();
        sprite->SetName(entry.picture->name);
        sprite->texture = &texture;
        sprite->area = {static_cast<float>(place->x + Step), static_cast<float>(place->y + Step),
                        static_cast<float>(entry.size.width), static_cast<float>(entry.size.height)};
        sprite->pivot = entry.picture->pivot;
        sprite->border = entry.picture->border;
        // Of pictures with the same name, the last one wins; the others still take up space in the
        // texture.
        atlas->sprites[entry.picture->name] = std::move(sprite);
    }
    finishSheet();
    return atlas;
}

}  // namespace Engine
