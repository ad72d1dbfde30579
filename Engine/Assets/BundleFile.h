#pragma once

#include <filesystem>
#include <string>
#include <vector>

// The ".bundle" format: a ZIP archive of plain files, which Templates.md describes.
namespace Engine {

struct BundleFile {
    std::string name;  // may contain folders
    std::string content;
};

// The same files in the same order result in the same bytes. Throws std::runtime_error if the file can't be
// written; an existing one then stays unchanged.
void WriteBundle(const std::filesystem::path& file, const std::vector<BundleFile>& files);
std::string PackBundle(const std::vector<BundleFile>& files);

// Returns the files of a bundle from the bytes of its ZIP archive. Can be called on any thread. Throws
// std::runtime_error if a file is damaged, or if its stated size is impossible.
std::vector<BundleFile> UnpackBundle(const std::string& zip);

}  // namespace Engine
