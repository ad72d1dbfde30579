#pragma once

#include <memory>

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Transform.h"

namespace Engine {

enum class Placement { KeepWorld, KeepLocal };
enum class Including { Inactive, ActiveOnly };

// A node of the scene, or of a template, which is a tree that stands in no scene. A parent owns its children,
// the scene its roots. Main thread only. Look-ups compare names exactly and give none when nothing fits.
class SceneObject final : public Object {
public:
    // At the root of the current scene, or the last child of `parent`.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr, bool withRect = false);
    // The root of a template: it stands in no scene and belongs to the caller.
    static std::unique_ptr<SceneObject> CreateTemplate(std::string name, bool withRect = false);
    ~SceneObject() override;

    Transform transform;

    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent, Placement placement = Placement::KeepWorld);
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject* Child(int index) const;
    // A copy: a loop may destroy or move what it walks.
    std::vector<SceneObject*> Children() const;
    template <class F>
    void EachChild(F&& visit) const {
        for (const auto& child : children) visit(*child);
    }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // taken out, then put in; clamped
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling() { SetSiblingIndex(INT32_MAX); }
    bool IsBelow(const SceneObject& other) const;  // or the same

    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool value);
    int Layer() const { return layer; }
    void SetLayer(int value) { layer = value; }
    const std::string& Tag() const { return tag; }
    void SetTag(std::string value) { tag = std::move(value); }
    void SurviveSceneLoads() { survives = true; }

    // Below this object, "a/b/c": direct children a step, the first that fits, inactive ones included.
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
    T* GetInParents() const {  // on this object or the nearest above
        for (const SceneObject* object = this; object; object = object->parent) {
            if (T* found = object->Get<T>()) return found;
        }
        return nullptr;
    }
    // On this object and all below it, parents first.
    template <class T>
    std::vector<T*> GetAll(Including including = Including::Inactive) const {
        std::vector<T*> all;
        Collect(all, including);
        return all;
    }
    template <class T>
    T* GetBelow(Including including = Including::Inactive) const {
        const auto all = GetAll<T>(including);
        return all.empty() ? nullptr : all.front();
    }
    std::vector<Behaviour*> Behaviours() const;
    template <class F>
    void EachBehaviour(F&& visit) const {
        for (const auto& behaviour : behaviours) visit(*behaviour);
    }

    // The object and all below it are gone at once for everybody who holds a handle; their last callbacks run
    // at the end of the frame, or inside the call. Memory always stays to the end of the frame.
    void Destroy();
    void DestroyImmediately();

private:
    friend class Behaviour;
    friend class Cloning;
    friend class SceneGraph;
    friend class Transform;

    SceneObject(std::string name, bool withRect);
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    std::unique_ptr<SceneObject> TakeOut();
    void UpdateActivity();
    void UpdateBehaviour(Behaviour& behaviour);
    void EnterScene(bool value);
    void MarkTreeDestroyed();
    void EndBehaviours();
    void Free(std::unique_ptr<SceneObject> self, bool atOnce);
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
    bool inScene = false;  // and not in a template
    bool survives = false;
    int layer = 0;
    std::string tag;
};

}  // namespace Engine
