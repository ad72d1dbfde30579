#pragma once

#include <functional>
#include <memory>

namespace Hotfix {

// A callback that may replace itself, or destroy its owner, while it runs. Calling an empty one does nothing.
//
//   Callback<void(int index)> onSelect;
template <class Signature>
class Callback;

template <class R, class... A>
class Callback<R(A...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class F>
    requires(!std::same_as<std::remove_cvref_t<F>, Callback> && std::is_invocable_r_v<R, F&, A...>)
        Callback(F&& newFunction) {
        std::function<R(A...)> given(std::forward<F>(newFunction));
        if (given) function = std::make_shared<const std::function<R(A...)>>(std::move(given));
    }

    explicit operator bool() const { return function != nullptr; }
    R operator()(A... arguments) const {
        const auto held = function;
        if (held) return (*held)(std::forward<A>(arguments)...);
        return R();
    }

private:
    std::shared_ptr<const std::function<R(A...)>> function;
};

}  // namespace Hotfix
