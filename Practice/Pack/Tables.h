#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "Practice/Pack/Content.h"

namespace Practice {

// A value that names a row or an asset.
struct Reference {
    std::string where;        // "FILE:LINE: COLUMN"
    std::string from;         // "TABLE.COLUMN KEY", with the key of its row
    std::string_view target;  // see TargetOf
    std::string name;
};
struct Tables {
    std::map<std::string, std::string> assets;  // by name
    // Of each table's rows, and where they stand: "FILE:LINE".
    std::map<std::string, std::map<std::string, std::string>> keys;
    std::vector<Reference> references;
};

// Builds the text assets of all configuration tables: each table of the game from the folder's .tsv
// files of its name (without one it is empty), and the meta table "data_config". A table may come in several
// files, so that each feature keeps its rows together: "item_proto.gear.tsv" adds to "item_proto.tsv".
//
// Such a file has a line with column names and then a line a row, its cells divided by tabs. Columns may
// stand in any order; what is left out is 0 or empty. Lines that start with # are comments. Where the code
// has constants for a table's keys, the key is written by its constant's name (KeyNames.h).
//
//     whole number, number   5          -0.25
//     text                   as it is; \n starts a new line, \t is a tab, \s a space at
//                            its end, \\ a backslash
//     list                   1, 2, 3    a comma within a text is \,
//     list of lists          1010001:500, 1010004:20
Tables ReadTables(const std::filesystem::path& folder, Mistakes& mistakes);
// Only its assets. Throws ContentError with all mistakes.
std::map<std::string, std::string> BuildTables(const std::filesystem::path& folder);

}  // namespace Practice
