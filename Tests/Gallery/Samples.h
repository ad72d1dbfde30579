#pragma once

#include <functional>
#include <string>

#include "Model/Core/Framework/Registry.h"

class Client;

// How the gallery opens a window that needs more than its name: arguments, or a player who owns something.
// Each feature has its file in Tests/Gallery/Samples, which needs no entry anywhere:
//
//     const Sample vip{"UIVip", [](Client& client) {
//                          client.world.Game().Change(
//                              [](Practice::Player& player) { player.Set(AttrKeyDefine::VIP_LEVEL, 2); });
//                          UIComponent::Instance().Show("UIVip");
//                      }};
//
// The player has signed in, as a new one, and the practice servers answer. No window is open that he could
// click on.
struct Sample {
    using Show = std::function<void(Client&)>;
    Sample(const std::string& window, Show show);

    static void Open(const std::string& window, Client& client);
};

// Everything small that windows are made of, on one page.
void ShowWidgets();

// Registers the practice world's windows that no feature has brought to life yet: their close buttons work.
void AddSampleWindows(Framework::Registry& registry);
// "UISampleList", the pattern of a small window.
void AddStall(Framework::Registry& registry);
