#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "Practice/Pack/Content.h"

namespace Practice {

// A cell that refers to a row of a table or to an asset.
struct Reference {
    std::string where;        // "FILE:LINE: COLUMN"
    std::string from;         // "TABLE.COLUMN KEY": the cell, by the key of its row
    std::string_view target;  // see TargetOf
    std::string name;
};
struct Tables {
    std::map<std::string, std::string> assets;  // by name
    // Where each row is, "FILE:LINE", by table and key.
    std::map<std::string, std::map<std::string, std::string>> keys;
    std::vector<Reference> references;
};

// Builds the text assets of all tables, and the meta table "data_config". A table's rows come from the .tsv
// files of its name; without one, it is empty. Each feature can keep its rows in a file of its own:
// "item_proto.gear.tsv" adds to "item_proto.tsv".
//
// The first line of a file has the column names, each other line a row; cells are separated by tabs. Columns
// may be in any order; missing ones are 0 or empty. Lines that start with # are comments. Where the code has
// constants for a table's keys, the key is the constant's name (KeyNames.h).
//
//     whole number, number   5          -0.25
//     text                   as it is; \n is a line break, \t a tab, \s a space at the end,
//                            \\ a backslash
//     list                   1, 2, 3    a comma within a text is \,
//     list of lists          1010001:500, 1010004:20
Tables ReadTables(const std::filesystem::path& folder, Mistakes& mistakes);
// Returns only the assets. Throws ContentError with all mistakes.
std::map<std::string, std::string> BuildTables(const std::filesystem::path& folder);

}  // namespace Practice
