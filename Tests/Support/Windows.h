#pragma once

#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

// A client with test windows that record their callbacks. They have the templates and styles of some of the
// game's windows, but do nothing by themselves.
class Windows {
public:
    Windows();

    // Returns the callbacks since the last call: "UIBag.OnShow UIBag.AddListener ".
    std::string Calls() { return std::exchange(calls, {}); }
    // Returns the window events since the last call: "UIShowEvent UIBag ".
    std::string Events() { return std::exchange(events, {}); }
    // Called within that callback: when["UIBag.OnShow"] = …
    static inline std::map<std::string, std::function<void()>> when;

    // Each visible window records this event.
    static constexpr Hotfix::WindowEvent<> event{"event"};

    static Hotfix::UIComponent& Manager() { return Hotfix::UIComponent::Instance(); }
    static bool IsVisible(std::string_view name) {
        const auto* ui = Manager().Get(name);
        return ui && ui->IsActive();
    }
    // Returns the names of the visible windows on the middle canvas, from back to front.
    static std::string Stack();

    Client client;

private:
    struct Watched;
    template <const Hotfix::Event<std::string>& named>
    struct RecordsEvent;
    static inline std::string calls, events;
};
