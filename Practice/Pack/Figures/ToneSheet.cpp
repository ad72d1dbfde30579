/*
 * Collects the tones and drawings of a texture, tells where each lies in it, and renders it from a
 * single SVG. Tone and Drawing add an entry when it is first asked for and return the same index
 * afterwards. At and Draw share one layout, with rows of small tone squares on top and the
 * drawings stacked below, so a change to one of them needs the same change in the other.
 */
#include "Practice/Pack/Figures/ToneSheet.h"

namespace Practice {

ToneSheet::Cell ToneSheet::Tone(const std::string& name) {
    const auto found = std::ranges::find(tones, name);
    const int index = static_cast<int>(found - tones.begin());
    // The index was taken before, when the end of the list was exactly the place of the new entry.
    if (found == tones.end()) tones.push_back(name);
    return {index, false};
}

ToneSheet::Cell ToneSheet::Drawing(const std::string& svg, const std::string& tone) {
    const std::pair wanted(svg, tone);
    const auto found = std::ranges::find(drawings, wanted);
    const int index = static_cast<int>(found - drawings.begin());
    if (found == drawings.end()) drawings.push_back(wanted);
    return {index, true};
}

Vector2 ToneSheet::At(Cell cell, Vector2 within) const {
    const auto width = static_cast<float>(Width()), height = static_cast<float>(Height());
    if (!cell.isDrawing) {
        // A tone is one flat colour, so its centre will do and `within` is ignored. Index 13 is
        // the second square of the second row, with its centre at pixel (24, 24).
        return {(static_cast<float>(cell.index % TonesInRow) + 0.5f) * ToneSize / width,
                (static_cast<float>(cell.index / TonesInRow) + 0.5f) * ToneSize / height};
    }
    // Leave out the outermost pixels: filtering would mix them with the neighbours.
    const auto inner = [](float t) { return 2 + std::clamp(t, 0.0f, 1.0f) * (DrawingSize - 4); };
    // 0 becomes pixel 2 and 1 becomes pixel 190 of the 192.
    return {
        inner(within.x) / width,
        (static_cast<float>(ToneRows() * ToneSize + cell.index * DrawingSize) + inner(within.y)) / height};
}

std::string ToneSheet::Draw(Cache& cache) const {
    // The order is that of the columns.
    const char* const shades[] = {"base", "dark", "light", "deep"};
    std::string svg =
        "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + std::to_string(Width()) + "\" height=\"" +
        std::to_string(Height()) +
        "\"><defs><filter id=\"dark\" x=\"0\" y=\"0\" width=\"1\" height=\"1\" "
        "color-interpolation-filters=\"sRGB\"><feColorMatrix values=\".78 0 0 0 0 0 .78 0 0 0 0 0 "
        ".78 0 0 0 0 0 1 0\"/></filter></defs>";
    const auto rectangle = [&](int x, int y, int size, const std::string& color) {
        svg += "<rect x=\"" + std::to_string(x) + "\" y=\"" + std::to_string(y) + "\" width=\"" +
               std::to_string(size) + "\" height=\"" + std::to_string(size) + "\" fill=\"" + color + "\"/>";
    };
    for (int column = 0; column < 4; ++column) {
        const auto shade = [&](const std::string& tone) {
            return look.Fill("{" + tone + "." + shades[column] + "}", {});
        };
        for (int i = 0; i < static_cast<int>(tones.size()); ++i) {
            rectangle(column * DrawingSize + i % TonesInRow * ToneSize, i / TonesInRow * ToneSize, ToneSize,
                      shade(tones[static_cast<std::size_t>(i)]));
        }
        for (int i = 0; i < static_cast<int>(drawings.size()); ++i) {
            const auto& [drawing, tone] = drawings[static_cast<std::size_t>(i)];
            const int x = column * DrawingSize, y = ToneRows() * ToneSize + i * DrawingSize;
            // The background comes first, because SVG paints later elements over earlier ones.
            rectangle(x, y, DrawingSize, shade(tone));
            // The column for outlines needs only the flat colour.
            if (column == 3) continue;
            // The inner svg element scales 100 units to the size of the cell and clips what sticks
            // out. Drawings have fixed colours, so the second column darkens them with a filter to
            // 78%.
            svg += "<svg x=\"" + std::to_string(x) + "\" y=\"" + std::to_string(y) + "\" width=\"" +
                   std::to_string(DrawingSize) + "\" height=\"" + std::to_string(DrawingSize) +
                   "\" viewBox=\"0 0 100 100\"><g" + (column == 1 ? " filter=\"url(#dark)\"" : "") + ">" +
                   drawing + "</g></svg>";
        }
    }
    svg += "</svg>";
    return look.Render(svg, Width(), Height(), cache);
}

}  // namespace Practice
