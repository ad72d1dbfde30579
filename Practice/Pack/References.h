#pragma once

#include "Practice/Pack/Dependencies.h"
#include "Practice/Pack/Tables.h"

namespace Practice {

// Returns the table or the kind of asset that a column refers to, or an empty string if it holds plain
// values.
std::string_view TargetOf(const std::string& table, const std::string& column);

// Adds a mistake for each reference to a missing row or asset, and for each chain of rows that is a cycle.
void CheckReferences(const Tables& tables, const Bundles& bundles, Mistakes& mistakes);

}  // namespace Practice
