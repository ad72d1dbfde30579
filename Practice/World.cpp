/*
 * Fills a temporary folder with symbolic links to the pack's files and runs three servers for it.
 * The member initializers create the servers first, and the account server needs the address of
 * the game server. Install then writes the servers' addresses into the folder's application file.
 */
#include "Practice/World.h"

#include <stdlib.h>

#include <charconv>

#include "Engine/Core/Files.h"
#include "Model/Core/ApplicationFile.h"
#include "Practice/Pack/Content.h"

namespace Practice {
namespace {

namespace fs = std::filesystem;

fs::path MakeFolder() {
    std::string name = fs::temp_directory_path() / "practice-XXXXXX";
    // mkdtemp replaces the six X in place, so `name` is the folder's real path afterwards.
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    return name;
}

fs::path In(const fs::path& memory, const char* file) { return memory.empty() ? fs::path() : memory / file; }

// Returns 0, which means any free port, if the address has none.
std::uint16_t PortOf(const std::string& address) {
    std::uint16_t port = 0;
    // "host:8080/x" gives 8080. Without a colon, npos + 1 wraps to 0 and parsing starts at the
    // front; if no number is there, from_chars leaves the 0.
    std::from_chars(address.data() + address.rfind(':') + 1, address.data() + address.size(), port);
    return port;
}

std::uint16_t PortFor(World::Ports ports, std::string Model::ApplicationFile::*address) {
    if (ports == World::Ports::Free) return 0;
    return PortOf(Model::ApplicationFile::Read(PackFolder() / "Application").*address);
}

}  // namespace

World::World(Installed installed, const fs::path& memory, Ports ports)
    : folder(MakeFolder()),
      content(PackFolder(), PortFor(ports, &Model::ApplicationFile::contentServer)),
      game(Practice::ContentFolder(), In(memory, "world.json")),
      accounts(game.Address(), In(memory, "accounts.json"),
               PortFor(ports, &Model::ApplicationFile::accountServer)) {
    try {
        Install(installed);
    } catch (...) {
        // The destructor doesn't run if the constructor throws.
        fs::remove_all(folder);
        throw;
    }
}

World::~World() {
    std::error_code ignored;
    fs::remove_all(folder, ignored);
}

void World::Install(Installed installed) {
    const fs::path brought = PackFolder() / "Application";
    const auto link = [&](const fs::path& from) {
        for (const auto& entry : fs::directory_iterator(from)) {
            const fs::path file = folder / entry.path().filename();
            // The first link to a name stays, so a file in StreamingAssets takes precedence over
            // one in Application.
            if (!fs::is_symlink(file)) fs::create_symlink(entry.path(), file);
        }
    };
    if (installed == Installed::Everything) link(PackFolder() / "StreamingAssets");
    link(brought);
    auto application = Model::ApplicationFile::Read(brought);
    application.contentServer = content.Address();
    application.accountServer = accounts.Address();
    Engine::ReplaceFile(folder / Model::ApplicationFile::Name, Model::JsonHelper::ToJson(application));
}

}  // namespace Practice
