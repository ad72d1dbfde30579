#pragma once

#include <atomic>
#include <exception>
#include <memory>
#include <optional>
#include <thread>
#include <type_traits>

#include "Engine/Async/SynchronizationContext.h"
#include "Engine/Async/Waiter.h"

// A completion source and the awaitable that it hands out. On the thread that made the source, completing
// resumes the awaiting routines inside the call, in the order in which they began to wait: set all state
// first, complete as the last act. From another thread the completion is posted to the home thread's context.
// A source that goes away without completing drops its waiting routines into the frame's bin.
namespace Engine {

struct Nothing {};

namespace Detail {

template <class T>
struct Outcome {
    std::optional<T> value;
    std::exception_ptr error;
    explicit operator bool() const { return value || error; }
};

template <class T>
struct CompletionState : std::enable_shared_from_this<CompletionState<T>> {
    struct Entry {
        Waiter waiter;
        Outcome<T>* result;  // lies in the suspended routine
    };

    std::thread::id home = std::this_thread::get_id();
    SynchronizationContext* context = SynchronizationContext::Current();
    Outcome<T> outcome;
    std::vector<Entry> waiting;
    bool abandoned = false;
    std::atomic<bool> posted = false;  // a completion from another thread is on its way home

    bool AtHome() const { return std::this_thread::get_id() == home; }

    void Complete(Outcome<T> result) {
        if (!AtHome()) {
            posted = true;
            context->Post(
                [self = this->shared_from_this(), result = std::move(result)] { self->Complete(result); });
            return;
        }
        if (outcome || abandoned) return;
        outcome = std::move(result);
        for (Entry& entry : std::exchange(waiting, {})) {
            *entry.result = outcome;
            entry.waiter.Resume();
        }
    }

    void Abandon() {
        if (posted) return;
        if (!AtHome()) {
            context->Post([self = this->shared_from_this()] { self->Abandon(); });
            return;
        }
        if (outcome) return;
        abandoned = true;
        for (Entry& entry : std::exchange(waiting, {})) FrameBin::Drop(std::move(entry.waiter));
    }
};

}  // namespace Detail

template <class T = void>
class Awaitable {
    using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;
    using State = Detail::CompletionState<Value>;

public:
    explicit Awaitable(std::shared_ptr<State> state) : state(std::move(state)) {}

    bool await_ready() {
        outcome = state->outcome;
        return static_cast<bool>(outcome);
    }
    void await_suspend(std::coroutine_handle<> routine) {
        // The source alone owns whoever waits: a reference from here would keep both alive for ever.
        State& source = *state;
        const auto keep = std::move(state);
        if (source.abandoned) {
            FrameBin::Drop(Waiter(routine));
        } else {
            source.waiting.push_back({Waiter(routine), &outcome});
        }
    }
    T await_resume() {
        if (outcome.error) std::rethrow_exception(outcome.error);
        if constexpr (!std::is_void_v<T>) return std::move(*outcome.value);
    }

private:
    std::shared_ptr<State> state;
    Detail::Outcome<Value> outcome;
};

template <class T = void>
class Completion {
    using Value = std::conditional_t<std::is_void_v<T>, Nothing, T>;
    using State = Detail::CompletionState<Value>;

public:
    Completion() : state(std::make_shared<State>()) {}
    Completion(Completion&&) noexcept = default;
    Completion& operator=(Completion&& other) noexcept {
        std::swap(state, other.state);
        return *this;
    }
    ~Completion() {
        if (state) state->Abandon();
    }

    Awaitable<T> Wait() const { return Awaitable<T>(state); }

    // A second completion is ignored. The source may be destroyed by what these resume.
    void SetResult() requires std::is_void_v<T> { Finish({Nothing{}, nullptr}); }
    void SetResult(Value value) requires(!std::is_void_v<T>) { Finish({std::move(value), nullptr}); }
    void SetError(std::exception_ptr error) { Finish({std::nullopt, std::move(error)}); }

private:
    void Finish(Detail::Outcome<Value> outcome) {
        const auto keep = state;
        keep->Complete(std::move(outcome));
    }

    std::shared_ptr<State> state;
};

// Waits for the one answer of something that calls back. Only the callback keeps the wait: who never calls it
// lets the routine go.
//
//   const bool succeeded = co_await Answer<bool>([&](auto answer) { account->Login(std::move(answer)); });
template <class T, class Start>
Awaitable<T> Answer(const Start& start) {
    const auto completion = std::make_shared<Completion<T>>();
    auto wait = completion->Wait();
    start([completion](T value) { completion->SetResult(std::move(value)); });
    return wait;
}

}  // namespace Engine
