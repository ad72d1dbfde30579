#pragma once

#include <coroutine>
#include <utility>
#include <vector>

namespace Engine {

// Sole owner of a suspended routine: resume it, or drop it and the routine is freed, together with every
// routine that awaits it. Freeing runs destructors only, never code behind a wait.
class Waiter {
public:
    Waiter() = default;
    explicit Waiter(std::coroutine_handle<> routine) : routine(routine) {}
    Waiter(Waiter&& other) noexcept : routine(std::exchange(other.routine, {})) {}
    Waiter& operator=(Waiter&& other) noexcept {
        std::swap(routine, other.routine);
        return *this;
    }
    ~Waiter() {
        if (routine) routine.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(routine); }
    void Resume() { Release().resume(); }
    std::coroutine_handle<> Release() { return std::exchange(routine, {}); }

private:
    std::coroutine_handle<> routine;
};

// Takes the routines whose wait was dropped and frees them at the end of the frame, so that nothing is freed
// in the middle of somebody's call. Main thread only.
class FrameBin {
public:
    static void Drop(Waiter waiter);
    static void Empty();
};

// How many routines exist, suspended or running. Tests find leaks with it.
int LiveRoutines();

}  // namespace Engine
