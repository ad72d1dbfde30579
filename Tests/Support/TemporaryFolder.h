/*
 * Gives a test a uniquely named folder under the system's temporary path.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

// A temporary folder that is deleted with this object.
struct TemporaryFolder {
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "client-test-XXXXXX").string();
        // mkdtemp replaces the X's in place, so it needs a writable string.
        if (!mkdtemp(name.data())) throw std::runtime_error("can't create a temporary folder");
        path = name;
    }
    ~TemporaryFolder() {
        // A destructor mustn't throw, so a failed removal is ignored.
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    std::filesystem::path path;
};
