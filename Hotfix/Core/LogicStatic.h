#pragma once

#include <utility>

namespace Hotfix {

class AnyLogicStatic {
public:
    // Gives every static of the game logic its first value again. Each start of the logic does so: a restart
    // at the login must find nothing of the last player.
    static void ResetAll() {
        for (AnyLogicStatic* each = first; each; each = each->next) each->Reset();
    }

protected:
    AnyLogicStatic() : next(std::exchange(first, this)) {}
    ~AnyLogicStatic() = default;
    virtual void Reset() = 0;

private:
    static inline constinit AnyLogicStatic* first = nullptr;  // before all that enter themselves
    AnyLogicStatic* const next;
};

// A value of the whole game logic that changes at run time:
//
//     inline static LogicStatic<float> TimeScale{1.0f};
template <class T>
class LogicStatic final : AnyLogicStatic {
public:
    LogicStatic() : LogicStatic(T()) {}
    explicit LogicStatic(T initial) : initial(std::move(initial)), value(this->initial) {}
    LogicStatic(const LogicStatic&) = delete;
    LogicStatic& operator=(T newValue) {
        value = std::move(newValue);
        return *this;
    }
    operator const T&() const { return value; }
    T& Value() { return value; }
    T* operator->() { return &value; }

private:
    void Reset() override { value = initial; }
    const T initial;
    T value;
};

}  // namespace Hotfix
