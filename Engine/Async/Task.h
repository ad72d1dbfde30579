#pragma once

#include <exception>
#include <optional>
#include <type_traits>

#include "Engine/Async/Waiter.h"

// A coroutine. It starts immediately, runs until the first co_await that has to wait, and resumes on the main
// thread.
//
//   Task<int> Count(Session& session);       int n = co_await Count(session);       Count(session).Forget();
//
// A suspended coroutine is owned by what it waits for, not by the Task. Destroying the Task lets it run on;
// destroying what it waits for destroys it, and all coroutines that await it.
//
// Exceptions are rethrown in the awaiting coroutine. If there is none, the main thread's context throws them
// when it next runs its queue; `Cancelled` is ignored.
//
// Lambdas that are coroutines must not capture anything: the lambda is usually destroyed before the first
// co_await returns, and its captures with it. Pass what it needs as arguments.
//
// A coroutine that is a component's method, or has a component as its first argument, ends with that
// component: a co_await that completes after the component's disposal throws `Cancelled`. Make a coroutine
// static if it must outlive the component.
namespace Engine {

// Ends a coroutine without reporting an error, for instance because its session was closed.
struct Cancelled : std::exception {
    const char* what() const noexcept override { return "cancelled"; }
};

template <class T = void>
class [[nodiscard]] Task;

namespace Detail {

void CountCoroutine(int change);
void ReportUnawaited(std::exception_ptr error) noexcept;

template <class T>
struct TaskResult {
    std::optional<T> value;
    std::exception_ptr error;
    bool done = false;
};
template <>
struct TaskResult<void> {
    std::exception_ptr error;
    bool done = false;
};

// A pooled object that gets a new id each time that it is reused (a component).
template <class T>
concept HasLives = requires(const T& object) {
    { object.InstanceId() } -> std::same_as<std::int64_t>;
};

// The component that a coroutine belongs to, with the id that it had when the coroutine started.
struct OwnerLife {
    const void* object = nullptr;
    std::int64_t id = 0;
    std::int64_t (*read)(const void*) = nullptr;
    bool IsOver() const { return object && read(object) != id; }
};

// Wraps an awaiter. Throws `Cancelled` if the coroutine's owner was disposed during the wait.
template <class Awaiter>
struct WithinLife {
    Awaiter&& awaiter;
    const OwnerLife& life;

    bool await_ready() { return awaiter.await_ready(); }
    decltype(auto) await_suspend(std::coroutine_handle<> coroutine) {
        return awaiter.await_suspend(coroutine);
    }
    decltype(auto) await_resume() {
        if (life.IsOver()) throw Cancelled();
        return awaiter.await_resume();
    }
};

template <class T>
struct PromiseBase {
    PromiseBase() { CountCoroutine(1); }
    template <HasLives Owner>
    explicit PromiseBase(const Owner& owner) : PromiseBase() {
        // A coroutine that starts on a disposed component isn't bound to it.
        if (owner.InstanceId() == 0) return;
        life = {&owner, owner.InstanceId(),
                [](const void* object) { return static_cast<const Owner*>(object)->InstanceId(); }};
    }
    ~PromiseBase() {
        CountCoroutine(-1);
        if (task) task->promise = nullptr;
    }

    std::suspend_never initial_suspend() noexcept { return {}; }

    // Destroys the coroutine. Its result has been moved to the Task already.
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> coroutine) noexcept {
            PromiseBase& promise = coroutine.promise();
            const std::coroutine_handle<> next = promise.awaiting.Release();
            if (promise.task) promise.task->result.done = true;
            coroutine.destroy();
            return next ? next : std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

    void unhandled_exception() {
        if (task) {
            task->result.error = std::current_exception();
        } else {
            ReportUnawaited(std::current_exception());
        }
    }

    template <class Awaiter>
    WithinLife<Awaiter> await_transform(Awaiter&& awaiter) {
        return {std::forward<Awaiter>(awaiter), life};
    }

    Waiter awaiting;
    Task<T>* task = nullptr;
    OwnerLife life;
};

template <class T>
struct Promise : PromiseBase<T> {
    Promise() = default;
    template <HasLives Owner, class... Arguments>
    explicit Promise(const Owner& owner, const Arguments&...) : PromiseBase<T>(owner) {}
    Task<T> get_return_object();
    template <class U>
    void return_value(U&& value) {
        if (this->task) this->task->result.value.emplace(std::forward<U>(value));
    }
};
template <>
struct Promise<void> : PromiseBase<void> {
    Promise() = default;
    template <HasLives Owner, class... Arguments>
    explicit Promise(const Owner& owner, const Arguments&...) : PromiseBase<void>(owner) {}
    Task<void> get_return_object();
    void return_void() {}
};

}  // namespace Detail

template <class T>
class [[nodiscard]] Task {
public:
    using promise_type = Detail::Promise<T>;

    explicit Task(promise_type& coroutine) : promise(&coroutine) { coroutine.task = this; }
    Task(Task&& other) noexcept
        : promise(std::exchange(other.promise, nullptr)), result(std::move(other.result)) {
        other.result = {};
        if (promise) promise->task = this;
    }
    Task& operator=(Task&&) = delete;
    ~Task() {
        if (promise) promise->task = nullptr;
        if (result.error) Detail::ReportUnawaited(std::move(result.error));
    }

    bool IsDone() const { return result.done; }
    // Lets the coroutine run without awaiting it (Task is [[nodiscard]]).
    void Forget() {}

    bool await_ready() const { return result.done; }
    void await_suspend(std::coroutine_handle<> coroutine) {
        if (promise) {
            promise->awaiting = Waiter(coroutine);
        } else {
            DeferredDestruction::Add(
                Waiter(coroutine));  // the awaited coroutine was destroyed and will never finish
        }
    }
    T await_resume() {
        if (result.error) std::rethrow_exception(std::exchange(result.error, nullptr));
        if constexpr (!std::is_void_v<T>) return std::move(*result.value);
    }

private:
    template <class>
    friend struct Detail::PromiseBase;
    friend promise_type;

    Detail::PromiseBase<T>* promise = nullptr;
    Detail::TaskResult<T> result;
};

namespace Detail {

template <class T>
Task<T> Promise<T>::get_return_object() {
    return Task<T>(*this);
}
inline Task<void> Promise<void>::get_return_object() { return Task<void>(*this); }

}  // namespace Detail
}  // namespace Engine
