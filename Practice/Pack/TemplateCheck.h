#pragma once

#include <map>
#include <string>

namespace Practice {

// Reads all templates of these bundles (their bytes by name) as the client does when a window first opens.
// What is wrong in them is logged; throws ContentError when there was anything.
void CheckTemplates(const std::map<std::string, std::string>& bundles);

}  // namespace Practice
