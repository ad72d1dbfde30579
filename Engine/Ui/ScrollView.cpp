#include "Engine/Ui/ScrollView.h"

#include "Engine/Core/Application.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {
namespace {

constexpr float springSeconds = 0.1f;
constexpr float keptPerSecond = 0.135f;  // of the speed, once let go
constexpr float NotchWay = 120;          // of the wheel
constexpr float slowest = 1;             // units a second; below it the content stands

// Pulled past an edge, the content follows less and less, never further than the size of the viewport.
constexpr float give = 0.55f;
float Pulled(float way, float size) {
    return std::copysign((1 - 1 / (std::abs(way) * give / size + 1)) * size, way);
}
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
    reportedPosition = Position();
    if (content) reportedPlace = Vector2(content->transform.LocalPosition());
}

void ScrollView::OnDisabled() {
    dragging = false;
    ScrollView::StopMovement();  // what the player has set going; a way to an item goes on when it is seen
                                 // again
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
        const float atMin = view.Min()[axis] - area.Min()[axis], atMax = view.Max()[axis] - area.Max()[axis];
        if (area.Size()[axis] > view.Size()[axis]) {
            way[axis] = std::min(atMin, 0.0f) + std::max(atMax, 0.0f);
        } else {
            // With room to spare, the content's pivot tells where it stays: with 1 at the top.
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
        if (hidden > 0) position[axis] = (view.Min()[axis] - area.Min()[axis]) / hidden;
    }
    return position;
}

void ScrollView::SetPosition(Vector2 value) {
    if (!content) return;
    const Vector2 hidden =
        content->transform.RectIn(Viewport().transform).Size() - Viewport().transform.Size();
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
    // To where the content would be if it didn't resist, then back by what it resists.
    Vector2 free = way;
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
    const Vector2 further = rolled;
    StopMovement();
    // A view that only goes sideways follows the usual wheel, too.
    const float along = notches.y * NotchWay;
    rolled = further + (vertical ? Vector2{0, -along} : Vector2{along, 0});
    if (horizontal) rolled.x -= notches.x * NotchWay;
}

void ScrollView::OnLateFrame() {
    if (!content) return;
    const float delta = Application::Current().clock.UnscaledDelta();
    if (dragging) {
        // Follows the finger with a little delay, so that one uneven step at the end doesn't decide.
        if (delta > 0) velocity = Lerp(velocity, dragged / delta, delta * 15);
        dragged = {};
    } else {
        RunOn(delta);
    }
    Report();
}

void ScrollView::RunOn(float delta) {
    if (!(rolled == Vector2{})) {
        const Vector2 way = rolled.Length() < 1 ? rolled : rolled * std::min(delta * 12, 1.0f);
        rolled -= way;
        MoveContent(way);
        const Vector2 back = WayBack();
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
            speed *= std::pow(keptPerSecond, delta);
            if (std::abs(speed) < slowest) speed = 0;
            way[axis] = speed * delta;
        }
    }
    MoveContent(way);
}

void ScrollView::Report() {
    const Vector2 place(content->transform.LocalPosition()), position = Position();
    if (place == reportedPlace && position == reportedPosition) return;
    reportedPlace = place;
    reportedPosition = position;
    onMoved.Raise(position);
}

}  // namespace Engine
