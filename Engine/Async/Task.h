#pragma once

#include <exception>
#include <optional>
#include <type_traits>

#include "Engine/Async/Waiter.h"

// A routine that runs inside its caller up to its first unfinished wait and resumes on the main thread.
//
//   Task<int> Count(Session& session);       int n = co_await Count(session);       Count(session).Forget();
//
// A suspended routine belongs to what will wake it, not to the Task: dropping the Task lets it run on,
// dropping the wait frees the routine and all that await it. An error goes to the awaiter; the error of a
// routine that nobody awaits is thrown by the next drain of the main thread's context, except `Cancelled`,
// which ends silently.
//
// A routine that is a member of a component, or whose first argument is one, belongs to it: when a wait ends
// after the component has gone, the routine ends there, by `Cancelled`. Whoever must outlive his component is
// static.
namespace Engine {

// Ends a routine without that being anybody's error, for instance when the session that it called is closed.
struct Cancelled : std::exception {
    const char* what() const noexcept override { return "cancelled"; }
};

template <class T = void>
class [[nodiscard]] Task;

namespace Detail {

void CountRoutine(int change);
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

// Something that lives again under a new id when its memory is used again (components).
template <class T>
concept HasLives = requires(const T& object) {
    { object.InstanceId() } -> std::same_as<std::int64_t>;
};

// Reads the id of the life that the routine belongs to.
struct OwnerLife {
    const void* object = nullptr;
    std::int64_t id = 0;
    std::int64_t (*read)(const void*) = nullptr;
    bool IsOver() const { return object && read(object) != id; }
};

// The wait itself, and after it a look at whether there is anybody left to go on for.
template <class Awaiter>
struct WithinLife {
    Awaiter&& awaiter;
    const OwnerLife& life;

    bool await_ready() { return awaiter.await_ready(); }
    decltype(auto) await_suspend(std::coroutine_handle<> routine) { return awaiter.await_suspend(routine); }
    decltype(auto) await_resume() {
        if (life.IsOver()) throw Cancelled();
        return awaiter.await_resume();
    }
};

template <class T>
struct PromiseBase {
    PromiseBase() { CountRoutine(1); }
    template <HasLives Owner>
    explicit PromiseBase(const Owner& owner) : PromiseBase() {
        // A component that was already disposed when the routine began doesn't end it.
        if (owner.InstanceId() == 0) return;
        life = {&owner, owner.InstanceId(),
                [](const void* object) { return static_cast<const Owner*>(object)->InstanceId(); }};
    }
    ~PromiseBase() {
        CountRoutine(-1);
        if (task) task->promise = nullptr;
    }

    std::suspend_never initial_suspend() noexcept { return {}; }

    // The routine frees itself here; its result already lies in the Task.
    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> routine) noexcept {
            PromiseBase& promise = routine.promise();
            const std::coroutine_handle<> next = promise.awaiting.Release();
            if (promise.task) promise.task->result.done = true;
            routine.destroy();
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

    explicit Task(promise_type& routine) : promise(&routine) { routine.task = this; }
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
    // Says that nobody waits for this routine.
    void Forget() {}

    bool await_ready() const { return result.done; }
    void await_suspend(std::coroutine_handle<> routine) {
        if (promise) {
            promise->awaiting = Waiter(routine);
        } else {
            FrameBin::Drop(Waiter(routine));  // the routine was dropped before: it never ends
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
