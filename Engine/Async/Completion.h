#pragma once

#include <atomic>
#include <exception>
#include <memory>
#include <optional>
#include <thread>
#include <type_traits>

#include "Engine/Async/SynchronizationContext.h"
#include "Engine/Async/Waiter.h"

// A completion source and its awaitable. On the thread that created the source, completing it resumes the
// awaiting coroutines synchronously, in the order in which they began to wait: update all state first,
// complete last. On any other thread, the completion is posted to the context of the creating thread. If the
// source is destroyed without completing, the awaiting coroutines are destroyed at the end of the frame.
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
        Outcome<T>* result;  // points into the suspended coroutine
    };

    std::thread::id home = std::this_thread::get_id();
    SynchronizationContext* context = SynchronizationContext::Current();
    Outcome<T> outcome;
    std::vector<Entry> waiting;
    bool abandoned = false;
    std::atomic<bool> posted = false;  // another thread has posted the completion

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
        for (Entry& entry : std::exchange(waiting, {})) DeferredDestruction::Add(std::move(entry.waiter));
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
    void await_suspend(std::coroutine_handle<> coroutine) {
        // Avoids a reference cycle: the state owns the awaiting coroutine.
        State& source = *state;
        const auto keep = std::move(state);
        if (source.abandoned) {
            DeferredDestruction::Add(Waiter(coroutine));
        } else {
            source.waiting.push_back({Waiter(coroutine), &outcome});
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

    // Only the first completion counts. The coroutines that this resumes may destroy the source.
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

// Turns a callback into an awaitable. If the callback is destroyed without being called, the awaiting
// coroutine is destroyed, too.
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
