#pragma once

#include <functional>
#include <memory>

// A token tells that something was called off. Main thread only.
namespace Engine {

class CancellationToken {
    struct State {
        bool cancelled = false;
        std::uint32_t lastId = 0;
        std::vector<std::pair<std::uint32_t, std::function<void()>>> callbacks;
    };

public:
    // The callback counts for as long as this lives. One token may serve thousands of short waits.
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
    // Runs the callback inside the cancelling call, or at once when that has been.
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
        // One at a time: a callback may end the registrations of those after it.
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
