/*
 * Writes each text to a .tsv file, builds assets from that folder, and returns a function that
 * looks them up by name.
 */
#include "Tests/Support/TestTables.h"

#include <fstream>

#include "Practice/Pack/Tables.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

std::string WithTabs(std::string text) {
    for (std::size_t at = 0; (at = text.find("  ", at)) != text.npos; ++at) {
        // After spaces at the end of the text, find_first_not_of returns npos, which min limits to
        // the size.
        text.replace(at, std::min(text.find_first_not_of(' ', at), text.size()) - at, "\t");
    }
    return text;
}

}  // namespace

Model::ReadAsset TestTables(const std::map<std::string, std::string>& sources) {
    const TemporaryFolder folder;
    for (const auto& [table, text] : sources) {
        std::ofstream(folder.path / (table + ".tsv")) << WithTabs(text);
    }
    // Builds the tables now, while the folder still exists.
    return [assets = Practice::BuildTables(folder.path)](const std::string& name) { return assets.at(name); };
}
