/*
 * Turns slash-separated paths into scene objects and works out whether a touch at their centre
 * would reach them. Search does the walking: the first segment selects a window, and each further
 * segment goes through Step, starting from the object found so far. Find, Require and TouchOf
 * share its result and differ in how they report a missing part. IsReady checks the window before
 * it looks for the part, while TouchOf adds layout, hit and press tests to the search. Nothing is
 * kept between calls, so an answer holds only for the scene at that moment.
 */
#include "Model/Development/UiQuery.h"

#include "Engine/Animation/Animations.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Render/Camera.h"
#include "Engine/Scene/SceneGraph.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasContent.h"
#include "Engine/Ui/Control.h"
#include "Engine/Ui/Input.h"
#include "Engine/Ui/Layout.h"
#include "Engine/Ui/RecyclingView.h"

namespace Model::UiQuery {
namespace {

using Engine::SceneObject;

constexpr std::string_view clone = "(Clone)";

std::string NameOf(const SceneObject& object) {
    const std::string& name = object.Name();
    return name.ends_with(clone) ? name.substr(0, name.size() - clone.size()) : name;
}

// Names the window and the object, for messages.
std::string Describe(const SceneObject& object) {
    const SceneObject* window = &object;
    for (const SceneObject* each = &object; each; each = each->Parent()) {
        // The walk goes on to the root, so the outermost clone wins. A clone inside a window, such
        // as an instantiated list cell, doesn't replace the window's name.
        if (each->Name().ends_with(clone)) window = each;
    }
    return window == &object ? NameOf(object) : NameOf(*window) + "/…/" + NameOf(object);
}

SceneObject* WindowOf(std::string_view name) {
    return Engine::SceneGraph::Current().FindByName(std::string(name) + std::string(clone));
}

// A reference may hold an object or a behaviour; a behaviour stands for its owner. Other kinds of
// objects and unknown keys give null.
SceneObject* Referenced(const SceneObject& object, std::string_view key) {
    const auto* references = object.Get<Engine::ReferenceCollector>();
    Engine::Object* const found = references ? references->Get(key) : nullptr;
    if (auto* behaviour = dynamic_cast<Engine::Behaviour*>(found)) return &behaviour->Owner();
    return dynamic_cast<SceneObject*>(found);
}

// Returns the nearest descendant for which `fits` returns an object. Prefers visible ones.
template <class F>
SceneObject* FindBelow(const SceneObject& object, const F& fits) {
    SceneObject* hidden = nullptr;
    std::vector<const SceneObject*> level{&object};
    while (!level.empty()) {
        std::vector<const SceneObject*> next;
        for (const SceneObject* each : level) {
            for (SceneObject* child : each->Children()) {
                SceneObject* const found = fits(*child);
                if (found && found->IsActiveInHierarchy()) return found;
                // Keeps the first hidden match but goes on searching, so a visible match wins even
                // if it lies deeper.
                if (!hidden) hidden = found;
                next.push_back(child);
            }
        }
        level = std::move(next);
    }
    return hidden;
}

SceneObject* ItemOf(SceneObject& row, int index) {
    if (const auto* list = row.Get<Engine::RecyclingView>()) return list->CellOf(index);
    const auto* view = row.Get<Engine::ScrollView>();
    const SceneObject& content = view && view->Content() ? *view->Content() : row;
    for (SceneObject* child : content.Children()) {
        // Inactive children don't use up an index, because `index--` runs only for active ones.
        // With a hidden child followed by A and B, index 1 gives B.
        if (child->IsActive() && index-- == 0) return child;
    }
    return nullptr;
}

SceneObject* Step(SceneObject& object, std::string_view name) {
    int index = 0;
    const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), index);
    // Only a segment that is a number as a whole is an index: "2" is one, "2x" is a name. An item
    // that doesn't exist ends the step here, without a search by name.
    if (error == std::errc() && end == name.data() + name.size()) return ItemOf(object, index);
    // The object's own references come first, then those of its descendants, and names last. So a
    // `ref` wins over an object that merely has the same name.
    if (SceneObject* part = Referenced(object, name)) return part;
    if (SceneObject* part = FindBelow(object, [&](SceneObject& each) { return Referenced(each, name); })) {
        return part;
    }
    return FindBelow(object, [&](SceneObject& each) { return NameOf(each) == name ? &each : nullptr; });
}

std::string PartsOf(const SceneObject& object) {
    const auto* references = object.Get<Engine::ReferenceCollector>();
    if (!references || references->Data().empty()) return {};
    std::string names;
    for (const auto& each : references->Data()) names += (names.empty() ? "" : ", ") + each.key;
    return "; it has " + names;
}

struct Found {
    SceneObject* object = nullptr;
    std::string missing;
};

Found Search(std::string_view path) {
    // `end` is the slash after the current segment, or the path's size after the last one. For
    // "UIGoldShop/gridNode/0" it goes 10, 19, 21, and the loop stops at 21.
    std::size_t end = std::min(path.find('/'), path.size());
    SceneObject* object = WindowOf(path.substr(0, end));
    if (!object) return {nullptr, std::string(path.substr(0, end)) + " isn't open"};
    while (end < path.size()) {
        const std::size_t begin = end + 1;
        end = std::min(path.find('/', begin), path.size());
        const std::string_view name = path.substr(begin, end - begin);
        SceneObject* const part = Step(*object, name);
        if (!part) {
            // The prefix ends before the slash, so the message names the last part that was found
            // and then lists that part's references.
            return {nullptr, std::string(path.substr(0, begin - 1)) + " has no '" + std::string(name) + "'" +
                                 PartsOf(*object)};
        }
        object = part;
    }
    return {object, {}};
}

bool IsOpening(const SceneObject& window) {
    bool moves = false;
    // A running motion is enough. Otherwise the animator decides: a looping state counts as
    // settled, since it would never finish.
    Engine::Animations::Current().EachOf(window, [&](const Engine::Motion&) { moves = true; });
    if (moves) return true;
    const auto* animator = window.Get<Engine::Animator>();
    if (!animator) return false;
    const Engine::AnimatorState state = animator->State();
    return !state.name.empty() && !state.loop && state.normalizedTime < 1;
}

// Returns true if a loading screen covers the window: it takes all touches.
bool IsBehindLoading(const SceneObject& window) {
    const SceneObject* screens[] = {WindowOf("UILoadingRes"), WindowOf("UILoading"),
                                    WindowOf("UILoadingTransfer")};
    const auto isOf = [](const Engine::VisibleGraphic& shown, const SceneObject& object) {
        return shown.graphic->Owner().IsDescendantOf(object);
    };
    const auto& shown = Engine::VisibleGraphics();
    const Engine::Vector2 middle = Engine::Screen::Size() / 2;
    // Goes through the graphics from the last to the first. If one of the window's own comes up
    // before a covering one, the window isn't behind a loading screen.
    for (auto each = shown.rbegin(); each != shown.rend(); ++each) {
        if (isOf(*each, window)) return false;
        const auto isInFront = [&](const SceneObject* screen) {
            // A graphic of a loading screen counts only if it takes touches and contains the
            // middle of the screen, so a small or untouchable one doesn't block the window.
            return screen && screen != &window && isOf(*each, *screen) && each->graphic->receivesTouches &&
                   RectangleContains(each->graphic->Owner().transform, middle, each->eye);
        };
        if (std::ranges::any_of(screens, isInFront)) return true;
    }
    return false;
}

}  // namespace

SceneObject* Find(std::string_view path) { return Search(path).object; }

SceneObject& Require(std::string_view path) {
    const Found found = Search(path);
    if (!found.object) throw std::runtime_error(found.missing);
    return *found.object;
}

bool IsReady(std::string_view path) {
    // Without a slash, `find` returns npos and `substr` takes the whole path, so a window's name
    // alone works, too.
    const SceneObject* const window = WindowOf(path.substr(0, path.find('/')));
    if (!window || IsOpening(*window) || IsBehindLoading(*window)) return false;
    const SceneObject* const part = Find(path);
    return part && part->IsActiveInHierarchy();
}

// The checks run in order and the first failure is reported; an empty obstacle means that the
// touch gets through. The point stays at its default if the part is missing or hidden.
Touch TouchOf(std::string_view path, For purpose) {
    const Found found = Search(path);
    const std::string name(path);
    if (!found.object) return {{}, found.missing};
    const SceneObject& part = *found.object;
    if (!part.IsActiveInHierarchy()) return {{}, name + " is hidden"};

    Engine::RebuildLayouts();  // so that positions are those that players see
    // Uses the centre of the rectangle instead of the object's position, which may be elsewhere.
    const auto middle = part.transform.ToWorld(part.transform.LocalRect().Center());
    const Engine::Vector2 point(Engine::Canvas::CameraOf(part).WorldToScreen(middle));
    SceneObject* const hit = Engine::ObjectAt(point);
    if (!hit) return {point, name + " receives no touches or is off-screen"};
    // A drag needs no press target. It is enough that the object hit lies inside the part or
    // around it.
    if (purpose == For::Drag) {
        return {point, hit->IsDescendantOf(part) || part.IsDescendantOf(*hit)
                           ? ""
                           : name + " is covered by " + Describe(*hit)};
    }

    const SceneObject* const pressed = Engine::PressTarget(hit);
    // Comparing press targets lets a part count as reached when it and the object hit lead to the
    // same target. If the part is its own target, a different one inside it counts as a cover.
    const SceneObject* const wanted = Engine::PressTarget(found.object);
    // A part that can't be pressed itself may contain one that can, as a cell does its button.
    const bool reaches = pressed && (pressed == wanted || (wanted != &part && pressed->IsDescendantOf(part)));
    if (!reaches) {
        // Here the touch did land inside the part, but nothing there takes presses, so calling it
        // covered would mislead.
        if (hit->IsDescendantOf(part) && !pressed) return {point, name + " can't be pressed"};
        return {point, name + " is covered by " + Describe(*hit)};
    }
    if (Engine::Input::IsSecondTap(pressed, point))
        return {point, name + " ignores the second tap of a double tap"};
    // Asks the object that receives the press, which may differ from the part in the path.
    const auto* control = pressed->Get<Engine::Control>();
    if (control && !control->IsInteractable()) return {point, name + " is disabled"};
    return {point, {}};
}

}  // namespace Model::UiQuery
