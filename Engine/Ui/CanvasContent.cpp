/*
 * Flattens the canvases into a list of graphics in drawing order, each with its opacity, clip
 * rectangle and camera. VisibleGraphics() first brings the layouts up to date, then asks one
 * lasting Content object. That walks the hierarchy only after a structural change, but on each
 * call refreshes cameras, opacities and clips, in this order, and filters the graphics by depth.
 * Groups and clips refer to their parents by index; as the walk adds parents first, one forward
 * pass can resolve them all.
 */
#include "Engine/Ui/CanvasContent.h"

#include "Engine/Render/Camera.h"
#include "Engine/Scene/SceneGraph.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Layout.h"

namespace Engine {
namespace {

// An opacity group with the product of all alphas down to it. `parent` is the index of the
// enclosing group, which stands earlier in the list.
struct Group {
    const OpacityGroup* group;
    int parent;
    float alpha;
};

// A clip area with its rectangle on the screen, already cut by the enclosing areas. `eye` is the
// index of the camera that the area is projected with.
struct Clip {
    const SceneObject* area;
    int parent, eye;
    Rect rect;
};

struct Projection {
    const Canvas* canvas;  // null for the UI camera
    const Camera* camera;
    Matrix view;
};

struct Item {
    Graphic* graphic;
    int order;
    int group, clip, eye;  // indices into the lists; their first entries are defaults
};

// Caches the hierarchy and walks it only if it has changed. Opacity, clip rectangles and depth are read each
// time: there are few of them, and they need no dirty flags this way.
class Content {
public:
    const std::vector<VisibleGraphic>& Current() {
        if (structure != SceneGraph::Structure()) {
            structure = SceneGraph::Structure();
            Walk();
        }
        const Camera& camera = Camera::Interface();
        const Transform& eye = camera.Owner().transform;
        // A replaced or moved UI camera leaves the canvases behind. They must follow before the
        // depth test below reads the positions of their graphics.
        if (cameraId != camera.InstanceId() || cameraPlace != eye.Version()) {
            Canvas::PlaceAll();
            cameraId = camera.InstanceId();
            cameraPlace = eye.Version();
        }
        for (Projection& eye : eyes) {
            // The handle is read anew each time; if a canvas no longer has its eye, the UI camera
            // takes over until the next walk.
            eye.camera = eye.canvas && eye.canvas->eye ? eye.canvas->eye.Get() : &camera;
            eye.view = eye.camera->WorldToCamera();
        }
        // Parents come first, so their alpha is final when a child reads it: a group of 0.5 inside
        // another of 0.5 gets 0.25. The first entry has no group and stays at 1.
        for (Group& group : groups) {
            if (group.group)
                group.alpha = groups[static_cast<std::size_t>(group.parent)].alpha * group.group->alpha;
        }
        // The default clip is the whole screen, whose size may have changed since the walk.
        clips.front().rect = {{}, {}, Screen::Size().x, Screen::Size().y};
        for (Clip& clip : clips) {
            if (clip.area)
                clip.rect = Intersect(clips[static_cast<std::size_t>(clip.parent)].rect,
                                      OnScreen(*clip.area, *eyes[static_cast<std::size_t>(clip.eye)].camera));
        }
        shown.clear();
        for (const Item& item : items) {
            const Projection& eye = eyes[static_cast<std::size_t>(item.eye)];
            // Depth is measured at the object's position, not for each vertex, so a graphic is
            // kept or dropped as a whole. Those with an alpha of 0 or an empty clip stay in the
            // list.
            const float depth = eye.view.Point(item.graphic->Owner().transform.Position()).z;
            if (depth < eye.camera->nearPlane || depth > eye.camera->farPlane) continue;
            shown.push_back({item.graphic, groups[static_cast<std::size_t>(item.group)].alpha,
                             clips[static_cast<std::size_t>(item.clip)].rect, eye.camera});
        }
        return shown;
    }

private:
    void Walk() {
        items.clear();
        // Index 0 stands for "nothing above": full opacity, the whole screen and the UI camera. A
        // default Above refers to these entries.
        groups.assign(1, {nullptr, 0, 1});
        clips.assign(1, {nullptr, 0, 0, {}});
        eyes.assign(1, {nullptr, nullptr, {}});
        roots.clear();
        for (const Canvas* canvas : Canvas::All()) {
            const SceneObject& object = canvas->Owner();
            // Nested canvases are left out, as the walk from their root reaches them; adding them
            // here would list their graphics twice.
            if (!object.IsDestroyed() && !(object.Parent() && object.Parent()->GetInParents<Canvas>()))
                roots.push_back(&object);
        }
        // Canvases register in the order in which they were enabled, so their place in the
        // hierarchy has to be restored.
        std::ranges::sort(roots, StandsBefore);
        for (const SceneObject* root : roots) Add(*root, {});
        // stable_sort allocates memory, and most screens are sorted already.
        if (!std::ranges::is_sorted(items, {}, &Item::order)) {
            // Must be stable: graphics of equal order keep their place in the hierarchy.
            std::ranges::stable_sort(items, {}, &Item::order);
        }
    }

    // Compares the paths of sibling indices from the top. {0, 2} stands before {1}, and an
    // ancestor {0} before its descendant {0, 2}, because a prefix counts as less.
    static bool StandsBefore(const SceneObject* a, const SceneObject* b) {
        const auto path = [](const SceneObject* object) {
            std::vector<int> steps;
            for (; object; object = object->Parent()) steps.push_back(object->SiblingIndex());
            std::ranges::reverse(steps);
            return steps;
        };
        return path(a) < path(b);
    }

    // State that an object passes on to its descendants.
    struct Above {
        int order = 0, group = 0, clip = 0, eye = 0;
    };
    // `above` is passed by value: what an object changes in it reaches its own descendants, but
    // not its siblings.
    void Add(const SceneObject& object, Above above) {
        if (!object.IsActiveInHierarchy()) return;
        const auto firstItem = items.size();
        // Remembers the enclosing entries, since `above` is overwritten while the behaviours are
        // visited.
        const int group = above.group, clip = above.clip;
        object.EachBehaviour([&](Behaviour& behaviour) {
            if (!behaviour.IsRunning()) return;
            switch (behaviour.Class().canvasRole) {
                case CanvasRole::None:
                    break;
                case CanvasRole::Canvas:
                    // An order of 0 means that the canvas has none of its own and keeps the
                    // inherited one.
                    if (const int own = static_cast<const Canvas&>(behaviour).order) above.order = own;
                    if (static_cast<const Canvas&>(behaviour).eye) {
                        eyes.push_back({&static_cast<const Canvas&>(behaviour), nullptr, {}});
                        above.eye = static_cast<int>(eyes.size()) - 1;
                    }
                    break;
                case CanvasRole::OpacityGroup:
                    groups.push_back({&static_cast<const OpacityGroup&>(behaviour), group, 1});
                    above.group = static_cast<int>(groups.size()) - 1;
                    break;
                case CanvasRole::ClipArea:
                    clips.push_back({&object, clip, above.eye, {}});
                    above.clip = static_cast<int>(clips.size()) - 1;
                    break;
                case CanvasRole::Graphic:
                    // Only the graphic is known for certain at this point. The zeros are replaced
                    // after all behaviours of the object have been visited.
                    items.push_back({&static_cast<Graphic&>(behaviour), 0, 0, 0, 0});
                    break;
            }
        });
        // An object's opacity, clip area and canvas also apply to its own graphics, whatever their order.
        for (auto i = firstItem; i < items.size(); ++i)
            items[i] = {items[i].graphic, above.order, above.group, above.clip, above.eye};
        object.EachChild([&](const SceneObject& child) { Add(child, above); });
    }

    // Returns the upright box around the projected corners. A rotated area therefore clips to more
    // than its own shape: a square turned by 45 degrees gets a box about 1.41 times as wide.
    static Rect OnScreen(const SceneObject& area, const Camera& camera) {
        Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
        for (const Vector3& corner : area.transform.WorldCorners()) {
            const Vector3 p = camera.WorldToScreen(corner);
            min = {std::min(min.x, p.x), std::min(min.y, p.y)};
            max = {std::max(max.x, p.x), std::max(max.y, p.y)};
        }
        return Rect::FromMinMax(min, max);
    }

    // Areas that don't meet give an empty rectangle instead of a negative size: spans of 0 to 10
    // and 20 to 30 would have a width of -10, which becomes 0.
    static Rect Intersect(const Rect& a, const Rect& b) {
        const Vector2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
        const Vector2 max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
        return {min.x, min.y, std::max(max.x - min.x, 0.0f), std::max(max.y - min.y, 0.0f)};
    }

    // Starts with a value unlike that of a fresh counter, so that the first call walks the
    // hierarchy.
    std::uint32_t structure = ~0u;
    std::uint32_t cameraId = 0, cameraPlace = 0;
    std::vector<const SceneObject*> roots;
    std::vector<Item> items;
    std::vector<Group> groups;
    std::vector<Clip> clips;
    std::vector<Projection> eyes;
    std::vector<VisibleGraphic> shown;
};

}  // namespace

const std::vector<VisibleGraphic>& VisibleGraphics() {
    RebuildLayouts();
    static Content content;
    return content.Current();
}

}  // namespace Engine
