#pragma once

#include "Practice/Pack/Needs.h"
#include "Practice/Pack/Tables.h"

namespace Practice {

// What the values of a column name: another table, or a kind of asset. Empty where they are mere values.
std::string_view TargetOf(const std::string& table, const std::string& column);

// Notes every value that names something that isn't there.
void CheckReferences(const Tables& tables, const Bundles& bundles, Mistakes& mistakes);

}  // namespace Practice
