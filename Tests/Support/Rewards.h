#pragma once

#include "Tests/Support/Client.h"

// Waits for the window of what the player has won. A new level may be celebrated first.
inline bool Gets(Client& client, const std::string& rewards = "UIReward") {
    client.Until([&] { return client.Sees("UILevelUp") || client.Sees(rewards); });
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    return client.Shows(rewards);
}
