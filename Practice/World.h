#pragma once

#include <filesystem>

#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/ContentServer.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

// The small world to play in: its servers, and the content folder of an application that leads a client to
// them. Both go with this object.
class World {
public:
    // What the application brings itself; the rest has to be downloaded.
    enum class Installed { Everything, FirstWindows };

    // Where its servers are found.
    enum class Ports {
        Free,
        OfTheApplication,  // the ones that Application.json names, where installed clients look for them
    };

    // What the players do is kept in the folder `memory`, and goes on in the next world that has it. Without
    // a folder nothing lasts.
    explicit World(Installed installed, const std::filesystem::path& memory = {}, Ports ports = Ports::Free);
    ~World();
    World(const World&) = delete;

    // For the client's start options.
    const std::filesystem::path& ContentFolder() const { return folder; }
    ContentServer& Content() { return content; }
    GameServer& Game() { return game; }
    AccountServer& Accounts() { return accounts; }

private:
    void Install(Installed installed);

    std::filesystem::path folder;
    ContentServer content;
    GameServer game;
    AccountServer accounts;
};

}  // namespace Practice
