/*
 * Keeps the tree of scene objects and derives from it which behaviours are created and running.
 * Changes of parent or of the active flag end in UpdateActivity, which passes the effective state
 * down the tree and lets UpdateBehaviour make the callbacks that follow from it. Ownership moves
 * only through Detach and the list that Siblings returns. Destruction detaches a tree, marks all
 * of it as destroyed, and hands it to the SceneGraph, which keeps the memory until FreeMemory.
 * Loops that run activation or destruction callbacks use copies of the lists, as callbacks may
 * change the tree.
 */
#include "Engine/Scene/SceneObject.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {

SceneObject::SceneObject(std::string name, bool withRect) : transform(*this, withRect) {
    SetName(std::move(name));
}

SceneObject::~SceneObject() = default;

std::unique_ptr<SceneObject> SceneObject::CreateTemplate(std::string name, bool withRect) {
    // The constructor is private, so std::make_unique can't call it.
    return std::unique_ptr<SceneObject>(new SceneObject(std::move(name), withRect));
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent, bool withRect) {
    auto object = CreateTemplate(std::move(name), withRect);
    SceneObject& created = *object;
    // Siblings chooses the list by `parent`, so this must be set before the object is inserted.
    created.parent = parent;
    created.inScene = !parent || parent->inScene;
    created.Siblings().push_back(std::move(object));
    created.UpdateActivity();
    if (parent) parent->ChildrenChanged();
    return created;
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    return parent ? parent->children : SceneGraph::Current().roots;
}

// Leaves `parent` as it was, because SetParent and Free still need the old one. The root of a
// template is in no list of the scene, so the result is null and its creator keeps it.
std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = Siblings();
    const auto self = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    if (self == siblings.end()) return nullptr;
    auto taken = std::move(*self);
    siblings.erase(self);
    ++SceneGraph::structure;
    return taken;
}

SceneObject* SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? children[static_cast<std::size_t>(index)].get() : nullptr;
}

std::vector<SceneObject*> SceneObject::Children() const {
    std::vector<SceneObject*> copy;
    copy.reserve(children.size());
    for (const auto& child : children) copy.push_back(child.get());
    return copy;
}

bool SceneObject::IsDescendantOf(const SceneObject& other) const {
    for (const SceneObject* object = this; object; object = object->parent) {
        if (object == &other) return true;
    }
    return false;
}

void SceneObject::SetParent(SceneObject* newParent, Placement placement) {
    if (newParent == parent || IsDestroyed()) return;
    // Refuses cycles, destroyed parents, and moves between a template and the scene, since
    // `inScene` isn't updated here.
    if (newParent &&
        (newParent->IsDescendantOf(*this) || newParent->IsDestroyed() || newParent->inScene != inScene)) {
        WriteLog(LogLevel::Error, "'" + Name() + "' can't become a child of '" + newParent->Name() + "'");
        return;
    }
    // These depend on the old parent, so they must be read before detaching.
    const Vector3 position = transform.Position();
    const Quaternion rotation = transform.Rotation();
    const Matrix before = transform.LocalToWorld();

    auto self = Detach();
    if (!self) return;
    SceneObject* const oldParent = std::exchange(parent, newParent);
    Siblings().push_back(std::move(self));
    transform.ParentChanged();
    if (placement == Placement::KeepWorld) {
        transform.SetRotation(rotation);
        transform.SetPosition(position);
        // Scale comes last, since under an unevenly scaled parent the axis lengths depend on the
        // rotation. Each factor is corrected by the ratio of old to new length: with local scale
        // 2, an old length of 2 and a new length of 8, it becomes 2 * 2 / 8 = 0.5. An axis of
        // length zero keeps its local scale, as no factor could restore it.
        const Matrix now = transform.LocalToWorld();
        Vector3 scale = transform.LocalScale();
        float* const factors[] = {&scale.x, &scale.y, &scale.z};
        for (int axis = 0; axis < 3; ++axis) {
            if (const float length = now.Axis(axis).Length(); length > 0) {
                *factors[axis] *= before.Axis(axis).Length() / length;
            }
        }
        transform.SetLocalScale(scale);
    }
    UpdateActivity();
    if (oldParent) oldParent->ChildrenChanged();
    if (parent) parent->ChildrenChanged();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) -
                            siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    const int count = static_cast<int>(siblings.size());
    const int from = SiblingIndex(), to = std::clamp(index, 0, count - 1);
    // `from` equals `count` if the object isn't in the list, as for the root of a template.
    if (from == to || from >= count) return;
    const auto at = siblings.begin();
    // Rotating shifts only the siblings in between. Moving A in A B C D from 0 to 2 gives B C A D;
    // moving D from 3 to 1 gives A D B C.
    if (from < to) {
        std::rotate(at + from, at + from + 1, at + to + 1);
    } else {
        std::rotate(at + to, at + from, at + from + 1);
    }
    ++SceneGraph::structure;
    if (parent) parent->ChildrenChanged();
}

void SceneObject::SetActive(bool value) {
    if (active == value || IsDestroyed()) return;
    active = value;
    UpdateActivity();
    if (parent) parent->ChildrenChanged();
}

// Returns early if the effective state stays the same, since then nothing changes for the
// descendants either. The new state is stored before any callback can read it, and an object's own
// behaviours are updated before its children.
void SceneObject::UpdateActivity() {
    const bool now = inScene && active && !IsDestroyed() && (!parent || parent->activeInHierarchy);
    if (now == activeInHierarchy) return;
    activeInHierarchy = now;
    for (Behaviour* behaviour : Behaviours()) UpdateBehaviour(*behaviour);
    for (SceneObject* child : Children()) child->UpdateActivity();
}

void SceneObject::UpdateBehaviour(Behaviour& behaviour) {
    if (behaviour.IsDestroyed()) return;
    // Happens once per behaviour, when its object first becomes active, even if the behaviour
    // itself is disabled.
    if (activeInHierarchy && !behaviour.created) {
        behaviour.created = true;
        SceneGraph::Current().starting.push_back(&behaviour);
        SceneGraph::CallGuarded(behaviour, &Behaviour::OnCreated);
    }
    // Evaluated after OnCreated, which may have disabled or destroyed the behaviour or deactivated
    // the object. If it disabled itself, `run` is false like `running`, and OnEnabled isn't
    // called.
    const bool run = behaviour.enabled && activeInHierarchy && !behaviour.IsDestroyed();
    if (run == behaviour.running) return;
    behaviour.running = run;
    ++SceneGraph::structure;
    SceneGraph::CallGuarded(behaviour, run ? &Behaviour::OnEnabled : &Behaviour::OnDisabled);
}

// Empty steps are skipped, so "a//b/" means "a/b", and an empty path returns this object. There is
// no backtracking: if the first "a" has no "b", a second "a" isn't tried.
SceneObject* SceneObject::Find(std::string_view path) const {
    const SceneObject* object = this;
    while (object && !path.empty()) {
        const auto slash = std::min(path.find('/'), path.size());
        const std::string_view step = path.substr(0, slash);
        path.remove_prefix(std::min(slash + 1, path.size()));
        if (step.empty()) continue;
        const auto child = std::ranges::find_if(object->children, [&](auto& c) { return c->Name() == step; });
        object = child == object->children.end() ? nullptr : child->get();
    }
    return const_cast<SceneObject*>(object);
}

Behaviour& SceneObject::Add(const BehaviourClass& behaviourClass) {
    auto& behaviour = *behaviours.emplace_back(behaviourClass.make());
    // Both must be set before UpdateBehaviour, whose callbacks and error log use them. On an
    // inactive object, creation waits for UpdateActivity.
    behaviour.owner = this;
    behaviour.behaviourClass = &behaviourClass;
    if (activeInHierarchy) UpdateBehaviour(behaviour);
    return behaviour;
}

std::vector<Behaviour*> SceneObject::Behaviours() const {
    std::vector<Behaviour*> copy;
    copy.reserve(behaviours.size());
    for (const auto& behaviour : behaviours) copy.push_back(behaviour.get());
    return copy;
}

void SceneObject::EnterScene(bool value) {
    inScene = value;
    for (const auto& child : children) child->EnterScene(value);
}

// Marks the whole tree before any last callback runs, so none of them can still find a part of it
// alive. `running` stays set, which lets SceneGraph::End call OnDisabled later.
void SceneObject::MarkTreeDestroyed() {
    activeInHierarchy = false;
    MarkDestroyed();
    for (const auto& behaviour : behaviours) behaviour->MarkDestroyed();
    for (const auto& child : children) child->MarkTreeDestroyed();
}

void SceneObject::EndBehaviours() {
    for (Behaviour* behaviour : Behaviours()) SceneGraph::End(*behaviour);
    for (SceneObject* child : Children()) child->EndBehaviours();
}

void SceneObject::Free(std::unique_ptr<SceneObject> self, bool immediately) {
    if (!self) return;  // the root of a template belongs to its creator
    SceneObject* const oldParent = parent;
    auto& scene = SceneGraph::Current();
    MarkTreeDestroyed();
    // `self` still owns the tree here, so it outlives these callbacks.
    if (immediately) EndBehaviours();
    (immediately ? scene.ended : scene.ending).push_back(std::move(self));
    if (oldParent) oldParent->ChildrenChanged();
}

void SceneObject::Destroy() {
    if (!IsDestroyed()) Free(Detach(), false);
}

// Has no effect after Destroy: the last callbacks then still wait for EndDestructions.
void SceneObject::DestroyImmediately() {
    if (!IsDestroyed()) Free(Detach(), true);
}

// Called by the transform when the size or pivot may have changed. Behaviours that haven't had
// OnCreated yet are left out, and only the direct parent is told, not further ancestors.
void SceneObject::RectChanged() {
    for (const auto& behaviour : behaviours) {
        if (behaviour->behaviourClass->rectChanged && behaviour->created) behaviour->OnRectChanged();
    }
    if (parent) parent->ChildrenChanged();
}

void SceneObject::ChildrenChanged() {
    for (const auto& behaviour : behaviours) {
        if (behaviour->behaviourClass->childrenChanged && behaviour->created) behaviour->OnChildrenChanged();
    }
}

}  // namespace Engine
