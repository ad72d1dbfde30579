/*
 * Collects objects whose layout has changed and rebuilds them together. MarkLayout and
 * MarkForRebuild fill the dirty list; RebuildLayouts replaces each entry by its outermost layout
 * group and runs a LayoutPass on it, in rounds, until nothing is marked. A pass visits parents
 * before children, measures in reverse and places in order, first for the width and then for the
 * height. WantedSize tells what an object asks for, and PlaceInParent puts a child at its place.
 */
#include "Engine/Ui/Layout.h"

#include "Engine/Core/Log.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {
namespace {

// Rounds 0 to 19 run their passes. If something is still dirty after them, an error is logged.
constexpr int mostRounds = 20;
std::vector<Handle<SceneObject>> dirty;

void Mark(const SceneObject& object) {
    // Compares with the last entry alone, which cheaply catches repeated marks of one object.
    // Other duplicates disappear when the roots are made unique.
    if (dirty.empty() || !(dirty.back() == &object)) dirty.emplace_back(const_cast<SceneObject*>(&object));
}

bool TakesPart(const SceneObject& child) {
    const auto* element = child.Get<LayoutElement>();
    // An element's `ignored` setting has no effect while the element is disabled.
    return child.IsActive() && child.transform.HasRect() &&
           !(element && element->ignored && element->IsEnabled());
}

// Returns the outermost of the nested layout groups around the object. Nested groups are rebuilt together.
SceneObject& RootOfLayout(SceneObject& object) {
    SceneObject* root = &object;
    while (SceneObject* parent = root->Parent()) {
        const LayoutGroup* group = parent->Get<LayoutGroup>();
        // The climb ends where a size no longer matters to the parent: there is no running group,
        // or the object takes no part in it.
        if (!group || !group->IsRunning() || !TakesPart(*root)) break;
        root = parent;
    }
    return *root;
}

}  // namespace

// Rebuilds a root with all nested layout groups and fitters.
class LayoutPass {
public:
    explicit LayoutPass(SceneObject& root) { Enter(root); }

    void Run() {
        for (int axis = 0; axis < 2; ++axis) {
            // Backwards, so that children are measured before the groups that add up their sizes.
            // Placing goes forwards, because a group must have its own size before it divides it
            // among its children. Widths are final before heights are measured, so a height may
            // depend on the width.
            for (std::size_t i = visits.size(); i-- > 0;) Measure(visits[i], axis);
            for (const Visit& visit : visits) {
                if (visit.group) visit.group->Place(axis);
            }
        }
    }

    // Also runs if a group throws during Run. Otherwise its workers would stay in the pass and
    // ignore later marks.
    ~LayoutPass() {
        for (const Visit& visit : visits) {
            for (LayoutWorker* worker : {static_cast<LayoutWorker*>(visit.group), visit.fitter}) {
                if (worker) worker->inPass = false;
            }
        }
        visits.clear();
    }

private:
    struct Visit {
        SceneObject* object;
        LayoutGroup* group;
        LayoutWorker* fitter;
    };

    void Enter(SceneObject& object) {
        const auto join = [](auto* worker) {
            if (!worker || !worker->IsRunning()) return static_cast<decltype(worker)>(nullptr);
            // While this is set, MarkForRebuild does nothing, so the changes that the pass makes
            // itself don't request another one.
            worker->inPass = true;
            return worker;
        };
        const Visit visit{&object, join(object.Get<LayoutGroup>()), join(object.Get<ContentFitter>())};
        // The walk ends at objects without a running group or fitter. Groups further below them
        // are roots of their own.
        if (!visit.group && !visit.fitter) return;
        visits.push_back(visit);
        if (!visit.group) return;
        visit.group->children.clear();
        object.EachChild([&](SceneObject& child) {
            if (TakesPart(child)) visit.group->children.push_back(&child);
        });
        for (SceneObject* child : visit.group->children) Enter(*child);
    }

    static void Measure(const Visit& visit, int axis) {
        // Before the fitter, whose WantedSize reads the result of this measurement.
        if (visit.group) visit.group->Measure(axis);
        const auto* fitter = static_cast<const ContentFitter*>(visit.fitter);
        if (!fitter || !(axis == 0 ? fitter->width : fitter->height)) return;
        const LayoutSize wanted = WantedSize(*visit.object, axis);
        // A negative size means that there is no content to fit, so the present size stays.
        if (wanted.preferred < 0) return;
        visit.object->transform.SetSize(axis, std::max(wanted.minimum, wanted.preferred));
    }

    // Static to avoid allocations. Passes don't nest.
    static inline std::vector<Visit> visits;
};

void RebuildLayouts() {
    static bool running = false;
    // A call from within a pass returns at once. What it has marked is handled by the next round
    // of the outer call.
    if (running || dirty.empty()) return;
    running = true;
    static std::vector<SceneObject*> roots;
    // A pass may mark other layouts as dirty.
    for (int round = 0; !dirty.empty(); ++round) {
        roots.clear();
        for (const auto& object : dirty) {
            if (object && object->IsActiveInHierarchy()) roots.push_back(&RootOfLayout(*object));
        }
        // Cleared before the passes, so that the list then holds just what they mark. Objects that
        // are gone or inactive are dropped here.
        dirty.clear();
        // Sorting brings equal roots together for the removal of duplicates, and gives a fixed
        // order.
        std::ranges::sort(roots, {}, &SceneObject::InstanceId);
        roots.erase(std::unique(roots.begin(), roots.end()), roots.end());
        if (round == mostRounds) {
            if (!roots.empty()) {
                WriteLog(LogLevel::Error, "The layout of '" + roots.front()->Name() +
                                              "' never settles: two layouts keep changing each other");
            }
            break;
        }
        for (SceneObject* root : roots) {
            try {
                LayoutPass(*root).Run();
            } catch (...) {
                LogCaught("The layout of '" + root->Name() + "' failed");
            }
        }
    }
    running = false;
}

void MarkLayout(const SceneObject& object) {
    const SceneObject* parent = object.Parent();
    // Without a group above it or a fitter of its own, nothing depends on the object's preferred
    // size.
    if ((parent && parent->Get<LayoutGroup>()) || object.Get<ContentFitter>()) {
        Mark(object);
    }
}

void LayoutWorker::MarkForRebuild() {
    if (!inPass) Mark(Owner());
}

LayoutSize WantedSize(const SceneObject& object, int axis) {
    LayoutSize size;
    if (const auto* group = object.Get<LayoutGroup>(); group && group->IsRunning()) {
        size = group->Wanted(axis);
    } else if (const auto* graphic = object.Get<Graphic>(); graphic && graphic->IsEnabled()) {
        size.preferred = graphic->PreferredSize()[axis];
    }
    if (const auto* element = object.Get<LayoutElement>(); element && element->IsEnabled()) {
        // Each value of the element replaces that of the content separately; negative ones leave
        // it. A text that prefers 80, with a minimum of 100, still prefers 80, but a fitter makes
        // it 100 wide.
        if (element->minimum[axis] >= 0) size.minimum = element->minimum[axis];
        if (element->preferred[axis] >= 0) size.preferred = element->preferred[axis];
        if (element->flexible[axis] >= 0) size.flexible = element->flexible[axis];
    }
    return size;
}

// Places the child at a distance from the parent's left edge for axis 0, or from its top edge for
// axis 1.
void PlaceInParent(SceneObject& child, int axis, float inset, float size) {
    Transform& transform = child.transform;
    constexpr Vector2 topLeft{0, 1};
    if (!(transform.AnchorMin() == topLeft && transform.AnchorMax() == topLeft)) {
        // Changing the anchors can change the size, so it is restored. With both anchors at one
        // point, the size delta is the size itself.
        const Vector2 before = transform.Size();
        transform.SetAnchors(topLeft, topLeft);
        transform.SetSizeDelta(before);
    }
    if (transform.Size()[axis] != size) transform.SetSize(axis, size);
    const float pivot = transform.Pivot()[axis];
    // The position is that of the pivot, and y points up. For an inset of 10, a size of 100 and a
    // pivot of 0.5, x is 10 + 50 = 60 and y is -10 - 50 = -60.
    const float place = axis == 0 ? inset + size * pivot : -inset - size * (1 - pivot);
    Vector2 position = transform.AnchoredPosition();
    if (position[axis] == place) return;
    position[axis] = place;
    transform.SetAnchoredPosition(position);
}

void LayoutElement::Describe(Fields& fields) {
    fields("ignored", ignored)("minimum", minimum)("preferred", preferred)("flexible", flexible);
}

bool ReadField(Padding& value, std::string_view text, FieldReader&) {
    float edges[4];
    // A text that can't be read leaves the old padding unchanged.
    if (!ReadEdges(text, edges)) return false;
    value = {edges[0], edges[1], edges[2], edges[3]};
    return true;
}

void LayoutGroup::Describe(Fields& fields) { fields("padding", padding)("align", childAlignment); }

float LayoutGroup::StartOffset(int axis, float required) const {
    const Vector2 share = Share(childAlignment);
    // Shares out the free space before the content. With 200 inside, 120 required, a share of 0.5
    // and a padding of 10, the content starts at 10 + 80 * 0.5 = 50. Vertical offsets count from
    // the top, hence 1 - share.y.
    return padding.Before(axis) + (InnerSize(axis) - required) * (axis == 0 ? share.x : 1 - share.y);
}

}  // namespace Engine
