/*
 * Drives the life of a scene: it owns the root objects, calls their behaviours frame by frame, and
 * takes destroyed objects apart in stages. A created behaviour waits in `starting` until a frame
 * finds it running, then joins the lists of the per-frame callbacks it uses. Destroyed objects
 * pass from `ending` to `ended` once their last callbacks have run, and FreeMemory deletes them
 * after dropping the raw pointers to their behaviours. Until then such pointers stay valid, even
 * if a callback destroys its own object. Exceptions from callbacks made here are logged, so one
 * behaviour can't stop the others.
 */
#include "Engine/Scene/SceneGraph.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/Fields.h"

namespace Engine {
namespace {

SceneGraph* current = nullptr;

void LogCall(const Behaviour& behaviour) {
    LogCaught(behaviour.Owner().Name() + " (" + behaviour.Class().name + ")");
}

// GetAll returns a copy, so `visit` may add or remove behaviours. An earlier visit may have
// destroyed a later entry, hence the check right before each call.
template <class F>
void EachBehaviour(const std::vector<SceneObject*>& objects, const F& visit) {
    for (SceneObject* object : objects) {
        for (Behaviour* behaviour : object->GetAll<Behaviour>()) {
            try {
                if (!behaviour->IsDestroyed()) visit(*behaviour);
            } catch (...) {
                LogCall(*behaviour);
            }
        }
    }
}

}  // namespace

SceneGraph::SceneGraph() { current = this; }

SceneGraph::~SceneGraph() {
    // `current` must be cleared last: destroying objects looks the scene up through Current, which
    // throws once it is null.
    for (SceneObject* root : Roots()) root->DestroyImmediately();
    EndDestructions();
    FreeMemory();
    current = nullptr;
}

SceneGraph& SceneGraph::Current() {
    if (!current) throw std::logic_error("there is no scene without an application");
    return *current;
}

void SceneGraph::Load(std::string scene, std::function<bool()> isReady) {
    pendingScene = std::move(scene);
    pendingIsReady = std::move(isReady);
    hasPendingLoad = true;
}

void SceneGraph::FinishLoad() {
    if (!hasPendingLoad || (pendingIsReady && !pendingIsReady())) return;
    hasPendingLoad = false;
    pendingIsReady = {};
    // Only the flag of a root counts: a surviving child below another root is destroyed with it.
    // The last callbacks of the old objects run before the new scene is made.
    for (SceneObject* root : Roots()) {
        if (!root->survives) root->Destroy();
    }
    EndDestructions();
    try {
        if (makeScene) makeScene(pendingScene);
    } catch (...) {
        LogCaught("Scene " + pendingScene);
    }
}

std::vector<SceneObject*> SceneGraph::Roots() const {
    std::vector<SceneObject*> copy;
    for (const auto& root : roots) copy.push_back(root.get());
    return copy;
}

SceneObject* SceneGraph::Find(std::string_view path) const {
    while (path.starts_with('/')) path.remove_prefix(1);
    // For "Global/UI/", `slash` is 6 and `rest` is "UI/". Without a slash, both limits fall back
    // to the length, so `rest` is empty and the root itself is found. Roots may share a name, so a
    // failed search goes on with the next one.
    const auto slash = std::min(path.find('/'), path.size());
    const std::string_view rest = path.substr(std::min(slash + 1, path.size()));
    for (const auto& root : roots) {
        if (root->Name() != path.substr(0, slash)) continue;
        if (SceneObject* found = root->Find(rest)) return found;
    }
    return nullptr;
}

template <class F>
SceneObject* SceneGraph::FindActive(const std::vector<std::unique_ptr<SceneObject>>& among,
                                    const F& fits) const {
    for (const auto& object : among) {
        // Below an inactive object nothing is active in the hierarchy, so its whole subtree is
        // skipped.
        if (!object->IsActiveInHierarchy()) continue;
        if (fits(*object)) return object.get();
        if (SceneObject* found = FindActive(object->children, fits)) return found;
    }
    return nullptr;
}

SceneObject* SceneGraph::FindByName(std::string_view name) const {
    return FindActive(roots, [&](const SceneObject& object) { return object.Name() == name; });
}

SceneObject* SceneGraph::FindByTag(std::string_view tag) const {
    return FindActive(roots, [&](const SceneObject& object) { return object.Tag() == tag; });
}

void SceneGraph::CallGuarded(Behaviour& behaviour, Call call) {
    try {
        (behaviour.*call)();
    } catch (...) {
        LogCall(behaviour);
    }
}

void SceneGraph::End(Behaviour& behaviour) {
    // The flags are cleared before the calls, so a repeated End does nothing. A behaviour that was
    // never created gets neither callback.
    if (std::exchange(behaviour.running, false)) CallGuarded(behaviour, &Behaviour::OnDisabled);
    if (std::exchange(behaviour.created, false)) CallGuarded(behaviour, &Behaviour::OnDestroyed);
}

void SceneGraph::CallAll(std::vector<Behaviour*>& list, Call call) {
    // Iterate by index: callbacks add behaviours, which join in the next frame.
    const std::size_t count = list.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (list[i]->running && !list[i]->IsDestroyed()) CallGuarded(*list[i], call);
    }
}

void SceneGraph::RunFrame() {
    // Keep the order of creation, no matter when a behaviour is first enabled.
    const auto join = [](std::vector<Behaviour*>& list, Behaviour* behaviour) {
        list.insert(std::ranges::upper_bound(list, behaviour->InstanceId(), {}, &Behaviour::InstanceId),
                    behaviour);
    };
    // OnStart may create behaviours, which are appended to `starting`. They lie beyond `count` and
    // wait for the next frame.
    const std::size_t count = starting.size();
    for (std::size_t i = 0; i < count; ++i) {
        // Disabled behaviours wait until they are enabled. Another one's OnStart may have disabled this one.
        if (!starting[i]->running || starting[i]->IsDestroyed()) continue;
        // Emptying the slot instead of erasing it keeps the indices stable. Joining comes before
        // OnStart, so the first OnFrame follows in this same frame. With ids 3 and 7 in a list, id
        // 5 goes between them.
        Behaviour* const behaviour = std::exchange(starting[i], nullptr);
        if (behaviour->Class().frame) join(frames, behaviour);
        if (behaviour->Class().lateFrame) join(lateFrames, behaviour);
        CallGuarded(*behaviour, &Behaviour::OnStart);
    }
    // FreeMemory dereferences the entries, so no null may remain.
    std::erase(starting, nullptr);
    CallAll(frames, &Behaviour::OnFrame);
}

void SceneGraph::RunLateFrame() { CallAll(lateFrames, &Behaviour::OnLateFrame); }

void SceneGraph::EndDestructions() {
    // Last callbacks can destroy more objects. Each list is taken out before its loop, so they
    // append to a fresh one, and the outer loop repeats until both stay empty.
    while (!ending.empty() || !endingBehaviours.empty()) {
        for (auto& object : std::exchange(ending, {})) {
            object->EndBehaviours();
            ended.push_back(std::move(object));
        }
        for (auto& behaviour : std::exchange(endingBehaviours, {})) {
            End(*behaviour);
            endedBehaviours.push_back(std::move(behaviour));
        }
    }
}

void SceneGraph::FreeMemory() {
    if (ended.empty() && endedBehaviours.empty()) return;
    for (auto* list : {&starting, &frames, &lateFrames})
        std::erase_if(*list, [](auto* b) { return b->IsDestroyed(); });
    endedBehaviours.clear();
    ended.clear();
}

void SceneGraph::Pause(bool pauses) {
    if (std::exchange(paused, pauses) == pauses) return;
    EachBehaviour(Roots(), [&](Behaviour& behaviour) { behaviour.OnPause(pauses); });
}

void SceneGraph::Quit() {
    EachBehaviour(Roots(), [](Behaviour& behaviour) { behaviour.OnQuit(); });
}

void SceneGraph::Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent) {
    SceneObject& root = *tree;
    // The parent comes first, as Siblings picks the list by it. Behaviours get OnSettingsLoaded
    // before UpdateActivity can call OnCreated. Under a parent in a template, the tree stays out
    // of the scene and inactive.
    root.parent = parent;
    root.EnterScene(!parent || parent->inScene);
    root.Siblings().push_back(std::move(tree));
    root.transform.ParentChanged();
    EachBehaviour({&root}, [](Behaviour& behaviour) { behaviour.OnSettingsLoaded(); });
    root.UpdateActivity();
    if (parent) parent->ChildrenChanged();
}

void SceneGraph::AdoptChildren(std::unique_ptr<SceneObject> tree) {
    std::vector<SceneObject*> added;
    for (auto& child : std::exchange(tree->children, {})) {
        added.push_back(child.get());
        child->parent = nullptr;
        child->EnterScene(true);
        roots.push_back(std::move(child));
    }
    // All added trees have their settings loaded before the first one is activated.
    EachBehaviour(added, [](Behaviour& behaviour) { behaviour.OnSettingsLoaded(); });
    for (SceneObject* root : added) root->UpdateActivity();
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent) {
    auto made = Cloning::Copy(original);
    SceneObject& copy = *made;
    // Renamed before Adopt, so that callbacks already see the final name.
    copy.SetName(original.Name() + "(Clone)");
    SceneGraph::Current().Adopt(std::move(made), parent);
    return copy;
}

}  // namespace Engine
