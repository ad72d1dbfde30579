/*
 * Turns queued input into events for pointer handlers and the focused text input. Once per frame,
 * Step takes the queue, lets Do handle the actions in order and then reports the movement of a
 * pointer that is down. PointerDown chooses the object that is pressed and the one that may be
 * dragged; PointerMoved and PointerUp serve these two until the release, wherever the pointer
 * goes. The variables at file level hold what the static queries return, and the constructor
 * resets them.
 */
#include "Engine/Ui/Input.h"

#include <ranges>

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/TextInput.h"

namespace Engine {
namespace {

// In screen pixels, measured straight from the point of the press. Moving 6 to the right and 8 up
// is just enough.
constexpr float dragDistance = 10;

using Kinds = std::initializer_list<PointerKind>;
constexpr Kinds presses{PointerKind::Down, PointerKind::Click};
constexpr Kinds drags{PointerKind::BeginDrag, PointerKind::Drag, PointerKind::EndDrag};

// Returns the behaviour as a handler if it is running and handles at least one of these events,
// otherwise null.
PointerHandler* AsHandler(Behaviour& behaviour, Kinds kinds) {
    auto* handler = behaviour.IsRunning() ? dynamic_cast<PointerHandler*>(&behaviour) : nullptr;
    const auto handles = [&](PointerKind kind) { return handler->Handles(kind); };
    return handler && std::ranges::any_of(kinds, handles) ? handler : nullptr;
}

// Returns the first object, from `object` upwards, that handles one of these events, or null.
SceneObject* FindHandler(SceneObject* object, Kinds kinds) {
    for (; object; object = object->Parent()) {
        bool handles = false;
        object->EachBehaviour([&](Behaviour& each) { handles = handles || AsHandler(each, kinds); });
        if (handles) return object;
    }
    return nullptr;
}

using Call = void (PointerHandler::*)(const PointerEvent&);

// Calls all running handlers of one object, but not of its ancestors. Each is checked right before
// its call, so one that an earlier handler has disabled is skipped. An exception is logged and
// doesn't keep the others from their event. An empty handle is ignored, so callers needn't test
// it.
void Send(const Handle<SceneObject>& object, Kinds kinds, Call call, const PointerEvent& event) {
    if (!object) return;
    // Iterate over a copy: handlers add and remove behaviours. Its memory is reused, so that a drag doesn't
    // allocate; events that a handler delivers in the meantime use other memory.
    static std::vector<Behaviour*> spare;
    std::vector<Behaviour*> behaviours = std::exchange(spare, {});
    object->EachBehaviour([&](Behaviour& each) { behaviours.push_back(&each); });
    for (Behaviour* behaviour : behaviours) {
        PointerHandler* const handler = AsHandler(*behaviour, kinds);
        if (!handler) continue;
        try {
            (handler->*call)(event);
        } catch (...) {
            LogCaught("A pointer handler of '" + behaviour->Owner().Name() + "' failed");
        }
    }
    // Emptied before it is handed back: the next call appends to it and reuses its capacity.
    behaviours.clear();
    spare = std::move(behaviours);
}

std::optional<Vector2> heldPoint;
bool endedWriting = false;
float wheel = 0;

// A tap within this time after the last one took effect is the second tap of a double tap.
constexpr float soon = 0.3f;  // in seconds

// The last tap that caused a click. An infinite time means that no frame has started since then;
// Step replaces it by the time of the next frame. The initial time lies far enough back that no
// tap counts as a second one.
struct Tap {
    Handle<SceneObject> target;
    Vector2 point;
    float time = -soon;  // of the first frame that shows its effect
} lastTap;

float Now() { return Application::Current().clock.RealSeconds(); }

// The fingers on the screen, in two parallel lists in the order in which they began. Lifting one
// keeps the order of the others, so the second finger becomes the first if the first one is
// lifted.
struct Fingers {
    std::vector<std::int64_t> ids;
    std::vector<Vector2> points;

    void Touch(std::int64_t finger, Vector2 point) {
        const auto place = std::ranges::find(ids, finger) - ids.begin();
        if (place == std::ssize(ids)) {
            ids.push_back(finger);
            points.push_back(point);
        }
        points[static_cast<std::size_t>(place)] = point;
    }
    void Lift(std::int64_t finger) {
        const auto place = std::ranges::find(ids, finger) - ids.begin();
        if (place == std::ssize(ids)) return;
        ids.erase(ids.begin() + place);
        points.erase(points.begin() + place);
    }
} fingers;

bool IsHit(const VisibleGraphic& shown, Vector2 point) {
    return shown.graphic->receivesTouches && shown.clip.Contains(point) &&
           RectangleContains(shown.graphic->Owner().transform, point, shown.eye);
}

}  // namespace

SceneObject* ObjectAt(Vector2 point) {
    const auto& shown = VisibleGraphics();
    // Graphics further back in the list are in front, so the search starts at the end.
    const auto hit = std::find_if(shown.rbegin(), shown.rend(),
                                  [&](const VisibleGraphic& each) { return IsHit(each, point); });
    return hit == shown.rend() ? nullptr : &hit->graphic->Owner();
}

std::vector<SceneObject*> ObjectsAt(Vector2 point) {
    std::vector<SceneObject*> hits;
    for (const VisibleGraphic& each : VisibleGraphics() | std::views::reverse) {
        SceneObject& object = each.graphic->Owner();
        // An object with several graphics is listed once, at the place of its frontmost hit.
        if (IsHit(each, point) && std::ranges::find(hits, &object) == hits.end()) hits.push_back(&object);
    }
    return hits;
}

void Deliver(SceneObject& object, PointerKind kind, Vector2 point) {
    // The event looks like a press that began at this point and hasn't moved.
    const PointerEvent event{
        .position = point, .pressPosition = point, .movement = {}, .pressCamera = &Camera::Interface()};
    const Call call = kind == PointerKind::Down ? &PointerHandler::OnPointerDown
                      : kind == PointerKind::Up ? &PointerHandler::OnPointerUp
                                                : &PointerHandler::OnPointerClick;
    Send(&object, {kind}, call, event);
}

SceneObject* PressTarget(SceneObject* touched) { return FindHandler(touched, presses); }

std::optional<Vector2> Input::Held() { return heldPoint; }
bool Input::EndedWriting() { return endedWriting; }
float Input::Wheel() { return wheel; }

bool Input::IsSecondTap(const SceneObject* target, Vector2 point) {
    constexpr float near = 40;
    // After a tap on A at 2.0 s, a tap 10 pixels away on B at 2.2 s is a second tap: 0.2 < 0.3 and
    // 10 < 40. Another tap on A isn't, so fast tapping on one button works. While the last time is
    // infinite, the difference is negative and thus below the limit.
    return target && lastTap.target.Get() != target && Now() - lastTap.time < soon &&
           (point - lastTap.point).Length() < near;
}

void Input::TapTakesEffect() {
    // If the player has waited for long, he aims at what is there now.
    if (Now() - lastTap.time >= soon) lastTap.target = PressTarget(ObjectAt(lastTap.point));
    lastTap.time = INFINITY;  // until the next frame: a window may take long to open
}

std::span<const Vector2> Input::Touches() {
    const bool takesAll = Application::Current().device.multiTouch;
    // The span points into the list of fingers. Don't keep it beyond the frame: later touches
    // change that list.
    return std::span(fingers.points)
        .first(takesAll ? fingers.points.size() : std::min<std::size_t>(fingers.points.size(), 1));
}

Input::Input(Application& application) {
    // This state is shared by all instances, so a new one must not inherit a held pointer or
    // fingers from the last.
    heldPoint.reset();
    endedWriting = false;
    fingers = {};
    lastTap = {};
    wheel = 0;
    application.On(FrameStep::Events, [this] { Step(); });
}

void Input::Step() {
    // Ends the infinite time of a tap from the last frame: its effect becomes visible now.
    lastTap.time = std::min(lastTap.time, Now());
    wheel = 0;
    // Actions that a handler queues during the loop land in the other list. They wait for the next
    // frame and don't disturb the iteration.
    current.swap(actions);
    for (const Action& action : current) Do(action);
    current.clear();
    // Several moves in one frame are reported as one. This also runs without any move, because
    // objects can move away from under a resting pointer.
    if (down) PointerMoved();
    heldPoint = down ? std::optional(event.position) : std::nullopt;
}

void Input::Do(const Action& action) {
    switch (action.kind) {
        case Action::Press:
            // A press without a release before it ends the earlier press at its last position,
            // which is why the new point is set afterwards.
            if (down) PointerUp();
            event.position = action.point;
            PointerDown();
            break;
        case Action::Move:
            event.position = action.point;
            break;
        case Action::Release:
            // Set first, so that PointerUp still reports the movement to this point.
            event.position = action.point;
            if (down) PointerUp();
            break;
        case Action::Touch:
            // With a second finger, the pressed object gets its up event early and is forgotten,
            // so the release finds nothing to click. The dragger stays, and a drag can go on.
            fingers.Touch(action.finger, action.point);
            // A pinch must not click anything, even if one finger doesn't move.
            if (Touches().size() > 1)
                Send(std::exchange(pressed, {}), {PointerKind::Up}, &PointerHandler::OnPointerUp, event);
            break;
        case Action::Lift:
            fingers.Lift(action.finger);
            break;
        case Action::Roll:
            wheel += action.point.y / 10;
            if (SceneObject* hit = ObjectAt(event.position)) {
                if (auto* view = hit->GetInParents<ScrollView>()) view->Roll(action.point);
            }
            break;
        case Action::Type:
            if (TextInput* input = TextInput::Focused()) input->Type(action.text);
            break;
        case Action::Key:
            if (TextInput* input = TextInput::Focused()) input->Press(action.key, action.caret);
            break;
        case Action::Compose:
            if (TextInput* input = TextInput::Focused()) input->Compose(action.text);
            break;
    }
}

void Input::PointerDown() {
    SceneObject* const hit = ObjectAt(event.position);
    TextInput* const input = TextInput::Focused();
    // A press on the focused input, or on something below it, keeps the focus.
    endedWriting = input && !(hit && hit->IsDescendantOf(input->Owner()));
    if (endedWriting) input->EndEdit();
    down = over = true;
    dragging = false;
    lastPosition = event.pressPosition = event.position;
    event.movement = {};
    event.pressCamera = &Camera::Interface();
    SceneObject* const target = FindHandler(hit, presses);
    // A second tap presses nothing, so it sends no down, up or click. It can still become a drag.
    pressed = IsSecondTap(target, event.position) ? nullptr : target;
    // Searched independently of the pressed object: a button and the list around it can each get
    // their part of the same press.
    dragger = FindHandler(hit, drags);
    Send(dragger, drags, &PointerHandler::OnDragPossible, event);
    Send(pressed, {PointerKind::Down}, &PointerHandler::OnPointerDown, event);
}

void Input::PointerMoved() {
    // The exchange also stores the new position. A second call without movement, as from
    // PointerUp, therefore gives zero instead of reporting the same movement twice.
    event.movement = event.position - std::exchange(lastPosition, event.position);
    if (pressed) {
        SceneObject* const hit = ObjectAt(event.position);
        const bool wasOver = std::exchange(over, hit && hit->IsDescendantOf(*pressed));
        // Sent each time the pointer leaves. Coming back sends nothing, but allows a later exit
        // and the click.
        if (wasOver && !over) Send(pressed, {PointerKind::Exit}, &PointerHandler::OnPointerExit, event);
    }
    if (!dragging && dragger && dragger->IsActiveInHierarchy() &&
        (event.position - event.pressPosition).Length() >= dragDistance) {
        dragging = true;
        // A drag takes the press away from another object, which gets its up event but no click.
        // An object that is both pressed and dragged keeps its press and can still be clicked at
        // the end.
        if (!(dragger == pressed)) {
            Send(std::exchange(pressed, {}), {PointerKind::Up}, &PointerHandler::OnPointerUp, event);
        }
        Send(dragger, {PointerKind::BeginDrag}, &PointerHandler::OnBeginDrag, event);
    }
    // The first drag event directly follows BeginDrag and has the movement of this frame alone.
    // After steps of 8 and 5 pixels the drag starts with 5; the earlier 8 are found through
    // pressPosition.
    if (dragging && !(event.movement == Vector2{})) {
        Send(dragger, {PointerKind::Drag}, &PointerHandler::OnDrag, event);
    }
}

void Input::PointerUp() {
    // A press and its release may come in the same frame. Without this call, a quick swipe would
    // count as a click.
    PointerMoved();
    down = false;
    Send(pressed, {PointerKind::Up}, &PointerHandler::OnPointerUp, event);
    // Tests the handle again, since the up handler may have destroyed the object. The click needs
    // the same nearest handler as the press, so a child with its own handler in front prevents it.
    if (pressed && pressed == FindHandler(ObjectAt(event.position), presses)) {
        // Stored before the click is sent, as its handler may already call TapTakesEffect.
        lastTap = {pressed, event.position, INFINITY};
        Send(pressed, {PointerKind::Click}, &PointerHandler::OnPointerClick, event);
    }
    if (dragging) Send(dragger, {PointerKind::EndDrag}, &PointerHandler::OnEndDrag, event);
    pressed = dragger = {};
    dragging = false;
}

}  // namespace Engine
