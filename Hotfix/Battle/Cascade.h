#pragma once

#include <utility>

namespace Hotfix {

// Limits chain reactions, which errors in the tables can make endless. Counts the events that the outermost
// one causes.
class Cascade {
public:
    explicit Cascade(int limit) : limit(limit) {}

    // Marks the scope of one event.
    class Step {
    public:
        explicit Step(Cascade& of) : of(of) {
            if (of.depth++ == 0) of.count = 0;
        }
        ~Step() { --of.depth; }
        Step(const Step&) = delete;

    private:
        Cascade& of;
    };

    bool IsInside() const { return depth > 1; }
    // Returns false when the limit has been reached.
    bool Count() { return count++ < limit; }
    // Returns true only once, so that the log isn't flooded.
    bool IsFirstWarning() { return !std::exchange(isKnown, true); }

private:
    const int limit;
    int depth = 0, count = 0;
    bool isKnown = false;
};

}  // namespace Hotfix
