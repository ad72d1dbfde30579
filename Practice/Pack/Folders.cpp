/*
 * Finds folders whose names look like misspellings of names that are in use. Both checks list the
 * subfolders with FoldersIn, let Intended pick the closest known name, and report to `mistakes`. A
 * name that resembles no known one passes silently, except inside Tables, where any subfolder is
 * remarked on.
 */
#include "Practice/Pack/Folders.h"

#include <algorithm>
#include <numeric>

namespace Practice {
namespace {

namespace fs = std::filesystem;

// Returns how many letters have to be added, removed or replaced to make one word the other. Ignores case.
int EditDistance(std::string_view one, std::string_view other) {
    // Before each round, row[k] is the distance between the letters of `one` handled so far and
    // the first k letters of `other`. At first there are none, so k letters have to be added.
    std::vector<int> row(other.size() + 1);  // of the beginnings of `other`
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < one.size(); ++i) {
        // The value up and to the left in the full table. It has to be saved before the row is
        // overwritten.
        int diagonal = std::exchange(row[0], static_cast<int>(i) + 1);
        for (std::size_t k = 0; k < other.size(); ++k) {
            const bool isSame = std::tolower(one[i]) == std::tolower(other[k]);
            const int replaced = diagonal + (isSame ? 0 : 1);
            diagonal = row[k + 1];
            // The cheapest of replacing or keeping the letter, adding one and removing one.
            row[k + 1] = std::min({replaced, row[k] + 1, diagonal + 1});
        }
    }
    return row.back();
}

// Returns the name that was probably meant, or an empty text. The first letter is usually right.
std::string Intended(const std::string& name, const std::set<std::string>& known) {
    const auto distance = [&](const std::string& other) {
        // 3 is just above the limit below, so a name with another first letter is never suggested.
        return std::tolower(name[0]) == std::tolower(other[0]) ? EditDistance(name, other) : 3;
    };
    const auto nearest = std::ranges::min_element(known, {}, distance);
    // Up to two changes count as a misspelling: "Tabels" is two replacements away from "Tables".
    // If several names are equally near, the first in the alphabet wins. Without known names there
    // is nothing to dereference, so the end is tested first.
    return nearest != known.end() && distance(*nearest) <= 2 ? *nearest : std::string();
}

std::set<std::string> FoldersIn(const fs::path& folder) {
    std::set<std::string> names;
    // The iterator would throw for a missing folder.
    if (!fs::exists(folder)) return names;
    for (const auto& entry : fs::directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        if (entry.is_directory() && !name.starts_with('.')) names.insert(name);
    }
    return names;
}

// Returns true if a template has a picture of this atlas.
bool IsUsed(const std::string& atlas, const Bundles& bundles) {
    return std::ranges::any_of(bundles, [&](const auto& bundle) {
        return std::ranges::any_of(bundle.second, [&](const Engine::BundleFile& file) {
            return file.name.ends_with(".xml") && file.content.find(atlas + "/") != std::string::npos;
        });
    });
}

}  // namespace

const std::set<std::string>& PackedFolders() {
    static const std::set<std::string> names{"Animations", "Effects", "Fonts",    "Lands",     "Look",
                                             "Materials",  "Models",  "Pictures", "Resources", "Scenes",
                                             "Shaders",    "Sounds",  "Tables",   "Windows"};
    return names;
}

void CheckFolders(const fs::path& sources, Mistakes& mistakes) {
    for (const std::string& name : FoldersIn(sources)) {
        // Has to come before Intended, which would return the correct name itself. As that ignores
        // case, "sounds" is still reported.
        if (PackedFolders().contains(name)) continue;
        const std::string intended = Intended(name, PackedFolders());
        if (!intended.empty())
            mistakes.Note((sources / name).string() +
                          ": the packer reads no folder of this name; rename it to " + intended);
    }
    for (const std::string& name : FoldersIn(sources / "Tables"))
        mistakes.Remark((sources / "Tables" / name).string() +
                        ": the packer doesn't read this folder; move its tables into Tables");
}

void CheckAtlases(const fs::path& pictures, const Bundles& bundles, Mistakes& mistakes) {
    if (!fs::exists(pictures)) return;
    std::set<std::string> atlases;
    for (const auto& entry : fs::directory_iterator(pictures)) {
        const std::string name = entry.path().filename();
        // The name of an atlas ends at the first dot of its XML file.
        if (entry.path().extension() == ".xml") atlases.insert(name.substr(0, name.find('.')));
    }
    for (const std::string& name : FoldersIn(pictures)) {
        const std::string intended = Intended(name, atlases);
        // The search through all templates comes last because it is the slowest test.
        if (intended.empty() || intended == name || IsUsed(name, bundles)) continue;
        mistakes.Note((pictures / name).string() +
                      ": nothing uses an atlas of this name; rename the folder to " + intended);
    }
}

}  // namespace Practice
