#pragma once

#include <filesystem>
#include <string>

namespace Practice {

// Returns a text that changes with everything that a pack is made from: the packer itself, and the names and
// contents of its sources. Dates don't matter: unpacked archives keep old ones.
std::string DescribeInputs(const std::filesystem::path& sources);

}  // namespace Practice
