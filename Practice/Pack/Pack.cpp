#include "Practice/Pack/Pack.h"

#include "Engine/Core/Files.h"
#include "Model/Res/AESEncryptHelper.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/VersionConfig.h"
#include "Practice/Pack/Effects.h"
#include "Practice/Pack/Figures/Models.h"
#include "Practice/Pack/Lands/Lands.h"
#include "Practice/Pack/Needs.h"
#include "Practice/Pack/Pictures.h"
#include "Practice/Pack/Sounds.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

namespace fs = std::filesystem;
using Engine::BundleFile;
using Model::AssetBundleHelper;
using Model::VersionHelper;

// In a fixed order, so that equal sources give equal bytes.
std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    std::ranges::sort(files, {}, [](const fs::path& file) {
        return std::pair(fs::path(file).replace_extension(), file.extension());  // "a.xml" before "a.b.xml"
    });
    return files;
}

// "common" for "common.xml" and "common.battle.xml".
std::string BundleOf(const fs::path& file) {
    const std::string name = file.filename();
    return name.substr(0, name.find('.'));
}

// The object "Config", with every table among its references.
std::vector<BundleFile> PackTables(const fs::path& sources) {
    pugi::xml_document config = ReadXml(sources / "Config.xml");
    std::vector<BundleFile> files;
    for (auto& [name, content] : BuildTables(sources / "Tables")) {
        config.document_element().append_child("asset").append_attribute("ref").set_value(name.c_str());
        files.push_back({name, std::move(content)});
    }
    files.push_back({"Config.xml", ToText(config)});
    return files;
}

Bundles ReadSources(const fs::path& sources, Cache& cache) {
    Bundles bundles;
    const auto add = [&](const std::string& bundle, std::vector<BundleFile> files) {
        auto& all = bundles[AssetBundleHelper::StringToAB(bundle)];
        std::ranges::move(files, std::back_inserter(all));
    };
    add("config", PackTables(sources));
    for (const char* kind : {"Windows", "Scenes"}) {
        for (const fs::path& file : FilesIn(sources / kind)) {
            add(BundleOf(file), {{file.filename(), Engine::ReadFile(file)}});
        }
    }
    const Look look(sources / "Look");
    for (const fs::path& file : FilesIn(sources / "Effects")) {
        for (BundleFile& effect : BuildEffects(file, look))
            add(fs::path(effect.name).stem(), {std::move(effect)});
    }
    for (auto& [name, files] : BuildModels(FilesIn(sources / "Models"), look, cache)) add(name, std::move(files));
    for (auto& [name, files] : BuildLands(FilesIn(sources / "Lands"), look, cache)) add(name, std::move(files));
    std::map<std::string, std::vector<fs::path>> pictures;
    for (const fs::path& file : FilesIn(sources / "Pictures")) pictures[BundleOf(file)].push_back(file);
    for (const auto& [name, files] : pictures) add(name, look.Draw(name, files, cache));
    for (const fs::path& file : FilesIn(sources / "Sounds")) {
        const auto play = [&] { return PlayNotes(file); };
        add(file.stem(), {{file.stem().string() + ".wav", cache.Get("1" + Engine::ReadFile(file), play)}});
    }
    for (const auto& [kind, bundle] :
         {std::pair{"Shaders", "Shader"}, {"Animations", "uianimations"}, {"Materials", "uimaterials"}}) {
        for (const fs::path& file : FilesIn(sources / kind)) {
            add(bundle, {{file.filename(), Engine::ReadFile(file)}});
        }
    }
    return bundles;
}

// What the application brings itself. Its level data is enciphered with the key of the tables.
std::vector<BundleFile> ReadResources(const fs::path& sources) {
    const pugi::xml_document config = ReadXml(sources / "Config.xml");
    const pugi::xml_node key = config.document_element().child("AESEncryptPassword");
    const Model::AESEncryptHelper cipher(key.attribute("CryptKey").value(), key.attribute("CryptIV").value());
    std::vector<BundleFile> files;
    for (const fs::path& file : FilesIn(sources / "Resources")) {
        BundleFile& resource = files.emplace_back();
        resource.name = file.lexically_relative(sources / "Resources");
        resource.content = Engine::ReadFile(file);
        if (resource.name.starts_with("File/")) resource.content = cipher.Encrypt(resource.content);
    }
    return files;
}

std::string WriteManifest(const Bundles& bundles) {
    pugi::xml_document manifest;
    pugi::xml_node root = manifest.append_child("manifest");
    for (const auto& [bundle, needs] : FindNeeds(bundles)) {
        pugi::xml_node entry = root.append_child("bundle");
        entry.append_attribute("name").set_value(bundle.c_str());
        for (const std::string& need : needs) {
            entry.append_child("needs").append_attribute("name").set_value(need.c_str());
        }
    }
    return ToText(manifest);
}

void WriteIfChanged(const fs::path& file, const std::string& content) {
    if (!fs::exists(file) || Engine::ReadFile(file) != content) Engine::ReplaceFile(file, content);
}

// One more. The first number stays: another one would ask for another application.
std::string NextVersion(const std::string& version) {
    return VersionHelper::GetVersionStr(VersionHelper::GetVersionIntFromStr(version) + 1);
}

}  // namespace

Model::VersionConfig ListContent(const fs::path& folder) {
    Model::VersionConfig list;
    std::vector<fs::path> files = FilesIn(folder);
    // The manifest comes last: it counts once everything that it speaks of is there.
    std::ranges::stable_partition(files, [](const fs::path& file) { return file.has_extension(); });
    std::string digests;
    for (const fs::path& file : files) {
        const std::string name = file.lexically_relative(folder);
        if (name == VersionHelper::VERSION_FILE) continue;
        const Model::FileVersionInfo info{name, Model::MD5Helper::FileMD5(file),
                                          static_cast<std::int64_t>(fs::file_size(file))};
        digests += info.File + info.MD5;
        list.TotalSize += info.Size;
        list.FileInfoDict.Add(name, info);
    }
    list.TotalMD5 = Model::MD5Helper::BytesMD5(digests);
    return list;
}

void BuildPack(const fs::path& sources, const fs::path& folder) {
    Cache cache(folder / "Cache");
    const Bundles bundles = ReadSources(sources, cache);
    cache.Tidy();

    const fs::path content = folder / "StreamingAssets";
    for (const auto& [name, files] : bundles) WriteIfChanged(content / name, Engine::PackBundle(files));
    WriteIfChanged(content / AssetBundleHelper::MANIFEST,
                   Engine::PackBundle({{"AssetBundleManifest.xml", WriteManifest(bundles)}}));
    for (const fs::path& file : FilesIn(content)) {
        const std::string name = file.filename();
        if (file.has_extension() && name != VersionHelper::VERSION_FILE && !bundles.contains(name))
            fs::remove(file);
    }

    WriteIfChanged(folder / "Resources.bundle", Engine::PackBundle(ReadResources(sources)));
    if (const fs::path page = sources / "install.html"; fs::exists(page))
        WriteIfChanged(folder / page.filename(), Engine::ReadFile(page));

    Model::VersionConfig list = ListContent(content);
    const fs::path listFile = content / VersionHelper::VERSION_FILE;
    list.Version = "1.0.0";
    if (fs::exists(listFile)) {
        const auto last = Model::JsonHelper::FromJson<Model::VersionConfig>(Engine::ReadFile(listFile));
        list.Version = last.TotalMD5 == list.TotalMD5 ? last.Version : NextVersion(last.Version);
    }
    WriteIfChanged(listFile, Model::JsonHelper::ToJson(list));
    WriteIfChanged(folder / VersionHelper::VERSION_CODE_FILE, list.Version + "\n");
}

}  // namespace Practice
