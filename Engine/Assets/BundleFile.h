#pragma once

#include <filesystem>
#include <string>
#include <vector>

// The ".bundle" file: a ZIP of plain files. What they are and how they are written stands in Templates.md.
namespace Engine {

struct BundleFile {
    std::string name;  // may have folders
    std::string content;
};

// The same files in the same order give the same bytes. Throws std::runtime_error, which names the file, when
// that can't be written; an older one then stays as it was.
void WriteBundle(const std::filesystem::path& file, const std::vector<BundleFile>& files);
std::string PackBundle(const std::vector<BundleFile>& files);

// The files of a bundle from the bytes of its ZIP, on any thread. Throws std::runtime_error when any of them
// is damaged or claims to be larger than it can be.
std::vector<BundleFile> UnpackBundle(const std::string& zip);

}  // namespace Engine
