#pragma once

#include <coroutine>
#include <utility>
#include <vector>

namespace Engine {

// Owns a suspended coroutine. Destroying the Waiter destroys the coroutine and all that await it: this runs
// destructors only, no code after the co_await.
class Waiter {
public:
    Waiter() = default;
    explicit Waiter(std::coroutine_handle<> coroutine) : coroutine(coroutine) {}
    Waiter(Waiter&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
    Waiter& operator=(Waiter&& other) noexcept {
        std::swap(coroutine, other.coroutine);
        return *this;
    }
    ~Waiter() {
        if (coroutine) coroutine.destroy();
    }

    explicit operator bool() const { return static_cast<bool>(coroutine); }
    void Resume() { Release().resume(); }
    std::coroutine_handle<> Release() { return std::exchange(coroutine, {}); }

private:
    std::coroutine_handle<> coroutine;
};

// Defers the destruction of abandoned coroutines to the end of the frame, so that no object is destroyed
// while one of its methods is running. Main thread only.
class DeferredDestruction {
public:
    static void Add(Waiter waiter);
    static void Run();
};

// Returns the number of existing coroutines, suspended or running. Tests use it to find leaks.
int LiveCoroutines();

}  // namespace Engine
