#include "Practice/World.h"

#include <stdlib.h>

#include <set>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Files.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Practice/Pack/Pack.h"

namespace Practice {
namespace {

namespace fs = std::filesystem;
using Model::AssetBundleHelper;
using Model::VersionHelper;

fs::path MakeFolder() {
    std::string name = fs::temp_directory_path() / "practice-XXXXXX";
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    return name;
}

fs::path In(const fs::path& memory, const char* file) { return memory.empty() ? fs::path() : memory / file; }

void Replace(std::string& text, std::string_view what, std::string_view by) {
    for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size())
        text.replace(at, what.size(), by);
}

// The bundles that a client needs before its first download, and what they need.
std::set<std::string> FirstBundles(const fs::path& pack) {
    const auto bundle = Engine::Bundle::Load(pack / AssetBundleHelper::MANIFEST);
    const auto* manifest = bundle ? bundle->Get<Engine::BundleManifest>("AssetBundleManifest") : nullptr;
    if (!manifest) throw std::runtime_error("the practice world has not been packed");
    std::set<std::string> bundles{std::string(AssetBundleHelper::MANIFEST)};
    for (const char* window :
         {"UILoadingRes", "UILoadingBackground", "UIConfirmPackage", "UIConnecting", "UIReconnect"}) {
        for (auto& name :
             AssetBundleHelper::GetSortedDependencies(manifest, AssetBundleHelper::StringToAB(window))) {
            bundles.insert(std::move(name));
        }
    }
    return bundles;
}

}  // namespace

World::World(Installed installed, const fs::path& memory)
    : folder(MakeFolder()),
      content(PackFolder()),
      game(Practice::ContentFolder(), In(memory, "world.json")),
      accounts(game.Address(), In(memory, "accounts.json")) {
    try {
        Install(installed);
    } catch (...) {
        fs::remove_all(folder);
        throw;
    }
}

World::~World() {
    std::error_code ignored;
    fs::remove_all(folder, ignored);
}

void World::Install(Installed installed) {
    const fs::path pack = PackFolder() / "StreamingAssets";
    const auto first = installed == Installed::FirstWindows ? FirstBundles(pack) : std::set<std::string>();
    for (const auto& entry : fs::directory_iterator(pack)) {
        const std::string name = entry.path().filename();
        if (first.empty() || first.contains(name)) fs::create_symlink(entry.path(), folder / name);
    }
    if (!first.empty()) {
        Model::VersionConfig list = ListContent(folder);
        // Older than any pack, so that downloads are always compared: versions begin anew with the build.
        list.Version = "0.9.0";
        Engine::ReplaceFile(folder / VersionHelper::VERSION_FILE, Model::JsonHelper::ToJson(list));
    }

    auto resources = Engine::UnpackBundle(Engine::ReadFile(PackFolder() / "Resources.bundle"));
    for (auto& file : resources) {
        if (file.name != "GlobalProto.txt") continue;
        Replace(file.content, "CONTENT_SERVER", content.Address());
        Replace(file.content, "ACCOUNT_SERVER", accounts.Address());
    }
    Engine::WriteBundle(folder / "Resources.bundle", resources);
}

}  // namespace Practice
