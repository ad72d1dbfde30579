/*
 * Advances tweens, sequences and running animators once per frame. Add stamps a motion with the
 * current step's number, by which Step recognizes and skips those that were started during it. An
 * exception from one of them is logged, and the others still run.
 */
#include "Engine/Animation/Animations.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"

namespace Engine {

Animations& Animations::Current() { return *Application::Current().animations; }

// Callbacks may hold references to their motion, so they are released here; otherwise such a cycle
// would keep both alive.
Animations::~Animations() {
    for (const auto& motion : motions) {
        motion->ended = true;
        motion->ReleaseCallbacks();
    }
}

void Animations::Add(std::shared_ptr<Motion> motion) {
    motion->startedInStep = step;
    motions.push_back(std::move(motion));
}

void Animations::Step() {
    ++step;
    const Clock& clock = Application::Current().clock;
    const float scaled = clock.Delta(), unscaled = clock.UnscaledDelta();
    // Iterate by index: callbacks add new ones.
    for (std::size_t i = 0, count = motions.size(); i < count; ++i) {
        // A copy of the pointer, because a callback may add a motion and so reallocate the vector.
        const std::shared_ptr<Motion> motion = motions[i];
        if (motion->ended || motion->startedInStep == step) continue;
        if (!motion->owner) {
            motion->ended = true;
            continue;
        }
        try {
            motion->Step(scaled, unscaled);
        } catch (...) {
            LogCaught("A tween of '" + (motion->owner ? motion->owner->Name() : std::string()) + "' failed");
        }
    }
    // Ended motions are removed only after the loop, so that its indexes stay valid.
    std::erase_if(motions, [](const auto& motion) {
        if (motion->ended) motion->ReleaseCallbacks();
        return motion->ended;
    });

    // Iterates over a copy, since an event's listener may enable or disable animators, which
    // changes the list.
    for (Animator* animator : std::vector(animators)) {
        if (!animator->IsRunning()) continue;
        try {
            animator->Step((animator->unscaled ? unscaled : scaled) * animator->speed);
        } catch (...) {
            LogCaught("The animator of '" + animator->Owner().Name() + "' failed");
        }
    }
}

}  // namespace Engine
