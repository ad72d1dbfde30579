#pragma once

#include <map>
#include <string>

namespace Practice {

// Loads all templates of these bundles, which are given as bytes by name, as the client does when a window
// first opens. Logs the mistakes, and throws ContentError if there are any.
void CheckTemplates(const std::map<std::string, std::string>& bundles);

}  // namespace Practice
