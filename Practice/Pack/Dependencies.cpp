/*
 * Works out which other bundles each bundle refers to. Finder first registers the files of all
 * bundles, noting who owns each name and parsing the XML, and only then visits the documents. Both
 * passes are needed, since a document can name something from a bundle that is registered later. A
 * bundle that needs no other one has no entry in the result.
 */
#include "Practice/Pack/Dependencies.h"

#include <filesystem>
#include <pugixml.hpp>

#include "Practice/Pack/Content.h"

namespace Practice {
namespace {

class Finder {
public:
    explicit Finder(const Bundles& bundles) {
        for (const auto& [bundle, files] : bundles) {
            for (const auto& file : files) Register(bundle, file);
        }
        for (const auto& [bundle, document] : documents) Visit(bundle, document->document_element());
    }

    std::map<std::string, std::set<std::string>> dependencies;

private:
    void Register(const std::string& bundle, const Engine::BundleFile& file) {
        const std::filesystem::path path(file.name);
        const std::string name = path.stem();
        if (path.extension() != ".xml") {
            // Only files at the top of a bundle can be named by others. If two bundles have the
            // same name, emplace keeps the first.
            if (!path.has_parent_path()) owners.emplace(name, bundle);
            return;
        }
        auto document = std::make_unique<pugi::xml_document>();
        if (const auto result = document->load_string(file.content.c_str()); !result) {
            throw ContentError(file.name + ": " + result.description() + " at byte " +
                               std::to_string(result.offset));
        }
        const pugi::xml_node root = document->document_element();
        const std::string_view kind = root.name();
        // Each model has controllers of the same names, which only its own code loads.
        if (!path.has_parent_path() && !root.attribute("clips")) owners.emplace(name, bundle);
        // The slash matches what Visit cuts from a sprite: "common/plain" is looked up as
        // "common/".
        if (kind == "atlas") owners.emplace(name + "/", bundle);
        for (const auto& style : root.children("style")) {
            const std::string element = std::string("<") + style.attribute("name").value();
            // Only files with the root "styles" share their styles, and a name may be shared once
            // in the whole pack. The "<" keeps styles apart from files of the same name.
            if (kind == "styles" && !owners.emplace(element, bundle).second)
                throw ContentError(file.name + ": there are two styles " + element + ">");
        }
        documents.emplace_back(bundle, std::move(document));
    }

    void Visit(const std::string& bundle, const pugi::xml_node& node) {
        if (node.type() != pugi::node_element) return;
        Need(bundle, std::string("<") + node.name());
        for (const auto& attribute : node.attributes()) {
            const std::string_view name = attribute.name(), value = attribute.value();
            // These attributes hold names and texts, so a caption that happens to equal a file
            // name creates no dependency.
            if (name == "name" || name == "ref" || name.ends_with("text")) continue;
            // Some attributes are lists.
            for (std::size_t start = 0; start < value.size();) {
                // Cuts the value at commas, bars and spaces: "common/power | map_pve/buff" leads
                // to "common/" and "map_pve/". After the last word, `end` is the size of the
                // value, which ends the loop.
                const std::size_t end = std::min(value.find_first_of(",| ", start), value.size());
                const std::string_view word = value.substr(start, end - start);
                const std::size_t slash = word.find('/');
                Need(bundle, slash == word.npos ? word : word.substr(0, slash + 1));
                start = end + 1;
            }
        }
        for (const auto& child : node.children()) Visit(bundle, child);
    }

    void Need(const std::string& bundle, std::string_view what) {
        const auto owner = owners.find(what);
        // Most values, such as sizes and colours, have no owner and are ignored here, as are names
        // from the bundle itself.
        if (owner != owners.end() && owner->second != bundle) dependencies[bundle].insert(owner->second);
    }

    // The bundle of each atlas ("common/"), style ("<panel") and file ("UIIcon").
    std::map<std::string, std::string, std::less<>> owners;
    std::vector<std::pair<std::string, std::unique_ptr<pugi::xml_document>>> documents;
};

}  // namespace

std::map<std::string, std::set<std::string>> FindDependencies(const Bundles& bundles) {
    // The constructor has done all the work by now. The map is moved out of the temporary Finder
    // before that is destroyed.
    return std::move(Finder(bundles).dependencies);
}

}  // namespace Practice
