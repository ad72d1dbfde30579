#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Engine {

// A file of a bundle. Its name tells what it is; Templates.md lists the kinds.
struct BundleFile {
    std::string name;
    std::string content;
};

// Writes a bundle that Bundle::Load reads. The same files give the same bytes. Throws std::runtime_error when
// the file can't be written.
void WriteBundle(const std::filesystem::path& file, const std::vector<BundleFile>& files);

}  // namespace Engine
