#pragma once

#include <functional>
#include <memory>

#include "Engine/Scene/SceneObject.h"

namespace Engine {

// Owns the root objects of the scene, and calls their behaviours in every frame. There is one per
// application; `Current` throws std::logic_error if there is no application.
class SceneGraph {
public:
    SceneGraph();
    ~SceneGraph();
    SceneGraph(const SceneGraph&) = delete;
    static SceneGraph& Current();

    // Replaces the scene after the current frame or, with `isReady`, after the first frame for which that
    // returns true. Destroys all objects except surviving ones. A later call replaces this one.
    void Load(std::string scene, std::function<bool()> isReady = {});
    // Creates the objects of a scene. Set once, by the code that reads scenes.
    std::function<void(const std::string& scene)> makeScene;

    // Finds an object by its path from a root, such as "/Global/UI/". Ignores slashes at the ends.
    SceneObject* Find(std::string_view path) const;
    // Search the whole scene depth-first. Only active objects are found.
    SceneObject* FindByName(std::string_view name) const;
    SceneObject* FindByTag(std::string_view tag) const;
    std::vector<SceneObject*> Roots() const;

    // Adds a tree that was built outside of the scene, and activates its behaviours.
    void Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent = nullptr);
    // Does the same with the children of such a tree, which become roots.
    void AdoptChildren(std::unique_ptr<SceneObject> tree);

    // Returns a number that changes whenever objects or behaviours are added, removed, moved in the
    // hierarchy, enabled or disabled.
    static std::uint32_t Structure() { return structure; }

    // The scene's steps of a frame. The application calls them in this order.
    void RunFrame();
    void RunLateFrame();
    void EndDestructions();  // runs the last callbacks of destroyed objects
    void FinishLoad();
    void FreeMemory();
    bool IsPaused() const { return paused; }
    void Pause(bool pauses);  // ignores repeated calls: a window is also "restored" when it was maximized
    void Quit();

private:
    friend class Behaviour;
    friend class SceneObject;

    using Call = void (Behaviour::*)();
    // Calls a callback, and logs its exceptions.
    static void CallGuarded(Behaviour& behaviour, Call call);
    static void End(Behaviour& behaviour);
    void CallAll(std::vector<Behaviour*>& list, Call call);
    template <class F>
    SceneObject* FindActive(const std::vector<std::unique_ptr<SceneObject>>& among, const F& fits) const;

    static inline std::uint32_t structure = 0;
    std::vector<std::unique_ptr<SceneObject>> roots;
    // Behaviours in the order of their creation, one list per callback.
    std::vector<Behaviour*> starting, frames, lateFrames;
    // Destroyed objects: until their last callbacks have run, and then until their memory is freed.
    std::vector<std::unique_ptr<SceneObject>> ending, ended;
    std::vector<std::unique_ptr<Behaviour>> endingBehaviours, endedBehaviours;
    std::string pendingScene;
    std::function<bool()> pendingIsReady;
    bool hasPendingLoad = false;
    bool paused = false;
};

// Adds a deep copy to the scene, with "(Clone)" appended to its name. References within the tree point into
// the copy. Under a parent, it is the last child and keeps its local transform.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);

}  // namespace Engine
