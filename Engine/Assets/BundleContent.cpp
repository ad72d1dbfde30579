/*
 * Turns the files of a bundle into assets when they are first asked for, and keeps both. Each
 * entry goes from Untouched through InProgress to Done in Make, which Get and MakeAll call.
 * Creating an asset can ask for others by name, so Make can be entered again for another entry
 * before it returns. Loaded bundles enter themselves in one list without a lock, which serves
 * searches across bundles; so construction, searches and destruction belong on one thread.
 */
#include "Engine/Assets/BundleContent.h"

#include <chrono>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

std::vector<BundleContent*>& Loaded() {
    static std::vector<BundleContent*> bundles;  // in the order of loading
    return bundles;
}

}  // namespace

AssetFile::AssetFile(BundleFile file) : content(std::move(file.content)) {
    const auto folder = file.name.rfind('/');
    // A dot counts only after the last slash: "ui/mail.v2.xml" gives the name "ui/mail.v2" and the
    // suffix ".xml", while "a.b/readme" keeps its whole name and has no suffix. Without a dot the
    // position is the end of the name, which makes the suffix empty.
    const auto dot = std::min(file.name.rfind('.'), file.name.size());
    const bool hasSuffix = folder == file.name.npos || dot > folder;
    name = file.name.substr(0, hasSuffix ? dot : file.name.size());
    kind = hasSuffix ? file.name.substr(dot) : "";
    if (kind != ".xml") return;
    xml = std::make_unique<pugi::xml_document>();
    const auto result = xml->load_buffer(content.data(), content.size());
    // The error is stored instead of thrown, so that one broken file doesn't prevent the others
    // from loading. Make reports it when the asset is wanted.
    if (!result) error = std::string(result.description()) + " at byte " + std::to_string(result.offset);
    kind = xml->document_element().name();
}

BundleContent::BundleContent(std::string name, std::vector<AssetFile> files) : name(std::move(name)) {
    // Create scenes last: the assets that they consist of then exist already, created one by one.
    std::ranges::stable_partition(files, [](const AssetFile& file) { return file.kind != "scene"; });
    // Entries aren't added after this constructor: Part hands out pointers into the vector.
    entries.reserve(files.size());
    for (AssetFile& file : files) entries.push_back({std::move(file)});
    for (Entry& entry : entries) {
        AssetFile& file = entry.file;
        if (file.kind == "atlas") {
            for (const pugi::xml_node sprite : file.xml->document_element()) {
                // Names are compared without suffixes: the sprite "coin" of the atlas "icons"
                // claims the file "icons/coin.png", which then can't be requested as an asset of
                // its own.
                if (AssetFile* picture = Part(file.name + '/' + sprite.attribute("name").value())) {
                    picture->isPart = true;
                }
            }
        }
        if (file.kind == "styles" && file.error.empty()) {
            file.isPart = true;
            for (const pugi::xml_node style : file.xml->document_element().children("style")) {
                // The first style of a name wins. The nodes point into the documents, which stay
                // in place when an AssetFile is moved.
                styles.try_emplace(style.attribute("name").value(), style);
            }
        }
    }
    // Comes last, so that the list never holds a bundle whose constructor threw.
    Loaded().push_back(this);
}

BundleContent::~BundleContent() { std::erase(Loaded(), this); }

bool BundleContent::HoldsScenes() const {
    return std::ranges::any_of(entries, [](const Entry& entry) { return entry.file.kind == "scene"; });
}

std::shared_ptr<BundleContent> BundleContent::FindByScene(std::string_view wanted) {
    for (BundleContent* bundle : Loaded()) {
        for (const Entry& entry : bundle->entries) {
            if (entry.file.kind == "scene" && entry.file.name == wanted) return bundle->shared_from_this();
        }
    }
    return nullptr;
}

float BundleContent::CreatedFraction() const {
    // Damaged files count as well, since they end as Done without an asset.
    const auto made = std::ranges::count(entries, Entry::Done, &Entry::state);
    return entries.empty() ? 1 : static_cast<float>(made) / static_cast<float>(entries.size());
}

// Creates the asset on the first call and returns the same pointer later. A failure also ends as
// Done, so it is logged once and not tried again.
Object* BundleContent::Make(Entry& entry) {
    if (entry.state == Entry::InProgress) return nullptr;  // an asset can't contain itself
    if (entry.state == Entry::Untouched) {
        entry.state = Entry::InProgress;
        try {
            if (!entry.file.error.empty()) throw std::runtime_error(entry.file.error);
            entry.asset = MakeAsset(entry.file, *this);
            // Shaders set their own names.
            if (entry.asset && entry.asset->Name().empty()) entry.asset->SetName(entry.file.name);
        } catch (const std::exception& e) {
            WriteLog(LogLevel::Error, name + "/" + entry.file.name + " is damaged: " + e.what());
        }
        entry.state = Entry::Done;
    }
    return entry.asset.get();
}

// The type is known only when the object exists, so assets of the same name but another type may
// be created on the way. They are kept.
Object* BundleContent::Get(std::string_view wanted, Fits fits) {
    for (Entry& entry : entries) {
        if (entry.file.name != wanted || entry.file.isPart) continue;
        if (Object* asset = Make(entry); asset && fits(*asset)) return asset;
    }
    return nullptr;
}

bool BundleContent::MakeAll(float seconds) {
    const auto begun = std::chrono::steady_clock::now();
    for (Entry& entry : entries) {
        if (entry.state == Entry::Done || entry.file.isPart) continue;
        // Checked before each asset, never during one, so a slow asset can exceed the limit. With
        // 0.01 seconds and assets of 4 ms, checks at 0, 4 and 8 ms pass and the one at 12 ms
        // stops; the next call continues with the fourth.
        if (std::chrono::duration<float>(std::chrono::steady_clock::now() - begun).count() > seconds)
            return false;
        Make(entry);
    }
    return true;
}

std::vector<Object*> BundleContent::All() const {
    std::vector<Object*> all;
    for (const Entry& entry : entries) {
        if (entry.asset) all.push_back(entry.asset.get());
    }
    return all;
}

Object* BundleContent::Find(std::string_view wanted, Fits fits) {
    Object* own = Get(wanted, fits);
    return own ? own : FindLoaded(wanted, fits);
}

Object* BundleContent::FindLoaded(std::string_view wanted, Fits fits) {
    // Iterates over a copy, because Get can create assets and the list might change meanwhile.
    for (BundleContent* bundle : std::vector(Loaded())) {
        if (Object* asset = bundle->Get(wanted, fits)) return asset;
    }
    return nullptr;
}

pugi::xml_node BundleContent::FindStyle(std::string_view wanted) const {
    if (const auto own = styles.find(wanted); own != styles.end()) return own->second;
    for (const BundleContent* bundle : Loaded()) {
        if (const auto found = bundle->styles.find(wanted); found != bundle->styles.end())
            return found->second;
    }
    return {};
}

std::string Where(const pugi::xml_node& node) {
    for (const BundleContent* bundle : Loaded()) {
        for (const auto& [file, state, asset] : bundle->entries) {
            if (!file.xml || file.xml->root() != node.root()) continue;
            const auto end = file.content.begin() + std::max<std::ptrdiff_t>(node.offset_debug(), 0);
            return bundle->name + "/" + file.name + ", line " +
                   std::to_string(1 + std::count(file.content.begin(), end, '\n'));
        }
    }
    return "A template";
}

AssetFile* BundleContent::Part(std::string_view fileName) {
    // Returns a reference, so that names aren't copied for each comparison.
    const auto found = std::ranges::find(
        entries, fileName, [](const Entry& entry) -> auto& { return entry.file.name; });
    return found == entries.end() ? nullptr : &found->file;
}

}  // namespace Engine
