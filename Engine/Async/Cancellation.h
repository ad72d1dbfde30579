#pragma once

#include <functional>
#include <memory>

// Cooperative cancellation. A CancellationSource cancels; its tokens report it. Main thread only.
namespace Engine {

class CancellationToken {
    struct State {
        bool cancelled = false;
        std::uint32_t lastId = 0;
        std::vector<std::pair<std::uint32_t, std::function<void()>>> callbacks;
    };

public:
    // Removes the callback when it is destroyed, so that one token can serve thousands of short waits.
    class [[nodiscard]] Registration {
    public:
        Registration() = default;
        Registration(Registration&& other) noexcept = default;
        Registration& operator=(Registration&& other) noexcept {
            std::swap(state, other.state);
            std::swap(id, other.id);
            return *this;
        }
        ~Registration() {
            if (const auto live = state.lock()) {
                std::erase_if(live->callbacks, [this](const auto& entry) { return entry.first == id; });
            }
        }

    private:
        friend class CancellationToken;
        Registration(const std::shared_ptr<State>& state, std::uint32_t id) : state(state), id(id) {}
        std::weak_ptr<State> state;
        std::uint32_t id = 0;
    };

    CancellationToken() = default;  // never cancelled
    bool IsCancelled() const { return state && state->cancelled; }
    // Calls `callback` from within Cancel(), or immediately if the token has been cancelled already.
    template <class F>
    Registration Register(F callback) const {
        if (!state) return {};
        if (state->cancelled) {
            callback();
            return {};
        }
        state->callbacks.emplace_back(++state->lastId, std::move(callback));
        return {state, state->lastId};
    }

private:
    friend class CancellationSource;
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
        // Don't iterate: a callback may remove others.
        while (!state->callbacks.empty()) {
            const auto callback = std::move(state->callbacks.front().second);
            state->callbacks.erase(state->callbacks.begin());
            callback();
        }
    }

private:
    CancellationToken token;
};

}  // namespace Engine
