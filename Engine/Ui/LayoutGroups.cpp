/*
 * Computes the sizes and positions of children in rows, columns and grids. For each axis, Measure
 * reports through Want how much the group needs, padding included, and Place then distributes the
 * size that the group really got. The width must be settled before the height is measured, because
 * a grid derives its row count from its width. Rows and columns ask SizeOf in both steps, so that
 * measuring and placing agree.
 */
#include "Engine/Ui/LayoutGroups.h"

namespace Engine {

void LinearGroup::Describe(Fields& fields) {
    LayoutGroup::Describe(fields);
    fields("spacing", spacing)("childWidth", childSize[0])("childHeight", childSize[1]);
}

LayoutSize LinearGroup::SizeOf(const SceneObject& child, int axis) const {
    const float own = child.transform.Size()[axis];
    // Minimum and preferred are both the current size, so such a child neither shrinks nor grows.
    if (childSize[axis] == ChildSize::Own) return {own, own, 0};
    LayoutSize size = WantedSize(child, axis);
    if (childSize[axis] == ChildSize::Fill) size.flexible = std::max(size.flexible, 1.0f);
    // Without a preferred size, a flexible child starts from 0 and lives on the surplus, while a
    // rigid one keeps its current size.
    if (size.preferred < 0) size.preferred = size.flexible > 0 ? 0 : own;
    // PlaceAlong relies on preferred not being below minimum.
    size.preferred = std::max(size.preferred, size.minimum);
    return size;
}

float LinearGroup::SpacingBetween(std::size_t count) const {
    return count > 1 ? spacing * static_cast<float>(count - 1) : 0;
}

LayoutSize LinearGroup::Sum(int axis) const {
    const float spaces = SpacingBetween(PlacedChildren().size());
    // The gaps count in both sizes and cancel out in their difference, so shrinking takes nothing
    // from them.
    LayoutSize sum{spaces, spaces, 0};
    for (const SceneObject* child : PlacedChildren()) {
        const LayoutSize size = SizeOf(*child, axis);
        sum.minimum += size.minimum;
        sum.preferred += size.preferred;
        sum.flexible += size.flexible;
    }
    return sum;
}

void LinearGroup::Measure(int axis) {
    LayoutSize all;
    if (axis == mainAxis) {
        all = Sum(axis);
    } else {
        // Replaces the default of -1, so that a group without children wants just its padding.
        all.preferred = 0;
        for (const SceneObject* child : PlacedChildren()) {
            const LayoutSize size = SizeOf(*child, axis);
            all.minimum = std::max(all.minimum, size.minimum);
            all.preferred = std::max(all.preferred, size.preferred);
            all.flexible = std::max(all.flexible, size.flexible);
        }
    }
    all.minimum += GetPadding().Both(axis);
    all.preferred += GetPadding().Both(axis);
    Want(axis, all);
}

void LinearGroup::Place(int axis) {
    if (axis == mainAxis) {
        PlaceAlong(axis);
    } else {
        PlaceAcross(axis);
    }
}

void LinearGroup::PlaceAlong(int axis) {
    const LayoutSize all = Sum(axis);
    const float room = InnerSize(axis);
    const float surplus = std::max(room - all.preferred, 0.0f);
    // With a surplus of 100 and flexible shares of 1 and 3, the children gain 25 and 75.
    const float perFlexible = all.flexible > 0 ? surplus / all.flexible : 0;
    // If there isn't enough space, all children shrink in proportion, but not below their minimum.
    const float shrink =
        all.preferred > all.minimum ? Clamp01((all.preferred - room) / (all.preferred - all.minimum)) : 0;
    // Preferred 200, minimum 100 and room 150 give a shrink of 0.5 and 150 required. With room 60
    // it stops at 100 and the children overflow.
    const float required = all.preferred - (all.preferred - all.minimum) * shrink;
    // Flexible children use up the whole room, which leaves nothing to align.
    float place = StartOffset(axis, perFlexible > 0 ? room : required);
    for (SceneObject* child : PlacedChildren()) {
        const LayoutSize wanted = SizeOf(*child, axis);
        const float size = Lerp(wanted.preferred, wanted.minimum, shrink) + perFlexible * wanted.flexible;
        PlaceInParent(*child, axis, place, size);
        place += size + spacing;
    }
}

void LinearGroup::PlaceAcross(int axis) {
    const float room = InnerSize(axis);
    for (SceneObject* child : PlacedChildren()) {
        const LayoutSize wanted = SizeOf(*child, axis);
        const float most = wanted.flexible > 0 ? room : std::min(wanted.preferred, room);
        const float size = std::max(most, wanted.minimum);
        PlaceInParent(*child, axis, StartOffset(axis, size), size);
    }
}

void GridGroup::Describe(Fields& fields) {
    LayoutGroup::Describe(fields);
    fields("cellSize", cellSize)("spacing", spacing)("columns", columns);
}

int GridGroup::ColumnCount() const {
    if (columns > 0) return columns;
    const float step = cellSize.x + spacing.x;
    // One spacing is added because n cells have n - 1 gaps: width 320, cells of 100 and spacing 10
    // give 330 / 110 = 3. The result is at least 1, since Measure and Place divide by it.
    return step > 0 ? std::max(1, ToInt((InnerSize(0) + spacing.x + 0.001f) / step)) : 1;
}

float GridGroup::Extent(int axis, int cells) const {
    return cells > 0 ? static_cast<float>(cells) * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0;
}

void GridGroup::Measure(int axis) {
    const int count = static_cast<int>(PlacedChildren().size());
    const float padding = GetPadding().Both(axis);
    if (axis == 0) {
        const int most = columns > 0 ? std::min(columns, count) : count;
        // Without fixed columns the group prefers one long row, but accepts the width of a single
        // cell.
        const int least = columns > 0 ? most : std::min(1, count);
        Want(axis, {padding + Extent(axis, least), padding + Extent(axis, most), 0});
    } else {
        const float height = padding + Extent(axis, (count + ColumnCount() - 1) / ColumnCount());
        Want(axis, {height, height, 0});
    }
}

void GridGroup::Place(int axis) {
    const int count = static_cast<int>(PlacedChildren().size());
    const int perRow = ColumnCount();
    // Only occupied columns count for the alignment: 2 children in a grid of 5 columns are aligned
    // as a block of 2 cells.
    const int cells = axis == 0 ? std::min(perRow, count) : (count + perRow - 1) / perRow;
    const float start = StartOffset(axis, Extent(axis, cells));
    for (int i = 0; i < count; ++i) {
        const int cell = axis == 0 ? i % perRow : i / perRow;
        PlaceInParent(*PlacedChildren()[static_cast<std::size_t>(i)], axis,
                      start + static_cast<float>(cell) * (cellSize[axis] + spacing[axis]), cellSize[axis]);
    }
}

}  // namespace Engine
