/*
 * Turns a folder of readable sources into bundles and lays them out for development, installation
 * and download. BuildPack drives it: ReadSources collects the files of each bundle in memory and
 * throws if it noted mistakes, then the bundles are packed, checked and written. Nothing of the
 * pack itself is written before the sources are read and the templates checked. The cache, keyed
 * by content, carries finished pieces from one build to the next. In each output folder the files
 * come first, then leftovers are removed, then the list is written, since it describes what lies
 * on the disk.
 */
#include "Practice/Pack/Pack.h"

#include "Engine/Core/Files.h"
#include "Engine/Net/Address.h"
#include "Engine/Render/Font.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/ApplicationFile.h"
#include "Model/Res/AESEncryptHelper.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/VersionConfig.h"
#include "Practice/Pack/Consistency.h"
#include "Practice/Pack/Dependencies.h"
#include "Practice/Pack/Effects.h"
#include "Practice/Pack/Figures/Models.h"
#include "Practice/Pack/Folders.h"
#include "Practice/Pack/Inputs.h"
#include "Practice/Pack/Lands/Lands.h"
#include "Practice/Pack/Pictures.h"
#include "Practice/Pack/Records.h"
#include "Practice/Pack/References.h"
#include "Practice/Pack/Sounds.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Pack/TemplateCheck.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

namespace fs = std::filesystem;
using Engine::BundleFile;
using Model::AssetBundleHelper;
using Model::VersionHelper;

constexpr const char* InstallPage = "install.html";

// Returns all files below a folder, sorted so that equal sources give equal bytes.
std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    // A kind of source that isn't used may have no folder at all. That counts as an empty one.
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    // Compares paths without their last extension first: "a" comes before "a.b", while whole names
    // would put "a.b.xml" before "a.xml", because 'b' is less than 'x'.
    std::ranges::sort(files, {}, [](const fs::path& file) {
        return std::pair(fs::path(file).replace_extension(), file.extension());  // "a.xml" before "a.b.xml"
    });
    return files;
}

// Returns "common" for "common.xml" and "common.battle.xml".
std::string BundleOf(const fs::path& file) {
    const std::string name = file.filename();
    // Without a dot, find returns npos, and the whole name is the bundle.
    return name.substr(0, name.find('.'));
}

// Reads a file that comes from another tool. Its extension may be wrong, so check the first bytes.
std::string ReadExported(const fs::path& file, std::string_view firstBytes) {
    std::string content = Engine::ReadFile(file);
    if (!content.starts_with(firstBytes))
        throw ContentError(file.string() + ": this isn't a valid " + file.extension().string() + " file");
    return content;
}

BundleFile ReadSound(const fs::path& file, Cache& cache) {
    const std::string name = file.stem(), kind = file.extension();
    if (kind == ".ogg") return {name + kind, ReadExported(file, "OggS")};
    if (kind == ".wav") return {name + kind, ReadExported(file, "RIFF")};
    if (kind != ".notes") throw ContentError(file.string() + ": sounds must be .ogg, .wav or .notes files");
    // The key holds the text of the notes, not their path: a renamed file isn't played again, a
    // changed one is.
    return {name + ".ogg", cache.Get("2" + Engine::ReadFile(file), [&] { return PlayNotes(file); })};
}

BundleFile ReadFont(const fs::path& file) {
    const std::string kind = file.extension();
    if (kind != ".ttf" && kind != ".otf" && kind != ".ttc")
        throw ContentError(file.string() + ": fonts must be .ttf, .otf or .ttc files");
    std::string content = Engine::ReadFile(file);
    // The font is parsed only to find out whether it can be. The bundle gets the bytes as they
    // were read.
    if (!Engine::Font::FromFile(file.stem(), content))
        throw ContentError(file.string() + ": this isn't a valid font");
    return {file.filename(), std::move(content)};
}

// Returns the tables and the object "Config", which refers to all of them.
std::vector<BundleFile> PackTables(const fs::path& sources, const Tables& tables) {
    // The references are added to the document in memory, so the source file never lists the
    // tables itself.
    pugi::xml_document config = ReadXml(sources / "Config.xml");
    std::vector<BundleFile> files;
    for (const auto& [name, content] : tables.assets) {
        config.document_element().append_child("asset").append_attribute("ref").set_value(name.c_str());
        files.push_back({name, content});
    }
    files.push_back({"Config.xml", ToText(config)});
    return files;
}

// Checks the files that are installed with the application.
void CheckApplication(const fs::path& sources, const Bundles& bundles, bool isPublished, Mistakes& mistakes) {
    const std::string file = sources / Model::ApplicationFile::Name;
    // If the file can't be read, that is one mistake, and the tests of its values are skipped. The
    // store addresses below are checked all the same.
    try {
        const auto application = Model::ApplicationFile::Read(sources);
        for (const auto& [name, value] : {std::pair{"name", application.name},
                                          {"identifier", application.identifier},
                                          {"contentServer", application.contentServer},
                                          {"accountServer", application.accountServer}}) {
            // A missing value is a mistake in every build, an insecure server address only in a
            // published one, so that development can use such a server.
            if (value.empty()) {
                mistakes.Note(file + ": \"" + name + "\" is missing");
            } else if (isPublished && std::string_view(name).ends_with("Server") &&
                       Engine::IsInsecure(value)) {
                mistakes.Note(file + ": " + name + ": players' clients accept only https:// addresses, not " +
                              value);
            }
        }
        for (const std::string& window : application.firstWindows) {
            // Bundles are stored under the names that StringToAB returns, so a window's name must
            // be converted in the same way before the lookup.
            if (!bundles.contains(AssetBundleHelper::StringToAB(window)))
                mistakes.Note(file + ": there is no window " + window);
        }
    } catch (const std::runtime_error& error) {
        mistakes.Note(error.what());
    }
    ForEachRecord<Model::GlobalProto>(
        sources / "Resources" / "GlobalProto.txt", mistakes,
        [&](const Model::GlobalProto& build, const std::string& where) {
            const std::string& store = build.storeUrl;
            // Rows of other build types pass, and so do addresses with another scheme than
            // "http:".
            if (isPublished && build.buildType == "Release" && store.starts_with("http:") &&
                Engine::IsInsecure(store))
                mistakes.Note(where + "storeUrl: players' clients open only https:// addresses, not " +
                              store);
        });
}

// Reads all sources before anything is written, so that all mistakes are reported together.
Bundles ReadSources(const fs::path& sources, bool isPublished, Cache& cache, Mistakes& mistakes) {
    Bundles bundles;
    // Stop if a file can't be read at all: everything that refers to it would be reported, too.
    for (const fs::path& file : FilesIn(sources)) {
        if (file.extension() == ".xml") mistakes.Try([&] { ReadXml(file); });
    }
    CheckFolders(sources, mistakes);
    // The first of two stops. From here on, each XML file has been parsed once without an error,
    // so later steps can concentrate on the meaning of the content.
    mistakes.ThrowAny();
    const auto add = [&](const std::string& bundle, std::vector<BundleFile> files) {
        // The bundle is created here even if there are no files to add. The sounds below rely on
        // that.
        auto& all = bundles[AssetBundleHelper::StringToAB(bundle)];
        std::ranges::move(files, std::back_inserter(all));
    };
    const auto each = [&](const char* kind, const auto& read) {
        // Each file has its own Try, so that a broken one doesn't hide mistakes in those after it.
        for (const fs::path& file : FilesIn(sources / kind)) mistakes.Try([&] { read(file); });
    };
    const Tables tables = ReadTables(sources / "Tables", mistakes);
    add("config", PackTables(sources, tables));
    for (const char* kind : {"Windows", "Scenes"}) {
        each(kind, [&](const fs::path& file) {
            // Only the bundle's name is shortened. "common.battle.xml" goes to the bundle "common"
            // but keeps its full name there, so it doesn't collide with "common.xml".
            add(BundleOf(file), {{file.filename(), Engine::ReadFile(file)}});
        });
    }
    // Effects, models, lands and pictures all use these stencils and colours, so they must be read
    // before any of them.
    const Look look(sources / "Look");
    each("Effects", [&](const fs::path& file) {
        for (BundleFile& effect : BuildEffects(file, look, mistakes))
            add(fs::path(effect.name).stem(), {std::move(effect)});
    });
    for (auto& [name, files] : BuildModels(FilesIn(sources / "Models"), look, cache, mistakes))
        add(name, std::move(files));
    mistakes.Try([&] {
        for (auto& [name, files] : BuildLands(FilesIn(sources / "Lands"), look, cache, mistakes))
            add(name, std::move(files));
    });
    // The files of a picture bundle must be known together before it is drawn, because finished
    // pictures replace drawn ones and names must be unique across its files.
    std::map<std::string, std::vector<fs::path>> pictures;
    for (const fs::path& file : FilesIn(sources / "Pictures")) {
        const fs::path name = file.lexically_relative(sources / "Pictures");
        // A file in a subfolder belongs to the bundle of the topmost folder, any other to the one
        // of its name: "shop/coin.png" and "shop.sale.xml" both go to "shop".
        pictures[name.has_parent_path() ? name.begin()->string() : BundleOf(file)].push_back(file);
    }
    for (const auto& [name, files] : pictures) add(name, look.Draw(name, files, cache, mistakes));
    each("Sounds", [&](const fs::path& file) {
        add(file.stem(), {});  // even if it is broken: references to it aren't missing
        add(file.stem(), {ReadSound(file, cache)});
    });
    each("Fonts", [&](const fs::path& file) { add(file.stem(), {ReadFont(file)}); });
    for (const auto& [kind, bundle] :
         {std::pair{"Shaders", "Shader"}, {"Animations", "uianimations"}, {"Materials", "uimaterials"}}) {
        for (const fs::path& file : FilesIn(sources / kind)) {
            add(bundle, {{file.filename(), Engine::ReadFile(file)}});
        }
    }
    // These checks look things up across bundles, so they must run after the last call of add.
    // Earlier, they would report things as missing that just weren't read yet.
    CheckReferences(tables, bundles, mistakes);
    CheckConsistency(sources, tables, bundles, mistakes);
    CheckAtlases(sources / "Pictures", bundles, mistakes);
    CheckApplication(sources, bundles, isPublished, mistakes);
    // The second stop, with everything noted since the first. BuildPack gets bundles only if there
    // were no mistakes.
    mistakes.ThrowAny();
    return bundles;
}

// Returns the files of Resources.bundle. Level data is encrypted with the key of the tables.
std::vector<BundleFile> ReadResources(const fs::path& sources) {
    // The key comes from the same Config.xml that PackTables puts into the bundle "config". If the
    // two differed, the key in the bundle wouldn't fit the encrypted files.
    const pugi::xml_document config = ReadXml(sources / "Config.xml");
    const pugi::xml_node key = config.document_element().child("AESEncryptPassword");
    const Model::AESEncryptHelper cipher(key.attribute("CryptKey").value(), key.attribute("CryptIV").value());
    std::vector<BundleFile> files;
    for (const fs::path& file : FilesIn(sources / "Resources")) {
        BundleFile& resource = files.emplace_back();
        // The name is the path below Resources, so the test for "File/" selects one subfolder. All
        // other resources stay readable.
        resource.name = file.lexically_relative(sources / "Resources");
        resource.content = Engine::ReadFile(file);
        if (resource.name.starts_with("File/")) resource.content = cipher.Encrypt(resource.content);
    }
    return files;
}

// Compressing takes longer than everything else if nothing else has changed.
std::string Packed(const std::vector<BundleFile>& files, Cache& cache) {
    std::string recipe = "bundle 1";
    // The size keeps different lists of files apart. Without it, a file "a" with the content
    // "x\nb\ny" would give the same recipe as a file "a" with "x" followed by a file "b" with "y".
    for (const BundleFile& file : files)
        recipe += '\n' + file.name + '\n' + std::to_string(file.content.size()) + '\n' + file.content;
    return cache.Get(recipe, [&] { return Engine::PackBundle(files); });
}

using Dependencies = std::map<std::string, std::set<std::string>>;

std::string WriteManifest(const Dependencies& all) {
    pugi::xml_document manifest;
    pugi::xml_node root = manifest.append_child("manifest");
    // Both the map and the sets are sorted, so equal dependencies give an equal manifest, and
    // WriteIfChanged can leave it alone.
    for (const auto& [bundle, dependencies] : all) {
        pugi::xml_node entry = root.append_child("bundle");
        entry.append_attribute("name").set_value(bundle.c_str());
        for (const std::string& need : dependencies) {
            entry.append_child("needs").append_attribute("name").set_value(need.c_str());
        }
    }
    return ToText(manifest);
}

bool Contains(const fs::path& file, const std::string& content) {
    return fs::exists(file) && Engine::ReadFile(file) == content;
}

void WriteIfChanged(const fs::path& file, const std::string& content) {
    // An equal file isn't touched, so its time on the disk still tells when its content last
    // changed.
    if (!Contains(file, content)) Engine::ReplaceFile(file, content);
}

void RemoveOthers(const fs::path& folder, const std::set<std::string>& wanted) {
    // Subfolders are searched, too, but only the file name is compared. Folders stay, even if they
    // become empty.
    for (const fs::path& file : FilesIn(folder)) {
        if (!wanted.contains(file.filename())) fs::remove(file);
    }
}

// Returns the content of "Version.txt".
std::string ListFor(const fs::path& folder, const std::string& version) {
    // The list is computed from the files on the disk at this moment. Thus it must be made after
    // they are written and leftovers are removed.
    Model::VersionConfig list = ListContent(folder);
    list.Version = version;
    return Model::JsonHelper::ToJson(list);
}

void WriteList(const fs::path& folder, const std::string& version) {
    WriteIfChanged(folder / VersionHelper::VERSION_FILE, ListFor(folder, version));
}

// Returns false if a file of the pack was changed or removed after it was built.
bool IsIntact(const fs::path& sources, const fs::path& folder, const std::string& version) {
    const fs::path page = sources / InstallPage;
    // The list is made again and compared as text with the stored one. A changed byte changes an
    // MD5 and a removed or additional file changes the entries, so each of these makes the pack
    // count as damaged. A folder that is missing has no stored list, which gives false as well.
    return Contains(folder / VersionHelper::VERSION_CODE_FILE, version + "\n") &&
           (!fs::exists(page) || Contains(folder / InstallPage, Engine::ReadFile(page))) &&
           std::ranges::all_of(std::array{"StreamingAssets", "Application"}, [&](const char* part) {
               return Contains(folder / part / VersionHelper::VERSION_FILE, ListFor(folder / part, version));
           });
}

// Returns the bundles that the client needs before its first download, with all dependencies.
std::set<std::string> FirstBundles(const fs::path& sources, const Dependencies& dependencies) {
    std::set<std::string> first;
    std::vector<std::string> open;
    for (const std::string& window : Model::ApplicationFile::Read(sources).firstWindows)
        open.push_back(AssetBundleHelper::StringToAB(window));
    while (!open.empty()) {
        const std::string bundle = std::move(open.back());
        open.pop_back();
        // A bundle that was seen before isn't followed again. This ends the loop even if two
        // bundles need each other, and saves work if many need the same one.
        if (!first.insert(bundle).second) continue;
        if (const auto its = dependencies.find(bundle); its != dependencies.end())
            std::ranges::copy(its->second, std::back_inserter(open));
    }
    // No bundle depends on the manifest, so the search can't find it, but the client needs it to
    // know the dependencies.
    first.emplace(AssetBundleHelper::MANIFEST);
    return first;
}

// Throws if installed clients would never download this version: they ask for the highest one that they know.
void CheckVersion(const fs::path& published, const std::string& version) {
    const auto number = VersionHelper::GetVersionIntFromStr(version);
    const fs::path code = published / VersionHelper::VERSION_CODE_FILE;
    // Before the first release there is no file, and any version above 0.0.0 is accepted.
    std::string last = fs::exists(code) ? Engine::ReadFile(code) : "0.0.0";
    // BuildPack writes the version with a line break. If the file has nothing else, npos + 1 is 0
    // and all of it is erased.
    last.erase(last.find_last_not_of('\n') + 1);
    if (number <= VersionHelper::GetVersionIntFromStr(last))
        throw ContentError("version " + version + " must be higher than " + last +
                           ", which players have, even if it brings older content back");
}

}  // namespace

Model::VersionConfig ListContent(const fs::path& folder) {
    Model::VersionConfig list;
    // FilesIn sorts, and the partition below keeps that order within both groups. The total digest
    // depends on the order, so an unstable one would make equal folders look different.
    std::vector<fs::path> files = FilesIn(folder);
    // The manifest comes last: clients may read it only when all files that it lists are there.
    std::ranges::stable_partition(files, [](const fs::path& file) { return file.has_extension(); });
    std::string digests;
    for (const fs::path& file : files) {
        const std::string name = file.lexically_relative(folder);
        // The list can't contain its own digest. Skipping it also means that the result is the
        // same before and after it is written, which IsIntact needs.
        if (name == VersionHelper::VERSION_FILE) continue;
        const Model::FileVersionInfo info{name, Model::MD5Helper::FileMD5(file),
                                          static_cast<std::int64_t>(fs::file_size(file))};
        // The name is part of the digest, so that renaming a file changes the total even though
        // its content is the same.
        digests += info.File + info.MD5;
        list.TotalSize += info.Size;
        list.FileInfoDict.Add(name, info);
    }
    list.TotalMD5 = Model::MD5Helper::BytesMD5(digests);
    return list;
}

std::string BuildPack(const fs::path& sources, const fs::path& folder, const std::string& version) {
    const bool isPublished = version != VersionHelper::DEBUG_VERSION;
    const fs::path published = folder / "Server" / "Release" / "Android";
    // Comes before all work, so that a refused version leaves the folder as it was.
    if (isPublished) CheckVersion(published, version);

    Cache cache(folder / "Cache");
    // Taken before the sources are read, and compared with a second description at the end of the
    // build.
    const std::string inputs = DescribeInputs(sources);
    if (!isPublished) {
        // The remarks of a build are stored when its pack is complete.
        const auto remarks = cache.Find(inputs);
        // The pack must be intact, too: the sources may be unchanged while someone has edited or
        // deleted a bundle.
        if (remarks && IsIntact(sources, folder, version)) return *remarks;
    }
    Mistakes mistakes;
    const Bundles bundles = ReadSources(sources, isPublished, cache, mistakes);
    const Dependencies dependencies = FindDependencies(bundles);
    std::map<std::string, std::string> packed;
    // Names and digests of all bundles form the key, so the templates are checked again as soon as
    // one bundle changes. A check that throws returns no "fine" to remember.
    std::string all = "rehearsal 1";
    for (const auto& [name, files] : bundles) {
        packed[name] = Packed(files, cache);
        all += name + Model::MD5Helper::BytesMD5(packed[name]);
    }
    cache.Get(all, [&] {
        CheckTemplates(packed);
        return "fine";
    });
    // Has to follow the steps above: entries that they hadn't asked for yet would count as unused.
    cache.RemoveUnused();

    const fs::path content = folder / "StreamingAssets";
    // Everything that may stay in StreamingAssets. When publishing, the same set tells what to
    // copy to the server.
    std::set<std::string> names{std::string(AssetBundleHelper::MANIFEST),
                                std::string(VersionHelper::VERSION_FILE)};
    for (const auto& [name, bytes] : packed) {
        WriteIfChanged(content / name, bytes);
        names.insert(name);
    }
    WriteIfChanged(content / AssetBundleHelper::MANIFEST,
                   Engine::PackBundle({{"AssetBundleManifest.xml", WriteManifest(dependencies)}}));
    RemoveOthers(content, names);
    WriteList(content, version);
    WriteIfChanged(folder / VersionHelper::VERSION_CODE_FILE, version + "\n");
    const fs::path page = sources / InstallPage;
    if (fs::exists(page)) {
        WriteIfChanged(folder / InstallPage, Engine::ReadFile(page));
    } else {
        // A page that was deleted from the sources must not stay in the pack.
        fs::remove(folder / InstallPage);
    }

    const fs::path application = folder / "Application";
    std::set<std::string> first = FirstBundles(sources, dependencies);
    // Copied from StreamingAssets instead of packed again, so the installed bundles have the same
    // digests as those for download.
    for (const std::string& name : first)
        WriteIfChanged(application / name, Engine::ReadFile(content / name));
    WriteIfChanged(application / "Resources.bundle", Engine::PackBundle(ReadResources(sources)));
    WriteIfChanged(application / Model::ApplicationFile::Name,
                   Engine::ReadFile(sources / Model::ApplicationFile::Name));
    // Added only after the loop above, which would look for these names in StreamingAssets.
    // Without them, RemoveOthers would delete the files.
    first.insert({"Resources.bundle", std::string(Model::ApplicationFile::Name),
                  std::string(VersionHelper::VERSION_FILE)});
    const std::string icon(Model::ApplicationFile::Icon);
    if (fs::exists(sources / icon)) {
        WriteIfChanged(application / icon, Engine::ReadFile(sources / icon));
        // Only an icon that exists is wanted, so RemoveOthers deletes the copy of one that was
        // removed from the sources.
        first.insert(icon);
    }
    RemoveOthers(application, first);
    WriteList(application, version);

    if (!isPublished) {
        // If a source was saved during the build, nobody knows which of its contents was packed.
        if (DescribeInputs(sources) == inputs) cache.Get(inputs, [&] { return mistakes.Remarks(); });
        return mistakes.Remarks();
    }
    // Each version has its own folder, so clients that are still downloading an older one aren't
    // disturbed. The page lies above them, as it is shared by all versions.
    for (const std::string& name : names)
        WriteIfChanged(published / version / "StreamingAssets" / name, Engine::ReadFile(content / name));
    if (fs::exists(page)) WriteIfChanged(published.parent_path() / InstallPage, Engine::ReadFile(page));
    // Last: clients may read it only when all files of the version are there.
    WriteIfChanged(published / VersionHelper::VERSION_CODE_FILE, version + "\n");
    return mistakes.Remarks();
}

}  // namespace Practice
