#pragma once

#include <functional>
#include <memory>

// A token tells that something was called off. Main thread only.
namespace Engine {

class CancellationToken {
public:
    CancellationToken() = default;  // never cancelled
    bool IsCancelled() const { return state && state->cancelled; }
    // Runs the callback inside the cancelling call, or at once when that has been.
    void Register(std::function<void()> callback) const {
        if (!state) return;
        if (state->cancelled) {
            callback();
        } else {
            state->callbacks.push_back(std::move(callback));
        }
    }

private:
    friend class CancellationSource;
    struct State {
        bool cancelled = false;
        std::vector<std::function<void()>> callbacks;
    };
    std::shared_ptr<State> state;
};

class CancellationSource {
public:
    CancellationSource() { token.state = std::make_shared<CancellationToken::State>(); }
    CancellationToken Token() const { return token; }
    bool IsCancelled() const { return token.IsCancelled(); }
    void Cancel() {
        const auto state = token.state;
        if (std::exchange(state->cancelled, true)) return;
        for (const auto& callback : std::exchange(state->callbacks, {})) callback();
    }

private:
    CancellationToken token;
};

}  // namespace Engine
