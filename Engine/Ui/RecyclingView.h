#pragma once

#include "Engine/Ui/ScrollView.h"

namespace Engine {

class LayoutGroup;

// A list of any length that keeps only the cells that are seen, and binds them to other items as it scrolls,
// downwards or, with `horizontal`, to the right. It places the cells itself; the layout group on its content
// only tells it how: padding, spacing, alignment, and as a GridGroup the cells' size and how many of them
// stand in a line. Otherwise lines have one cell, and each may have its own size.
class RecyclingView : public ScrollView {
public:
    // From this speed on ScrollTo is there at once.
    static constexpr float Jump = 100'000;

    // Shows item `index` in the cell.
    std::function<void(SceneObject& cell, int index)> bind;
    // Once for each cell, before it is bound first.
    Listeners<SceneObject&> onNewCell;
    // Asked when a cell is needed and there is no template.
    std::function<SceneObject*()> findTemplate;
    // Makes the object that keeps cells out of use. Without it the view makes one.
    std::function<SceneObject*()> makeStore;
    void SetTemplate(SceneObject* cell) { cellTemplate = cell; }

    int ItemCount() const { return nextCount; }
    // In force with the next Refill or Rebind.
    void SetItemCount(int count) { nextCount = std::max(count, 0); }
    // Makes item `offset` the first visible one; too near to the end, the last items fill the view. Reversed,
    // it counts from the end: the last visible item is the last but `offset`.
    void Refill(int offset = 0);
    bool reverse = false;
    // Shows the present items at the same place. So many have gone from the beginning of the list: those
    // after them stay where they are seen.
    void Rebind(int gone = 0);
    // Brings item `index` to the beginning of the view, at so many units a second. A touch ends it.
    void ScrollTo(int index, float speed);
    // 0 in an empty list.
    int FirstVisible() const;
    // None while the item is out of sight.
    SceneObject* CellOf(int index) const;

    Vector2 Position() const override;
    void SetPosition(Vector2 value) override;
    void StopMovement() override;
    void Describe(Fields& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;

protected:
    void MoveContent(Vector2 way) override;
    Vector2 WayBack() const override;

private:
    struct Line {
        float start, extent;  // from the top or left edge of the content
        float End() const { return start + extent; }
    };
    // How the content's layout group wants the lines.
    struct Shape {
        const LayoutGroup* group = nullptr;
        float width = 0;  // of the content, across the lines
        int cellsPerLine = 1;
        float before = 0, after = 0, spacing = 0;
        std::optional<Vector2> cellSize;
        float spacingAcross = 0;
        bool fillsAcross = false;
    };

    int Axis() const { return horizontal ? 0 : 1; }
    bool Prepare();
    bool HasLines() const { return !lines.empty() && Content(); }  // the content may go before the view
    int LineCount() const { return (itemCount + shape.cellsPerLine - 1) / shape.cellsPerLine; }
    int LastLine() const { return firstLine + static_cast<int>(lines.size()) - 1; }
    float Step() const { return lines.front().extent + shape.spacing; }
    float ViewSize() const;
    // How far the view's beginning is from the content's.
    float Scrolled() const;
    void SetScrolled(float value);
    float ScrollBack() const;

    void Show(int line, bool atEnd);
    void Cover();
    void Leap(float from, float to);
    void StayNearOrigin();
    void Settle();
    void FollowTarget();

    void AddLine(bool atEnd);
    void DropLine(bool atEnd);
    void DropAll();
    void FitCells();
    void Restack();
    std::span<Handle<SceneObject>> CellsOf(int line);
    float Extent(int line);
    void Place(int line);

    bool HasTemplate();
    SceneObject& TakeCell();
    void StoreLoose();
    void Bind(int line);

    int itemCount = 0;
    int nextCount = 0;
    Handle<SceneObject> cellTemplate, store, prepared;
    Shape shape;
    int firstLine = 0;
    std::vector<Line> lines;
    std::vector<Handle<SceneObject>> cells;  // of the lines, in the order of the items
    std::vector<Handle<SceneObject>> loose;  // without a line for the moment
    std::vector<Handle<SceneObject>> stored;
    int targetLine = 0;
    float targetSpeed = 0;
    bool working = false;
    std::function<void()> later;  // asked for by a cell that was being bound
};

}  // namespace Engine
