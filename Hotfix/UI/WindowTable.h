#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

enum class Covers {
    Nothing,
    Windows,  // hides the windows behind it, the world stays in sight
    World     // hides the windows behind it and the world
};
enum class Opens {
    AtOnce,
    WithBounce,
    WithAnimator  // which plays "UIShow", and "UIHide" for UIComponent::HideWithAni
};

// How a window behaves among the others. It stands on the window's one line of registration:
//
//   AddWindow<UIBagComponent>(registry, {.covers = Covers::World, .blackBg = false, .with = {"UIQuickBar"}});
struct WindowStyle {
    Covers covers = Covers::Nothing;
    Opens opens = Opens::AtOnce;
    bool blackBg = true;                 // the black background stands behind it
    bool closesOnBlackClick = false;     // a touch beside the window closes it
    bool waitsItsTurn = false;           // popups that open one after another, and never during a battle
    bool staysOnHideAll = false;         // HideAll leaves it open
    bool keptWhenClosed = false;         // hidden for the next time instead of destroyed
    int asyncSteps = 0;                  // OnAsyncLoad(1) to this, one every 33 ms after the show
    std::vector<std::string_view> with;  // its companions: bars and backgrounds that are open while it is
};

// A window that comes and goes with those that have it in their `with`, its hosts. It stands directly before
// or behind the front one.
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
    std::string name;  // also that of its template and of its bundle
    const Framework::ComponentClass* component;
    WindowStyle style;

    bool Has(const Companion& companion) const;
    bool IsCompanion() const;
};

// The entry of a window, or none when no feature registered it. The last one of a name counts: tests put
// their own in the place of the game's.
const WindowEntry* FindWindow(std::string_view name);
// The same for a button that leads to a window: tells the player when its feature isn't open yet.
bool IsBuilt(std::string_view name);

// Registers a window. Its name is that of its class without "Component".
template <class T>
void AddWindow(Registry& registry, WindowStyle style = {}) {
    constexpr std::string_view suffix = "Component";
    constexpr std::string_view name = Framework::ShortNameOf<T>();
    static_assert(name.ends_with(suffix));
    registry.Put(WindowEntry{std::string(name.substr(0, name.size() - suffix.size())),
                             &Framework::ClassOf<T>(), std::move(style)});
}

}  // namespace Hotfix
