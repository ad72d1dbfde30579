#pragma once

#include <filesystem>

#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/ContentServer.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

// The practice servers, and a content folder whose application connects to them. Both exist as long as this
// object.
class World {
public:
    // What is installed with the application. Everything else is downloaded.
    enum class Installed { Everything, FirstWindows };

    // The ports that the servers listen on.
    enum class Ports {
        Free,
        OfTheApplication,  // those in Application.json, which installed clients use
    };

    // The players' progress is stored in the folder `memory`, and continued by the next world with that
    // folder. If the path is empty, it isn't stored.
    explicit World(Installed installed, const std::filesystem::path& memory = {}, Ports ports = Ports::Free);
    ~World();
    World(const World&) = delete;

    // For the client's option --content.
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
