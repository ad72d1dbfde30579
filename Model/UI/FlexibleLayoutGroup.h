#pragma once

#include "Engine/Ui/Layout.h"

// A grid whose rows have different numbers of cells, such as the places of a team: two, then three.
class FlexibleLayoutGroup : public Engine::LayoutGroup {
public:
    enum class Corner { UpperLeft, UpperCenter, UpperRight, LowerLeft, LowerCenter, LowerRight };

    // The corner of the first cell. With the lower ones, rows are filled from bottom to top.
    Corner StartCorner() const { return startCorner; }
    void SetStartCorner(Corner value) { Set(startCorner, value); }
    const std::vector<int>& ColumnCounts() const { return columnCounts; }
    void SetColumnCounts(std::vector<int> value) { Set(columnCounts, value); }
    Engine::Vector2 CellSize() const { return cellSize; }
    void SetCellSize(Engine::Vector2 value) { Set(cellSize, value); }
    Engine::Vector2 Spacing() const { return spacing; }
    void SetSpacing(Engine::Vector2 value) { Set(spacing, value); }

    int MaxColumnCount() const;
    // The rows that the children need.
    int MaxRowCount() const;

    void Describe(Engine::Fields& fields) override;

protected:
    void Measure(int axis) override;
    void Place(int axis) override;

private:
    float Extent(int axis, int cells) const;
    float RowStart(int cells) const;

    Corner startCorner = Corner::UpperLeft;
    std::vector<int> columnCounts{1};  // cells of each row, in the order in which rows are filled
    Engine::Vector2 cellSize{100, 100}, spacing;
};

template <>
struct Engine::EnumNames<FlexibleLayoutGroup::Corner> {
    static constexpr std::string_view names[] = {"UpperLeft", "UpperCenter", "UpperRight",
                                                 "LowerLeft", "LowerCenter", "LowerRight"};
};
