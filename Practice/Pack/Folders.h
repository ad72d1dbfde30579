#pragma once

#include <filesystem>
#include <set>
#include <string>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Dependencies.h"

namespace Practice {

// Returns the names of the folders of the sources that are read.
const std::set<std::string>& PackedFolders();

// Finds folders of the sources that aren't read because their names are misspelt. Other names are accepted:
// such folders may hold drafts.
void CheckFolders(const std::filesystem::path& sources, Mistakes& mistakes);

// Finds folders of pictures that aren't added to an atlas because their names are misspelt. An atlas of that
// name is accepted if a template uses it.
void CheckAtlases(const std::filesystem::path& pictures, const Bundles& bundles, Mistakes& mistakes);

}  // namespace Practice
