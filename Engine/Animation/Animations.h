#pragma once

#include <memory>
#include <vector>

#include "Engine/Core/Object.h"

namespace Engine {

class Animator;
class SceneObject;

// Something that moves on with the tween steps until it has ended or its object is gone.
struct Motion {
    Motion(SceneObject& owner) : owner(&owner) {}
    virtual ~Motion() = default;
    virtual void Step(float seconds, float unscaledSeconds) = 0;
    // It has ended: lets go of all callbacks, which may hold handles to it.
    virtual void Forget() = 0;

    Handle<SceneObject> owner;
    bool ended = false;
    // The step that was the last to begin when this was set going: the next one moves it first.
    std::uint64_t since = 0;
};

// All that moves by itself: in each frame first tweens and sequences, in the order in which they were made,
// then animators. The application has one.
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

    // Running ones; they join and leave themselves.
    std::vector<Animator*> animators;

private:
    std::vector<std::shared_ptr<Motion>> motions;
    std::uint64_t step = 0;
};

}  // namespace Engine
