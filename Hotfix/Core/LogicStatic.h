#pragma once

#include <utility>

namespace Hotfix {

class AnyLogicStatic {
public:
    // Resets all static variables of the game logic. Called at each start: after a restart at the login,
    // nothing of the last player must be left.
    static void ResetAll() {
        for (AnyLogicStatic* each = first; each; each = each->next) each->Reset();
    }

protected:
    AnyLogicStatic() : next(std::exchange(first, this)) {}
    ~AnyLogicStatic() = default;
    virtual void Reset() = 0;

private:
    static inline constinit AnyLogicStatic* first = nullptr;  // initialized before all constructors run
    AnyLogicStatic* const next;
};

// A static variable of the game logic. It is reset when the logic starts:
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
