/*
 * Arranges children in rows that each have their own number of cells. Measure reports the size
 * wanted and Place sets the positions, each for one axis at a time: 0 is horizontal, 1 vertical.
 * Both rely on Extent to turn a number of cells into a length. RowStart then shifts shorter rows
 * to the side that the start corner asks for.
 */
#include "Model/UI/FlexibleLayoutGroup.h"

void FlexibleLayoutGroup::Describe(Engine::Fields& fields) {
    LayoutGroup::Describe(fields);
    fields("startCorner", startCorner)("columnCounts", columnCounts)("cellSize", cellSize)("spacing",
                                                                                           spacing);
}

int FlexibleLayoutGroup::MaxColumnCount() const {
    return columnCounts.empty() ? 0 : std::ranges::max(columnCounts);
}

int FlexibleLayoutGroup::MaxRowCount() const {
    const int count = static_cast<int>(PlacedChildren().size());
    int rows = 0;
    // With the counts 2 and 3, four children need two rows: 2 are placed after the first, 5 after
    // the second. The clamp treats negative counts as 0 and keeps huge ones from overflowing the
    // sum. Even without children, the result is 1.
    for (int placed = 0; placed < count && rows < static_cast<int>(columnCounts.size()); ++rows) {
        placed += std::clamp(columnCounts[static_cast<std::size_t>(rows)], 0, count);
    }
    return std::max(1, rows);
}

float FlexibleLayoutGroup::Extent(int axis, int cells) const {
    // There is one gap less than there are cells: 3 cells of 100 with spacing 10 take 3 * 110 - 10
    // = 320. No cells take 0, not a negative length.
    return cells > 0 ? static_cast<float>(cells) * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0;
}

void FlexibleLayoutGroup::Measure(int axis) {
    const float size = GetPadding().Both(axis) + Extent(axis, axis == 0 ? MaxColumnCount() : MaxRowCount());
    Want(axis, {size, size, axis == 0 ? 0.0f : 1.0f});
}

// Returns the left edge of a row with this number of cells.
float FlexibleLayoutGroup::RowStart(int cells) const {
    // Corners are declared as left, centre, right, twice, so the remainder by 3 selects the share
    // of the spare width. If the widest row takes 320 and this one 210, the spare 110 moves it by
    // 0, 55 or 110. Reordering the enum would break this.
    const float widest = Extent(0, MaxColumnCount());
    const float share[] = {0, 0.5f, 1};
    return StartOffset(0, widest) + (widest - Extent(0, cells)) * share[static_cast<int>(startCorner) % 3];
}

void FlexibleLayoutGroup::Place(int axis) {
    // The replacement is stored, so ColumnCounts returns it afterwards.
    if (columnCounts.empty()) columnCounts = {1};
    const auto& children = PlacedChildren();
    const int rows = static_cast<int>(columnCounts.size());
    const bool upwards = startCorner >= Corner::LowerLeft, fromRight = static_cast<int>(startCorner) % 3 == 2;
    const float top = StartOffset(1, Extent(1, rows));
    // Runs through the children in the same order for both axes, which gives a child the same cell
    // in both passes.
    std::size_t next = 0;
    for (int row = 0; row < rows; ++row) {
        const int left = static_cast<int>(children.size() - next);
        // The last row may be only partly filled. It is aligned by the cells it really has.
        // Children beyond the last row are not placed.
        const int cells = std::min(left, columnCounts[static_cast<std::size_t>(row)]);
        for (int cell = 0; cell < cells; ++cell) {
            const int column = fromRight ? cells - 1 - cell : cell, line = upwards ? rows - 1 - row : row;
            const float step = cellSize[axis] + spacing[axis];
            const float inset = axis == 0 ? RowStart(cells) + static_cast<float>(column) * step
                                          : top + static_cast<float>(line) * step;
            Engine::PlaceInParent(*children[next++], axis, inset, cellSize[axis]);
        }
    }
}
