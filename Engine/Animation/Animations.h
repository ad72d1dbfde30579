#pragma once

#include <memory>
#include <vector>

#include "Engine/Core/Object.h"

namespace Engine {

class Animator;
class SceneObject;

// A tween or a sequence. Updated in every frame until it has ended or its object is destroyed.
struct Motion {
    Motion(SceneObject& owner) : owner(&owner) {}
    virtual ~Motion() = default;
    virtual void Step(float seconds, float unscaledSeconds) = 0;
    // Called when it has ended. Destroys all callbacks, which may hold references to it.
    virtual void ReleaseCallbacks() = 0;

    Handle<SceneObject> owner;
    bool ended = false;
    // The last step that had begun when this was started. It moves for the first time in the next one.
    std::uint64_t startedInStep = 0;
};

// Updates everything that is animated. In each frame, tweens and sequences come first, in the order of their
// creation, then animators. There is one per application.
class Animations {
public:
    Animations() = default;
    ~Animations();
    Animations(const Animations&) = delete;
    static Animations& Current();

    void Step();
    // Number of the last step that has begun.
    std::uint64_t LastStep() const { return step; }

    void Add(std::shared_ptr<Motion> motion);
    template <class F>
    void EachOf(const SceneObject& owner, const F& visit) {
        for (const auto& motion : std::vector(motions)) {
            if (motion->owner == &owner && !motion->ended) visit(*motion);
        }
    }

    // Running animators. They add and remove themselves.
    std::vector<Animator*> animators;

private:
    std::vector<std::shared_ptr<Motion>> motions;
    std::uint64_t step = 0;
};

}  // namespace Engine
