#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

// The readable sources that the practice world is built from.
namespace Practice {

std::filesystem::path ContentFolder();
// What the build has made of them: see BuildPack.
std::filesystem::path PackFolder();

// A mistake in one of them, as "FILE:LINE: what is wrong".
struct ContentError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Several of them, so that one build names all.
class Mistakes {
public:
    void Note(const std::string& mistake) { text += (text.empty() ? "" : "\n") + mistake; }
    // Does it, and notes what goes wrong.
    template <class Work>
    void Try(Work&& work) {
        try {
            work();
        } catch (const ContentError& error) {
            Note(error.what());
        }
    }
    // Adds something that may be intended. It doesn't end the build.
    void Remark(const std::string& remark) { remarks.push_back(remark); }
    const std::vector<std::string>& Remarks() const { return remarks; }
    void ThrowAny() const {
        if (!text.empty()) throw ContentError(text);
    }

private:
    std::string text;
    std::vector<std::string> remarks;
};

}  // namespace Practice
