#pragma once

#include <filesystem>

#include "Practice/Pack/Dependencies.h"
#include "Practice/Pack/Tables.h"

namespace Practice {

// Finds mistakes that show only when several rows are read together: levels that can't be reached, skills
// whose clip no model has, texts that lack a language. Items that nothing gives, and currencies that nothing
// takes, are only remarked upon: they may be sold later. `sources` has the texts of the start,
// Resources/LanguageProto.txt.
void CheckConsistency(const std::filesystem::path& sources, const Tables& tables, const Bundles& bundles,
                      Mistakes& mistakes);

}  // namespace Practice
