#pragma once

#include <memory>

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Transform.h"

namespace Engine {

enum class Placement { KeepWorld, KeepLocal };
enum class Including { Inactive, ActiveOnly };

// A node of the scene, or of a template, which is a tree outside of the scene. Owned by its parent, roots by
// the scene. Main thread only. Searches compare names exactly, and return null if nothing matches.
class SceneObject final : public Object {
public:
    // Creates an object as the last child of `parent`, or as a root of the scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr, bool withRect = false);
    // Creates the root of a template. It isn't part of the scene and belongs to the caller.
    static std::unique_ptr<SceneObject> CreateTemplate(std::string name, bool withRect = false);
    ~SceneObject() override;

    Transform transform;

    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent, Placement placement = Placement::KeepWorld);
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject* Child(int index) const;
    // Returns a copy, so that a loop can destroy or move the children.
    std::vector<SceneObject*> Children() const;
    template <class F>
    void EachChild(F&& visit) const {
        for (const auto& child : children) visit(*child);
    }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // the index after the move; clamped
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling() { SetSiblingIndex(INT32_MAX); }
    bool IsDescendantOf(const SceneObject& other) const;  // or the same object

    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool value);
    int Layer() const { return layer; }
    void SetLayer(int value) { layer = value; }
    const std::string& Tag() const { return tag; }
    void SetTag(std::string value) { tag = std::move(value); }
    void SurviveSceneLoads() { survives = true; }

    // Finds a descendant by its path "a/b/c". Each step takes the first child of that name, also if inactive.
    SceneObject* Find(std::string_view path) const;

    template <class T>
    T& Add() {
        return static_cast<T&>(Add(BehaviourClassOf<T>()));
    }
    Behaviour& Add(const BehaviourClass& behaviourClass);
    template <class T>
    T* Get() const {
        for (const auto& behaviour : behaviours) {
            if (auto* found = dynamic_cast<T*>(behaviour.get()); found && !found->IsDestroyed()) return found;
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* const found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    T* GetInParents() const {  // on this object or its nearest ancestor
        for (const SceneObject* object = this; object; object = object->parent) {
            if (T* found = object->Get<T>()) return found;
        }
        return nullptr;
    }
    // Returns those of this object and of all its descendants, parents first.
    template <class T>
    std::vector<T*> GetAll(Including including = Including::Inactive) const {
        std::vector<T*> all;
        Collect(all, including);
        return all;
    }
    template <class T>
    T* GetInDescendants(Including including = Including::Inactive) const {
        const auto all = GetAll<T>(including);
        return all.empty() ? nullptr : all.front();
    }
    std::vector<Behaviour*> Behaviours() const;
    template <class F>
    void EachBehaviour(F&& visit) const {
        for (const auto& behaviour : behaviours) visit(*behaviour);
    }

    // Handles to the object and its descendants become null immediately. The last callbacks run at the end of
    // the frame or, with DestroyImmediately, within the call. Memory is freed at the end of the frame.
    void Destroy();
    void DestroyImmediately();

private:
    friend class Behaviour;
    friend class Cloning;
    friend class SceneGraph;
    friend class Transform;

    SceneObject(std::string name, bool withRect);
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    std::unique_ptr<SceneObject> Detach();
    void UpdateActivity();
    void UpdateBehaviour(Behaviour& behaviour);
    void EnterScene(bool value);
    void MarkTreeDestroyed();
    void EndBehaviours();
    void Free(std::unique_ptr<SceneObject> self, bool immediately);
    void RectChanged();
    void ChildrenChanged();
    template <class T>
    void Collect(std::vector<T*>& all, Including including) const {
        if (including == Including::ActiveOnly && !activeInHierarchy) return;
        for (const auto& behaviour : behaviours) {
            if (auto* found = dynamic_cast<T*>(behaviour.get()); found && !found->IsDestroyed())
                all.push_back(found);
        }
        for (const auto& child : children) child->Collect(all, including);
    }

    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Behaviour>> behaviours;
    bool active = true;
    bool activeInHierarchy = false;
    bool inScene = false;  // false in templates
    bool survives = false;
    int layer = 0;
    std::string tag;
};

}  // namespace Engine
