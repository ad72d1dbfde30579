#pragma once

#include "Engine/Ui/ScrollView.h"

namespace Engine {

class LayoutGroup;

// A virtualized list of any length. It creates cells for the visible items only and reuses them while it
// scrolls, vertically or, with `horizontal`, horizontally. It arranges the cells itself; the content's layout
// group only has the settings: padding, spacing, alignment and, if it is a GridGroup, the cell size and the
// number of cells per line. Otherwise each line has one cell, which may have its own size.
class RecyclingView : public ScrollView {
public:
    // From this speed on, ScrollTo jumps to its target.
    static constexpr float Jump = 100'000;

    // Shows item `index` in the cell.
    std::function<void(SceneObject& cell, int index)> bind;
    // Raised once for each new cell, before it is first bound.
    Listeners<SceneObject&> onNewCell;
    // Called if a cell is needed and there is no template.
    std::function<SceneObject*()> findTemplate;
    // Creates the object that holds unused cells. Optional.
    std::function<SceneObject*()> makeStore;
    void SetTemplate(SceneObject* cell) { cellTemplate = cell; }

    int ItemCount() const { return nextCount; }
    // Takes effect with the next Refill or Rebind.
    void SetItemCount(int count) { nextCount = std::max(count, 0); }
    // Shows the list from item `offset` on; close to the end, the last items fill the view. If `reverse` is
    // set, `offset` counts from the end, and that item is the last visible one.
    void Refill(int offset = 0);
    bool reverse = false;
    // Updates the cells without scrolling. `gone` is the number of items that were removed from the beginning
    // of the list: the items after them stay in place.
    void Rebind(int gone = 0);
    // Scrolls item `index` to the beginning of the view, at `speed` units per second. A touch stops it.
    void ScrollTo(int index, float speed);
    // Returns the index of the first visible item, or 0 if the list is empty.
    int FirstVisible() const;
    // Returns the item's cell, or null if it isn't visible.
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
    // The settings of the content's layout group.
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
    bool HasLines() const { return !lines.empty() && Content(); }  // the content may be destroyed first
    int LineCount() const { return (itemCount + shape.cellsPerLine - 1) / shape.cellsPerLine; }
    int LastLine() const { return firstLine + static_cast<int>(lines.size()) - 1; }
    float Step() const { return lines.front().extent + shape.spacing; }
    float ViewSize() const;
    // Returns the distance from the content's beginning to the view's.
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
    std::vector<Handle<SceneObject>> loose;  // taken from a line, to be reused or stored
    std::vector<Handle<SceneObject>> stored;
    int targetLine = 0;
    float targetSpeed = 0;
    bool working = false;
    std::function<void()> later;  // a call from within `bind`, deferred
};

}  // namespace Engine
