#pragma once

#include <utility>

namespace Hotfix {

// Things that cause things of the same kind, in a table's loop perhaps without end: counts them within the
// outermost one, up to a limit.
class Cascade {
public:
    explicit Cascade(int limit) : limit(limit) {}

    // One that is under way.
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
    // False when there have been as many as may be.
    bool Count() { return count++ < limit; }
    // For one line in the log, however often there are too many.
    bool IsNews() { return !std::exchange(isKnown, true); }

private:
    const int limit;
    int depth = 0, count = 0;
    bool isKnown = false;
};

}  // namespace Hotfix
