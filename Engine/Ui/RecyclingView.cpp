/*
 * Shows a long list with cells for just a contiguous range of its lines, which begins at
 * firstLine. The cells are kept in item order, so their place in the vector gives their item.
 * Refill, Rebind and ScrollTo call Prepare first, since it reads the layout that all measuring
 * depends on. Cover then follows the scroll position: it adds lines at one end and reuses the
 * cells of lines dropped at the other. The bind callback may call back into the list or destroy
 * it, so such calls are postponed to OnLateFrame, and IsDestroyed is checked after binding.
 */
#include "Engine/Ui/RecyclingView.h"

#include "Engine/Core/Application.h"
#include "Engine/Scene/SceneGraph.h"
#include "Engine/Ui/LayoutGroups.h"

namespace Engine {
namespace {

// Offsets beyond this lose too much precision: then the lines are moved back to the content's beginning.
constexpr float farthest = 100'000;

}  // namespace

void RecyclingView::Describe(Fields& fields) {
    ScrollView::Describe(fields);
    fields("cell", cellTemplate);
}

// Must succeed before the lines are rebuilt. It fails without a content object or its parent,
// whose size is the size of the view. The shape is read anew each time, so that changes to the
// layout group take effect.
bool RecyclingView::Prepare() {
    RebuildLayouts();  // the list's width may depend on the layout around it
    SceneObject* const content = Content();
    if (!content || !content->Parent()) return false;
    const int axis = Axis();
    if (!(prepared == content)) {
        prepared = content;
        // Lines are measured from the top or left edge, wherever the template has anchored the content.
        Transform& transform = content->transform;
        // The y axis points up, so the top edge is 1 while the left edge is 0.
        const float edge = axis == 0 ? 0 : 1;
        Vector2 min = transform.AnchorMin(), max = transform.AnchorMax(), pivot = transform.Pivot();
        min[axis] = max[axis] = pivot[axis] = edge;
        transform.SetAnchors(min, max);
        transform.SetPivot(pivot);
        transform.SetSize(axis, ViewSize());
        SetScrolled(0);
        // The fitter would resize the content to its few existing cells.
        if (auto* fitter = content->Get<ContentFitter>()) fitter->SetEnabled(false);
    }
    shape = {};
    shape.width = content->transform.Size()[1 - axis];
    if (auto* group = content->Get<LayoutGroup>()) {
        // The group must not move the cells, because Place does that. Even disabled, it still
        // provides padding, spacing and StartOffset.
        group->SetEnabled(false);
        shape.group = group;
        shape.before = group->GetPadding().Before(axis);
        shape.after = group->GetPadding().After(axis);
        if (const auto* grid = dynamic_cast<const GridGroup*>(group)) {
            shape.cellSize = grid->CellSize();
            shape.spacing = grid->Spacing()[axis];
            shape.spacingAcross = grid->Spacing()[1 - axis];
            // At least 1 in both cases, since item indices are divided by it.
            shape.cellsPerLine = axis == 1 ? grid->ColumnCount() : std::max(grid->Columns(), 1);
        } else if (const auto* line = dynamic_cast<const LinearGroup*>(group)) {
            shape.spacing = line->Spacing();
            shape.fillsAcross = (axis == 1 ? line->ChildWidth() : line->ChildHeight()) == ChildSize::Fill;
        }
    }
    return true;
}

float RecyclingView::ViewSize() const { return Content()->Parent()->transform.Size()[Axis()]; }

float RecyclingView::Scrolled() const {
    const Vector2 position = Content()->transform.AnchoredPosition();
    // The content moves left or up as the list scrolls forward. An x of -300 therefore means 300
    // scrolled, and larger values are further from the beginning.
    return horizontal ? -position.x : position.y;
}

void RecyclingView::SetScrolled(float value) {
    Transform& transform = Content()->transform;
    Vector2 position = transform.AnchoredPosition();
    position[Axis()] = horizontal ? -value : value;
    transform.SetAnchoredPosition(position);
}

// Returns the distance to the nearest scroll position at which the lines fill the view.
float RecyclingView::ScrollBack() const {
    if (!HasLines()) return 0;
    const float now = Scrolled();
    const float first = lines.front().start - shape.before;
    const float last = lines.back().End() + shape.after - ViewSize();
    const bool beginsHere = firstLine == 0, endsHere = LastLine() + 1 == LineCount();
    // A list that is shorter than the view is aligned with its beginning, even if its end is also
    // out of place. While neither end of the list has a line, the result is 0, because Cover can
    // still add more.
    if (beginsHere && (now < first || (endsHere && last < first))) return first - now;
    return endsHere && now > last ? last - now : 0;
}

Vector2 RecyclingView::WayBack() const {
    const float back = ScrollBack();
    return horizontal ? Vector2{-back, 0} : Vector2{0, back};
}

void RecyclingView::MoveContent(Vector2 way) {
    // Turns a movement of the content into scroll distance, with the same signs as Scrolled.
    const float further = horizontal ? -way.x : way.y;
    if (further == 0 || !HasLines()) return;
    SetScrolled(Scrolled() + further);
    Cover();
}

Vector2 RecyclingView::Position() const {
    Vector2 position{0, 1};
    if (!HasLines()) return position;
    // An estimate, as only the current lines have known sizes. Step includes a gap for each line,
    // so one gap too many is taken off.
    const float whole = static_cast<float>(LineCount()) * Step() - shape.spacing + shape.before + shape.after;
    const float hidden = whole - ViewSize();
    if (hidden <= 0) return position;
    const float before = static_cast<float>(firstLine) * Step() + shape.before;
    // Line starts may have been shifted or guessed, so only the distance from the first line's
    // start is used, added to that line's estimated place in the whole list. The share isn't
    // clamped.
    const float share = (before + Scrolled() - lines.front().start) / hidden;
    position[Axis()] = horizontal ? share : 1 - share;
    return position;
}

void RecyclingView::SetPosition(Vector2 value) {
    if (!HasLines()) return;
    const float hidden =
        static_cast<float>(LineCount()) * Step() - shape.spacing + shape.before + shape.after - ViewSize();
    // With 1000 hidden, going from y = 1 to y = 0.25 moves the content up by 750.
    if (hidden > 0) MoveContent((Position() - value) * hidden);
}

void RecyclingView::StopMovement() {
    ScrollView::StopMovement();
    targetSpeed = 0;
}

SceneObject* RecyclingView::CellOf(int index) const {
    const int place = index - firstLine * shape.cellsPerLine;
    return place >= 0 && place < std::ssize(cells) ? cells[static_cast<std::size_t>(place)].Get() : nullptr;
}

int RecyclingView::FirstVisible() const {
    if (!HasLines()) return 0;
    int line = firstLine;
    for (const Line& each : lines) {
        // A line of which no more than half a unit is left in view doesn't count as visible.
        if (each.End() > Scrolled() + 0.5f) break;
        ++line;
    }
    return std::min(line * shape.cellsPerLine, std::max(itemCount - 1, 0));
}

void RecyclingView::Refill(int offset) {
    if (working) {
        // Bind is iterating over the cells, so they must not change now. Only the latest postponed
        // call is kept.
        later = [this, offset] { Refill(offset); };
        return;
    }
    if (!Prepare()) return;
    StopMovement();
    // The new count is taken over only here and in Rebind. Until then the existing lines still
    // match the old one.
    itemCount = nextCount;
    offset = std::clamp(offset, 0, std::max(itemCount - 1, 0));
    Show((reverse ? itemCount - 1 - offset : offset) / shape.cellsPerLine, reverse);
}

void RecyclingView::Rebind(int gone) {
    if (working) {
        later = [this, gone] { Rebind(gone); };
        return;
    }
    // Must come before Prepare, which may change the number of cells per line. If item 12 was the
    // first visible and 5 are gone from the front, it is now item 7.
    const int first = std::max(0, FirstVisible() - gone), perLine = shape.cellsPerLine;
    if (!Prepare()) return;
    itemCount = nextCount;
    // Renumbers the lines without moving them, so the view stays on the same content. Lines that
    // now have a negative number have lost their items and are dropped.
    firstLine -= gone / perLine;
    while (!lines.empty() && firstLine < 0) DropLine(false);
    // With another number of cells per line, the old lines can't be kept, so the list starts again
    // at the item that was first in view.
    if (lines.empty() || perLine != shape.cellsPerLine) return Show(first / shape.cellsPerLine, false);
    while (!lines.empty() && LastLine() >= LineCount()) DropLine(true);
    if (lines.empty()) return Show(LineCount() - 1, true);
    // Bind only visits existing cells, so their number has to be right before it.
    FitCells();
    for (int line = firstLine; line <= LastLine() && !IsDestroyed(); ++line) Bind(line);
    if (IsDestroyed()) return;
    Restack();
    Cover();
    // During a drag the content stays where the pointer has pulled it.
    if (!IsDragged()) Settle();
}

void RecyclingView::ScrollTo(int index, float speed) {
    if (working) {
        later = [this, index, speed] { ScrollTo(index, speed); };
        return;
    }
    // The clamp below needs at least one item.
    if (!Prepare() || itemCount == 0) return;
    StopMovement();
    const int line = std::clamp(index, 0, itemCount - 1) / shape.cellsPerLine;
    // Otherwise FollowTarget covers the distance over the next frames.
    if (speed >= Jump || lines.empty()) return Show(line, false);
    targetLine = line;
    targetSpeed = speed;
}

void RecyclingView::OnCreated() {
    ScrollView::OnCreated();
    // The template may be part of the visible scene. TakeCell activates the copies.
    if (cellTemplate) cellTemplate->SetActive(false);
}

void RecyclingView::OnLateFrame() {
    // The member is emptied before the call runs, so a request made during the call isn't lost but
    // waits for the next frame.
    if (later) std::exchange(later, {})();
    if (HasLines()) {
        // A new width can change the cells per line and the size of filling cells.
        if (Content()->transform.Size()[1 - Axis()] != shape.width) Rebind();
        bool resized = false;
        for (int line = firstLine; line <= LastLine() && !shape.cellSize; ++line) {
            // Cells may change their size after binding. The lines behind them then have to move
            // up or down.
            resized |= Extent(line) != lines[static_cast<std::size_t>(line - firstLine)].extent;
        }
        if (resized) Restack();
        FollowTarget();
        Cover();  // others may have moved the content, or resized the view
    }
    ScrollView::OnLateFrame();
}

void RecyclingView::FollowTarget() {
    if (targetSpeed <= 0) return;
    // The longest way in this frame: a speed of 1200 and 0.05 seconds give 60.
    const float most = targetSpeed * Application::Current().clock.UnscaledDelta();
    float way = targetLine < firstLine ? -most : most;
    if (targetLine >= firstLine && targetLine <= LastLine()) {
        const Line& target = lines[static_cast<std::size_t>(targetLine - firstLine)];
        const float wanted = target.start - (targetLine == 0 ? shape.before : 0) - Scrolled();
        if (std::abs(wanted) <= most) targetSpeed = 0;
        way = std::clamp(wanted, -most, most);
    }
    SetScrolled(Scrolled() + way);
    Cover();
    // Lines near the end can't reach the beginning of the view. Without this stop, the content
    // would run against the end in each frame.
    if (ScrollBack() != 0) {
        Settle();
        targetSpeed = 0;
    }
}

// Starts again with this line at the beginning or at the end of the view.
void RecyclingView::Show(int line, bool atEnd) {
    DropAll();
    if (itemCount == 0 || !HasTemplate()) {
        SetScrolled(0);
        return StoreLoose();
    }
    firstLine = line;
    AddLine(true);
    if (IsDestroyed()) return;
    const Line& shown = lines.front();
    // Aligns either the line's end with the end of the view or its start with the beginning. Cover
    // then fills the rest.
    SetScrolled(atEnd ? shown.End() - ViewSize() : shown.start - (line == 0 ? shape.before : 0));
    Cover();
    Settle();
}

// Scrolls until the lines fill the view, or to the beginning if there are too few.
void RecyclingView::Settle() {
    // The second round is needed because Cover may reveal the other end of the list. Take 3 lines
    // of 100 in a view of 500, starting with the last one at 200: the first round scrolls to -200,
    // which adds the other two lines, and the second finds the list too short and scrolls to 0.
    for (int i = 0; i < 2 && !IsDestroyed(); ++i) {
        const float back = ScrollBack();
        if (back == 0) break;
        SetScrolled(Scrolled() + back);
        Cover();
    }
}

// Adds the lines that have come into view. Lines that have left it are reused at the other end.
void RecyclingView::Cover() {
    if (lines.empty() || working) return;
    StayNearOrigin();
    const float view = ViewSize();
    if (const float from = Scrolled();
        from > lines.back().End() + view || from + view < lines.front().start - view) {
        // More than a whole view away from the lines, adding them one by one would bind many cells
        // that nobody sees.
        Leap(from, from + view);
    }
    // Read again, because the steps above may have changed the scroll position.
    const float from = Scrolled(), to = from + view;
    while (!IsDestroyed() && lines.back().End() + shape.spacing < to && LastLine() + 1 < LineCount()) {
        // Dropping before adding lets TakeCell reuse the cells at once. One line has to remain,
        // since the new line's position is derived from its neighbour.
        if (lines.size() > 1 && lines.front().End() <= from) DropLine(false);
        AddLine(true);
    }
    while (!IsDestroyed() && lines.front().start - shape.spacing > from && firstLine > 0) {
        if (lines.size() > 1 && lines.back().start >= to) DropLine(true);
        AddLine(false);
    }
    // Cells that weren't needed at the other end are put away only now, which spares the others
    // from being deactivated and activated again.
    if (!IsDestroyed()) StoreLoose();
}

// Jumps over many lines without creating their cells. Their size is estimated from the current lines.
void RecyclingView::Leap(float from, float to) {
    const float step = Step();
    const bool forward = from > lines.back().End();
    const int next = forward ? LastLine() + 1 : firstLine - 1;
    // The list ends here, so there is nothing to leap to.
    if (next < 0 || next >= LineCount()) return;
    const float way = forward ? from - lines.back().End() : lines.front().start - to;
    const int most = forward ? LineCount() - 1 - next : next;
    // A way of 1030 with a step of 100 skips 10 lines and leaves a rest of 30. The limit keeps the
    // target within the list.
    const int skipped = std::min(ToInt(way / step), most);
    const float rest = way - static_cast<float>(skipped) * step;
    DropAll();
    firstLine = forward ? next + skipped : next - skipped;
    AddLine(true);
    if (IsDestroyed()) return;
    // The rest is kept so that scrolling looks continuous. Going forward, the view begins that far
    // behind the new line's start. Going backward, it ends that far before the line's end.
    SetScrolled(forward ? lines.front().start + rest : lines.front().End() - rest - (to - from));
}

void RecyclingView::StayNearOrigin() {
    if (std::abs(Scrolled()) <= farthest) return;
    // Lines and scroll position move by the same amount, so nothing moves on screen. With padding
    // 10, a first line at 100200 and a scroll position of 100250 become 10 and 60.
    const float shift = lines.front().start - shape.before;
    for (Line& line : lines) line.start -= shift;
    SetScrolled(Scrolled() - shift);
    for (int line = firstLine; line <= LastLine(); ++line) Place(line);
}

void RecyclingView::AddLine(bool atEnd) {
    const int line = atEnd ? LastLine() + 1 : firstLine - 1;
    const int count = std::min(shape.cellsPerLine, itemCount - line * shape.cellsPerLine);
    for (int i = 0; i < count; ++i) {
        SceneObject& cell = TakeCell();
        if (atEnd) {
            cell.SetLastSibling();
        } else {
            cell.SetFirstSibling();
        }
        cells.insert(atEnd ? cells.end() : cells.begin(), Handle<SceneObject>(&cell));
    }
    // CellsOf and LastLine count from firstLine, so it must be right before the line is bound.
    if (!atEnd) firstLine = line;
    lines.insert(atEnd ? lines.end() : lines.begin(), Line{});
    // Binding comes before measuring, because the content can decide the size of a cell.
    Bind(line);
    if (IsDestroyed()) return;

    const float extent = Extent(line);
    float start = shape.before + static_cast<float>(line) * (extent + shape.spacing);
    if (lines.size() == 1) {
        if (start > farthest) start = shape.before;
    } else if (atEnd) {
        // The placeholder for the new line is already in the list, so the neighbour is the second
        // to last.
        start = lines[lines.size() - 2].End() + shape.spacing;
    } else {
        start = lines[1].start - shape.spacing - extent;
    }
    (atEnd ? lines.back() : lines.front()) = {start, extent};
    Place(line);
}

void RecyclingView::DropLine(bool atEnd) {
    // The cells have to be found before lines or firstLine change, as the range is computed from
    // them.
    const auto dropped = CellsOf(atEnd ? LastLine() : firstLine);
    const auto first = cells.begin() + (dropped.data() - cells.data());
    const auto last = first + static_cast<std::ptrdiff_t>(dropped.size());
    std::move(first, last, std::back_inserter(loose));
    cells.erase(first, last);
    if (atEnd) {
        lines.pop_back();
    } else {
        lines.erase(lines.begin());
        ++firstLine;
    }
}

// Leaves firstLine as it is. Show and Leap set it before they add a line.
void RecyclingView::DropAll() {
    std::ranges::move(cells, std::back_inserter(loose));
    cells.clear();
    lines.clear();
}

// Adds or removes cells of the last line after the item count has changed.
void RecyclingView::FitCells() {
    const int end = std::min((LastLine() + 1) * shape.cellsPerLine, itemCount);
    const auto wanted = static_cast<std::size_t>(end - firstLine * shape.cellsPerLine);
    while (cells.size() > wanted) {
        loose.push_back(std::move(cells.back()));
        cells.pop_back();
    }
    while (cells.size() < wanted) {
        SceneObject& cell = TakeCell();
        cell.SetLastSibling();
        cells.emplace_back(&cell);
    }
}

std::span<Handle<SceneObject>> RecyclingView::CellsOf(int line) {
    const auto perLine = static_cast<std::size_t>(shape.cellsPerLine);
    const auto first = static_cast<std::size_t>(line - firstLine) * perLine;
    return std::span(cells).subspan(first, std::min(perLine, cells.size() - first));
}

float RecyclingView::Extent(int line) {
    if (shape.cellSize) return std::max((*shape.cellSize)[Axis()], 1.0f);
    // Even a line with empty or destroyed cells takes up some space.
    float extent = 1;
    for (const auto& cell : CellsOf(line)) {
        if (!cell) continue;
        // Binding may have just changed the content, and the fitter's new size must be known now.
        if (cell->Get<ContentFitter>()) RebuildLayouts();
        extent = std::max(extent, cell->transform.Size()[Axis()]);
    }
    return extent;
}

void RecyclingView::Restack() {
    // The first line stays in place and the others are lined up behind it.
    float start = lines.front().start;
    for (int line = firstLine; line <= LastLine(); ++line) {
        Line& each = lines[static_cast<std::size_t>(line - firstLine)];
        each = {start, Extent(line)};
        start = each.End() + shape.spacing;
        Place(line);
    }
}

void RecyclingView::Place(int line) {
    const int along = Axis(), across = 1 - along;
    const float start = lines[static_cast<std::size_t>(line - firstLine)].start;
    float next = 0;
    if (shape.cellSize) {
        const float each = (*shape.cellSize)[across] + shape.spacingAcross;
        // Alignment uses a full line, so an incomplete last line begins below the first cell of
        // the others. If the whole list is shorter than a line, its few cells are aligned as a
        // block.
        const int count = std::min(shape.cellsPerLine, itemCount);
        next = shape.group->StartOffset(across, static_cast<float>(count) * each - shape.spacingAcross);
    }
    for (const auto& cell : CellsOf(line)) {
        if (!cell) continue;
        Vector2 size = shape.cellSize ? *shape.cellSize : cell->transform.Size();
        // Filling is only set together with a linear group, so the group exists here.
        if (shape.fillsAcross) size[across] = shape.width - shape.group->GetPadding().Both(across);
        if (!shape.cellSize && shape.group) next = shape.group->StartOffset(across, size[across]);
        PlaceInParent(*cell, along, start, size[along]);
        PlaceInParent(*cell, across, next, size[across]);
        next += size[across] + shape.spacingAcross;
    }
}

bool RecyclingView::HasTemplate() {
    if (!cellTemplate && findTemplate) cellTemplate = findTemplate();
    if (!cellTemplate)
        WriteLog(LogLevel::Error, "The list '" + Owner().Name() + "' has no cell template: set 'cell'");
    return static_cast<bool>(cellTemplate);
}

SceneObject& RecyclingView::TakeCell() {
    // Loose cells come first, as they are still active and in the content. Stored ones have to be
    // activated again.
    for (auto* source : {&loose, &stored}) {
        while (!source->empty()) {
            const Handle<SceneObject> cell = std::move(source->back());
            source->pop_back();
            if (!cell) continue;
            cell->SetParent(Content(), Placement::KeepLocal);
            cell->SetActive(true);
            return *cell;
        }
    }
    SceneObject& cell = Instantiate(*cellTemplate, Content());
    cell.SetActive(true);
    // Raised once for each created cell, not when a cell is reused, which suits setup that doesn't
    // depend on the item.
    onNewCell.Raise(cell);
    return cell;
}

void RecyclingView::StoreLoose() {
    if (loose.empty()) return;
    if (!store) {
        // The store is made when first needed and kept inactive.
        store = makeStore ? makeStore() : &SceneObject::Create("StoredCells", &Owner(), true);
        store->SetActive(false);
    }
    for (auto& cell : loose) {
        if (!cell) continue;
        cell->SetActive(false);
        cell->SetParent(store.Get(), Placement::KeepLocal);
        stored.push_back(std::move(cell));
    }
    loose.clear();
}

void RecyclingView::Bind(int line) {
    if (!bind) return;
    // Makes Refill, Rebind and ScrollTo postpone themselves if the callback calls them, and keeps
    // Cover from changing the lines.
    working = true;
    int index = line * shape.cellsPerLine;
    // Safe to iterate: no cells are added or removed while `working` is set.
    for (const auto& cell : CellsOf(line)) {
        // An exception costs only the one item. The others are still bound, and the flag is reset
        // in the end.
        try {
            if (cell) bind(*cell, index);
        } catch (...) {
            LogCaught("The list '" + Owner().Name() + "' can't show item " + std::to_string(index));
        }
        ++index;
    }
    working = false;
}

}  // namespace Engine
