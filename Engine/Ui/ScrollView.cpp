/*
 * Scrolls content under a viewport by finger, inertia and mouse wheel. Drag events move the
 * content at once and add up the distance; OnLateFrame turns that into a velocity, with which
 * RunOn lets the content coast once the finger is lifted. Dragging and coasting both measure the
 * overshoot with WayBack and move through MoveContent, so a derived class has to keep its
 * overrides of these two consistent. A wheel turn is stored as a remaining distance and takes
 * precedence over the velocity. Report comes last in the frame and compares places, so it also
 * notices movement from elsewhere.
 */
#include "Engine/Ui/ScrollView.h"

#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {
namespace {

constexpr float springSeconds = 0.1f;
constexpr float keptPerSecond = 0.135f;  // of the speed, after the finger was lifted
constexpr float NotchWay = 120;          // units per notch of the mouse wheel
constexpr float slowest = 1;             // units per second; slower movements stop

// Elastic edges: beyond them the content follows the finger less and less, by at most the viewport's size.
constexpr float give = 0.55f;
// Maps a free distance beyond an edge to the shown one, which approaches `size`: with a size of
// 100, 100 units show as 35.5 and 1000 units as 84.6.
float Pulled(float way, float size) {
    return std::copysign((1 - 1 / (std::abs(way) * give / size + 1)) * size, way);
}
// The inverse of Pulled: 35.5 of 100 gives about 100 again. The limit of 0.99 avoids a division by
// zero if the content is a whole view size beyond the edge.
float PullFor(float shown, float size) {
    const float share = std::min(std::abs(shown) / size, 0.99f);
    return std::copysign((1 / (1 - share) - 1) * size / give, shown);
}

}  // namespace

void ScrollView::Describe(Fields& fields) {
    fields("horizontal", horizontal)("vertical", vertical)("content", content)("viewport", viewport);
}

void ScrollView::OnCreated() {
    const auto* const own = Owner().Get<Graphic>();
    if (!own || !own->receivesTouches) Owner().Add<Graphic>();
}

void ScrollView::OnEnabled() {
    // What is current counts as reported, so enabling the view doesn't raise onMoved for earlier
    // changes.
    reportedPosition = Position();
    if (content) reportedPlace = Vector2(content->transform.LocalPosition());
}

void ScrollView::OnDisabled() {
    dragging = false;
    ScrollView::StopMovement();  // but a RecyclingView continues its ScrollTo when it is enabled again
}

void ScrollView::MoveContent(Vector2 way) {
    if (!content || way == Vector2{}) return;
    Transform& transform = content->transform;
    transform.SetLocalPosition(transform.LocalPosition() + way);
}

Vector2 ScrollView::WayBack() const {
    if (!content) return {};
    const Rect view = Viewport().transform.LocalRect();
    const Rect area = content->transform.RectIn(Viewport().transform);
    Vector2 way;
    for (int axis = 0; axis < 2; ++axis) {
        if (!(axis == 0 ? horizontal : vertical)) continue;
        // A negative atMin is a gap at the left or bottom, a positive atMax one at the right or
        // top. With a view from 0 to 100 and content from 20 to 320 they are -20 and -220, so the
        // way is -20.
        const float atMin = view.Min()[axis] - area.Min()[axis], atMax = view.Max()[axis] - area.Max()[axis];
        if (area.Size()[axis] > view.Size()[axis]) {
            way[axis] = std::min(atMin, 0.0f) + std::max(atMax, 0.0f);
        } else {
            // Content that is smaller than the view is aligned by its pivot: 1 is the top.
            way[axis] = Lerp(atMin, atMax, content->transform.Pivot()[axis]);
        }
    }
    return way;
}

Vector2 ScrollView::Position() const {
    Vector2 position{0, 1};
    if (!content) return position;
    const Rect view = Viewport().transform.LocalRect();
    const Rect area = content->transform.RectIn(Viewport().transform);
    for (int axis = 0; axis < 2; ++axis) {
        const float hidden = area.Size()[axis] - view.Size()[axis];
        // Content from -50 to 250 in a view from 0 to 100 hides 200 units, 50 of them before the
        // view, which gives 0.25. Beyond an edge the result leaves the range from 0 to 1.
        if (hidden > 0) position[axis] = (view.Min()[axis] - area.Min()[axis]) / hidden;
    }
    return position;
}

void ScrollView::SetPosition(Vector2 value) {
    if (!content) return;
    const Vector2 hidden =
        content->transform.RectIn(Viewport().transform).Size() - Viewport().transform.Size();
    // The position grows as the content moves left or down, hence the reversed difference: from
    // 0.25 to 0.75 with 200 hidden units, the way is -100.
    const Vector2 way = (Position() - value) * hidden;
    MoveContent({hidden.x > 0 ? way.x : 0, hidden.y > 0 ? way.y : 0});
}

bool ScrollView::Handles(PointerKind kind) const {
    return kind == PointerKind::BeginDrag || kind == PointerKind::Drag || kind == PointerKind::EndDrag;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    const auto point = ScreenToLocal(event.position, Viewport().transform, event.pressCamera.Get());
    if (!IsRunning() || !content || !point) return;
    StopMovement();
    dragging = true;
    dragged = {};
    pointer = *point;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const auto point = ScreenToLocal(event.position, Viewport().transform, event.pressCamera.Get());
    if (!dragging || !point) return;
    const Vector2 moved = *point - std::exchange(pointer, *point);
    const Vector2 way{horizontal ? moved.x : 0, vertical ? moved.y : 0};
    const Vector2 size = Viewport().transform.Size(), before = WayBack();
    // Move the content to where it would be without elastic edges, then apply them again.
    Vector2 free = way;
    // With a size of 100 and 35.5 units shown beyond an edge, the free overshoot is 100. If the
    // finger pulls 10 further, it becomes 110, which shows as 37.7.
    for (int axis = 0; axis < 2; ++axis) {
        if (before[axis] != 0) free[axis] += before[axis] - PullFor(before[axis], size[axis]);
    }
    MoveContent(free);
    const Vector2 after = WayBack();
    Vector2 resisted;
    for (int axis = 0; axis < 2; ++axis) {
        if (after[axis] != 0) resisted[axis] = after[axis] - Pulled(after[axis], size[axis]);
    }
    MoveContent(resisted);
    dragged += free + resisted;
}

void ScrollView::OnEndDrag(const PointerEvent&) { dragging = false; }

void ScrollView::Roll(Vector2 notches) {
    if (!IsRunning() || dragging) return;
    // StopMovement clears `rolled`, so the rest of earlier notches is saved first and quick turns
    // add up.
    const Vector2 further = rolled;
    StopMovement();
    // Views that scroll only horizontally react to a vertical wheel, too.
    const float along = notches.y * NotchWay;
    rolled = further + (vertical ? Vector2{0, -along} : Vector2{along, 0});
    if (horizontal) rolled.x -= notches.x * NotchWay;
}

void ScrollView::OnLateFrame() {
    if (!content) return;
    const float delta = Application::Current().clock.UnscaledDelta();
    if (dragging) {
        // Smooth the velocity, so that a single uneven step at the end doesn't determine it.
        if (delta > 0) velocity = Lerp(velocity, dragged / delta, delta * 15);
        // Cleared in each dragged frame, so the velocity falls while the finger rests and a late
        // lift doesn't fling the content.
        dragged = {};
    } else {
        RunOn(delta);
    }
    Report();
}

void ScrollView::RunOn(float delta) {
    if (!(rolled == Vector2{})) {
        // Covers a share of the rest per frame, at 60 frames per second a fifth: 24 of 120 units,
        // then 19.2. The last unit goes at once, so the movement ends.
        const Vector2 way = rolled.Length() < 1 ? rolled : rolled * std::min(delta * 12, 1.0f);
        rolled -= way;
        MoveContent(way);
        const Vector2 back = WayBack();
        // The wheel has no elastic edges: an overshoot ends the roll and is taken back in the same
        // frame.
        if (!(back == Vector2{})) rolled = {};
        MoveContent(back);
        return;
    }
    const Vector2 back = WayBack();
    Vector2 way;
    for (int axis = 0; axis < 2; ++axis) {
        float& speed = velocity[axis];
        if (std::abs(back[axis]) > 0.01f) {
            way[axis] = Approach(0, back[axis], speed, springSeconds, delta);
        } else if (speed != 0) {
            // The power makes the slowdown independent of the frame rate: 1000 units per second
            // become 135 after one second, in however many steps.
            speed *= std::pow(keptPerSecond, delta);
            if (std::abs(speed) < slowest) speed = 0;
            way[axis] = speed * delta;
        }
    }
    MoveContent(way);
}

void ScrollView::Report() {
    const Vector2 place(content->transform.LocalPosition()), position = Position();
    // Both are compared because the position stays the same for content that fits the view, and
    // the place stays the same if only a size changes.
    if (place == reportedPlace && position == reportedPosition) return;
    reportedPlace = place;
    reportedPosition = position;
    onMoved.Raise(position);
}

}  // namespace Engine
