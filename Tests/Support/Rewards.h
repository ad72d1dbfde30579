#pragma once

#include "Tests/Support/Client.h"

// Waits for the reward window. Closes the window for a new player level if it opens first.
inline bool Gets(Client& client, const std::string& rewards = "UIReward") {
    client.Until([&] { return client.Sees("UILevelUp") || client.Sees(rewards); });
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    return client.Shows(rewards);
}
