#pragma once

#include <functional>
#include <string>

#include "Model/Core/Framework/Registry.h"

class Client;

// Tells the gallery how to open a window that needs arguments or a prepared player. Each feature has its own
// file in Tests/Gallery/Samples, which needn't be registered anywhere:
//
//     const Sample vip{"UIVip", [](Client& client) {
//                          if (IsFirst(client, "vip")) {
//                              client.world.Game().Change(
//                                  [](Practice::Player& player) { player.Set(AttrKeyDefine::VIP_LEVEL, 2); });
//                          }
//                          UIComponent::Instance().Show("UIVip");
//                      }};
//
// A player has logged in, and the practice servers are running. No other window is open. The window may be opened
// repeatedly, also on later days.
struct Sample {
    using Show = std::function<void(Client&)>;
    Sample(const std::string& window, Show show);

    static void Open(const std::string& window, Client& client);
};

// Returns true only when it is first called for this player with this name. Samples change the player only then:
// the gallery compares a window with the same one opened again.
bool IsFirst(Client& client, const std::string& preparation);

// Shows all widgets on one page.
void ShowWidgets();

// Registers windows of the practice world that have no component yet. Only their close buttons work.
void AddSampleWindows(Framework::Registry& registry);
// Registers "UISampleList", an example of a small window.
void AddStall(Framework::Registry& registry);
