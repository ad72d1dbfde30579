#pragma once

#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

// A client whose windows tell what happens to them. They have the templates and styles of the game's first
// windows, and do nothing by themselves.
class Windows {
public:
    Windows();

    // What has been called since the last time: "UIBag.OnShow UIBag.AddListener ".
    std::string Calls() { return std::exchange(calls, {}); }
    // The window events since the last time: "UIShowEvent UIBag ".
    std::string Events() { return std::exchange(events, {}); }
    // Runs inside of that call: when["UIBag.OnShow"] = …
    static inline std::map<std::string, std::function<void()>> when;

    // Raised, it makes each window that is in sight say so.
    static constexpr Hotfix::WindowEvent<> tell{"tell"};

    static Hotfix::UIComponent& Manager() { return Hotfix::UIComponent::Instance(); }
    static bool InSight(std::string_view name) {
        const auto* ui = Manager().Get(name);
        return ui && ui->IsActive();
    }
    // The names of the windows in sight on the middle canvas, from back to front.
    static std::string Pile();

    Client client;

private:
    struct Watched;
    template <const Hotfix::Event<std::string>& event>
    struct Hears;
    static inline std::string calls, events;
};
