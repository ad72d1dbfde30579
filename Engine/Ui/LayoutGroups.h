#pragma once

#include "Engine/Ui/Layout.h"

namespace Engine {

// How a group sizes its children along one axis.
enum class ChildSize {
    Own,        // children keep their size
    Preferred,  // preferred size; flexible children share the remaining space
    Fill        // the same, but all children are flexible
};
template <>
struct EnumNames<ChildSize> {
    static constexpr std::string_view names[] = {"Own", "Preferred", "Fill"};
};

// Arranges children in a row or a column.
class LinearGroup : public LayoutGroup {
public:
    float Spacing() const { return spacing; }
    void SetSpacing(float value) { Set(spacing, value); }
    ChildSize ChildWidth() const { return childSize[0]; }
    void SetChildWidth(ChildSize value) { Set(childSize[0], value); }
    ChildSize ChildHeight() const { return childSize[1]; }
    void SetChildHeight(ChildSize value) { Set(childSize[1], value); }

    void Describe(Fields& fields) override;

protected:
    explicit LinearGroup(int mainAxis) : mainAxis(mainAxis) {}
    void Measure(int axis) override;
    void Place(int axis) override;

private:
    LayoutSize SizeOf(const SceneObject& child, int axis) const;
    float SpacingBetween(std::size_t count) const;
    LayoutSize Sum(int axis) const;
    void PlaceAlong(int axis);
    void PlaceAcross(int axis);

    int mainAxis;
    float spacing = 0;
    ChildSize childSize[2] = {ChildSize::Own, ChildSize::Own};
};

class HorizontalGroup : public LinearGroup {
public:
    HorizontalGroup() : LinearGroup(0) {}
};

class VerticalGroup : public LinearGroup {
public:
    VerticalGroup() : LinearGroup(1) {}
};

// Arranges children in cells of equal size, row by row from the top left.
class GridGroup : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize; }
    void SetCellSize(Vector2 value) { Set(cellSize, value); }
    Vector2 Spacing() const { return spacing; }
    void SetSpacing(Vector2 value) { Set(spacing, value); }
    // 0: as many as fit into the width.
    int Columns() const { return columns; }
    void SetColumns(int value) { Set(columns, value); }
    int ColumnCount() const;  // the actual number

    void Describe(Fields& fields) override;

protected:
    void Measure(int axis) override;
    void Place(int axis) override;

private:
    float Extent(int axis, int cells) const;

    Vector2 cellSize{100, 100}, spacing;
    int columns = 0;
};

}  // namespace Engine
