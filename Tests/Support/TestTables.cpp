#include "Tests/Support/TestTables.h"

#include <fstream>
#include <regex>

#include "Practice/Pack/Tables.h"
#include "Tests/Support/TemporaryFolder.h"

Model::ReadAsset TestTables(const std::map<std::string, std::string>& sources) {
    const TemporaryFolder folder;
    for (const auto& [table, text] : sources) {
        std::ofstream(folder.path / (table + ".tsv")) << std::regex_replace(text, std::regex("  +"), "\t");
    }
    return [assets = Practice::BuildTables(folder.path)](const std::string& name) { return assets.at(name); };
}
