#pragma once

#include "Practice/Pack/Figures/Piece.h"
#include "Practice/Pack/Pictures.h"

namespace Practice {

// The texture of a figure: its tones and drawings, repeated in four columns side by side. They show the
// colours when lit, in shadow, as highlights, and as outlines.
class ToneSheet {
public:
    explicit ToneSheet(const Look& look) : look(look) {}

    // A tone or drawing in the first column.
    struct Cell {
        int index;
        bool isDrawing;
    };
    Cell Tone(const std::string& name);
    // Adds a drawing of 100 × 100 units on that tone.
    Cell Drawing(const std::string& svg, const std::string& tone);

    // Returns the texture coordinates of a point in a cell, from (0, 0) at the top left to (1, 1). Call it
    // only when all tones and drawings have been added: they determine the texture's size.
    Vector2 At(Cell cell, Vector2 within) const;
    std::string Draw(Cache& cache) const;  // returns a PNG file

private:
    static constexpr int ToneSize = 16, DrawingSize = 192, TonesInRow = DrawingSize / ToneSize;
    int ToneRows() const { return (static_cast<int>(tones.size()) + TonesInRow - 1) / TonesInRow; }
    int Width() const { return 4 * DrawingSize; }
    int Height() const { return ToneRows() * ToneSize + static_cast<int>(drawings.size()) * DrawingSize; }

    const Look& look;
    std::vector<std::string> tones;
    std::vector<std::pair<std::string, std::string>> drawings;  // SVG and tone
};

}  // namespace Practice
