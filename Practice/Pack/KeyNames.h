#pragma once

#include <map>
#include <string_view>

namespace Practice {

// Returns the keys that the code has constants for, by the constants' names: "CONFIRM" of LanguageKey for a
// row of language_proto. Empty for tables without such constants.
const std::map<std::string_view, int>& KeyNames(std::string_view table);

}  // namespace Practice
