#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

enum class Covers {
    Nothing,
    Windows,  // hides the windows behind it, but not the world
    World     // hides the windows behind it and the world
};
enum class Opens {
    Immediately,
    WithBounce,
    WithAnimator  // which plays "UIShow", and "UIHide" for UIComponent::HideWithAni
};

// How a window interacts with the others, set when it is registered:
//
//   AddWindow<UIBagComponent>(registry, {.covers = Covers::World, .blackBg = false, .with = {"UIQuickBar"}});
struct WindowStyle {
    Covers covers = Covers::Nothing;
    Opens opens = Opens::Immediately;
    bool blackBg = true;                 // shows the black background behind it
    bool closesOnBlackClick = false;     // a touch of the background closes it
    bool queued = false;                 // popups that open one after another, and never during a battle
    bool staysOnHideAll = false;         // HideAll leaves it open
    bool keptWhenClosed = false;         // hidden and reused instead of destroyed
    int asyncSteps = 0;                  // number of OnAsyncLoad calls, one every 33 ms
    std::vector<std::string_view> with;  // its companions: bars and backgrounds that are open while it is
};

// A window that is open while one of its hosts is. Hosts are the windows that have it in their `with`. It is
// placed directly in front of or behind the front host.
struct Companion {
    enum class AtNextHost { Before, Behind, Closes };  // when one host closes and another takes over

    std::string_view name;
    bool opensBehindHost;
    AtNextHost atNextHost;
};
// In the order in which they are opened.
inline constexpr Companion companions[] = {
    {"UIBlurBg", true, Companion::AtNextHost::Behind},
    {"UIJoyStick", true, Companion::AtNextHost::Behind},
    {"UIApBottomBtnGroup", false, Companion::AtNextHost::Before},
    {"UIBottomBackBar", false, Companion::AtNextHost::Closes},
    {"UIQuickBar", false, Companion::AtNextHost::Before},
    {"UILobbyTop", false, Companion::AtNextHost::Before},
    {"UISceneName", true, Companion::AtNextHost::Before},
    {"UITopInformation", false, Companion::AtNextHost::Before},
    {"UITowerTop", false, Companion::AtNextHost::Before},
};

struct WindowEntry {
    std::string name;  // also the name of its template and its bundle
    const Framework::ComponentClass* component;
    WindowStyle style;

    bool Has(const Companion& companion) const;
    bool IsCompanion() const;
};

// Returns a window's entry, or null if it isn't registered. The last entry of a name counts, so that tests
// can replace the game's windows.
const WindowEntry* FindWindow(std::string_view name);
// Returns true if the window is registered. If not, tells the player that the feature isn't available yet.
bool IsBuilt(std::string_view name);

// Registers a window. Its name is the class name without "Component".
template <class T>
void AddWindow(Registry& registry, WindowStyle style = {}) {
    constexpr std::string_view suffix = "Component";
    constexpr std::string_view name = Framework::ShortNameOf<T>();
    static_assert(name.ends_with(suffix));
    registry.Put(WindowEntry{std::string(name.substr(0, name.size() - suffix.size())),
                             &Framework::ClassOf<T>(), std::move(style)});
}

}  // namespace Hotfix
