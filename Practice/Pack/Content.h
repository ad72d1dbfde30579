#pragma once

#include <filesystem>
#include <stdexcept>

// The readable sources that the practice world is built from.
namespace Practice {

std::filesystem::path ContentFolder();
// What the build has made of them: see BuildPack.
std::filesystem::path PackFolder();

// A mistake in one of them, as "FILE:LINE: what is wrong".
struct ContentError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace Practice
