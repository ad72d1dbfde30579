#pragma once

#include <optional>
#include <vector>

namespace Engine {

// Packs rectangles into rows, each as high as its first rectangle. Add the highest ones first.
class ShelfPacker {
public:
    struct Place {
        int x, y;
    };

    ShelfPacker(int width, int height) : width(width), height(height) {}

    std::optional<Place> Add(int w, int h) {
        // Don't use a row that is much higher: it would waste more space than a new one takes.
        for (Shelf& shelf : shelves) {
            if (h <= shelf.height && 4 * h >= 3 * shelf.height && shelf.used + w <= width)
                return Put(shelf, w);
        }
        if (w > width || h > height - UsedHeight()) return std::nullopt;
        shelves.push_back({UsedHeight(), h, 0});
        return Put(shelves.back(), w);
    }
    int UsedHeight() const { return shelves.empty() ? 0 : shelves.back().y + shelves.back().height; }

private:
    struct Shelf {
        int y, height, used;
    };
    static Place Put(Shelf& shelf, int w) {
        const Place place{shelf.used, shelf.y};
        shelf.used += w;
        return place;
    }

    int width, height;
    std::vector<Shelf> shelves;
};

}  // namespace Engine
