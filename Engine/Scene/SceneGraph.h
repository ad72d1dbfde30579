#pragma once

#include <functional>
#include <memory>

#include "Engine/Scene/SceneObject.h"

namespace Engine {

// The objects that live, and the calls that their behaviours get in every frame. The application owns the one
// there is; `Current` fails without an application.
class SceneGraph {
public:
    SceneGraph();
    ~SceneGraph();
    SceneGraph(const SceneGraph&) = delete;
    static SceneGraph& Current();

    // Takes effect after the current frame: all objects go except surviving ones, then the scene's are made.
    // With `isReady`, after the first frame for which that gives true; a later load takes its place.
    void Load(std::string scene, std::function<bool()> isReady = {});
    // Makes the objects of a scene by its name. Set once, by whoever reads scenes.
    std::function<void(const std::string& scene)> makeScene;

    // From the roots, "/Global/UI/", slashes at the ends ignored.
    SceneObject* Find(std::string_view path) const;
    // Anywhere, active objects only, depth first.
    SceneObject* FindByName(std::string_view name) const;
    SceneObject* FindByTag(std::string_view tag) const;
    std::vector<SceneObject*> Roots() const;

    // Puts a tree that was made outside the scene into it: its behaviours start to live.
    void Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent = nullptr);
    // The same for all children of such a tree, which become roots.
    void AdoptChildren(std::unique_ptr<SceneObject> tree);

    // Another number whenever an object came, went or moved in the hierarchy, or was switched on or off, and
    // the same for its behaviours.
    static std::uint32_t Structure() { return structure; }

    // The steps of a frame that belong to the scene, called by the application in this order.
    void RunFrame();
    void RunLateFrame();
    void EndDestructions();  // last callbacks of what was destroyed
    void FinishLoad();
    void FreeMemory();
    bool IsPaused() const { return paused; }
    void Pause(bool pauses);  // twice is once: a window is also "restored" when it was as large as the screen
    void Quit();

private:
    friend class Behaviour;
    friend class SceneObject;

    using Call = void (Behaviour::*)();
    // What it throws is logged.
    static void Guarded(Behaviour& behaviour, Call call);
    static void End(Behaviour& behaviour);
    void Pass(std::vector<Behaviour*>& list, Call call);
    template <class F>
    SceneObject* FindActive(const std::vector<std::unique_ptr<SceneObject>>& among, const F& fits) const;

    static inline std::uint32_t structure = 0;
    std::vector<std::unique_ptr<SceneObject>> roots;
    // Live behaviours in the order of their creation, one list a kind of call.
    std::vector<Behaviour*> starting, frames, lateFrames;
    // Gone, with their last callbacks still to come; then with their memory still to free.
    std::vector<std::unique_ptr<SceneObject>> ending, ended;
    std::vector<std::unique_ptr<Behaviour>> endingBehaviours, endedBehaviours;
    std::string wantedScene;
    std::function<bool()> wantedIsReady;
    bool loadWanted = false;
    bool paused = false;
};

// A deep copy with the current values of all authored settings. References inside the tree point into the
// copy. The name gets "(Clone)" appended. Under a parent it is the last child and keeps its local placement.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);

}  // namespace Engine
