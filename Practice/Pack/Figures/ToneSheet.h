#pragma once

#include "Practice/Pack/Figures/Piece.h"
#include "Practice/Pack/Pictures.h"

namespace Practice {

// The texture of a figure: all its tones and drawings, in four columns side by side. The first shows them in
// light, the others in the dark, shining, and as ink.
class ToneSheet {
public:
    explicit ToneSheet(const Look& look) : look(look) {}

    // Where the first column has the tone, from the top left of the sheet in shares; right once all pieces
    // have been named.
    struct Cell {
        int index;
        bool isDrawing;
    };
    Cell Tone(const std::string& name);
    // A drawing of 100 by 100 on that tone.
    Cell Drawing(const std::string& svg, const std::string& tone);

    // Within a cell, from its top left (0, 0) to (1, 1).
    Vector2 At(Cell cell, Vector2 within) const;
    std::string Draw(Cache& cache) const;  // a PNG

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
