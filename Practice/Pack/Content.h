#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

// The readable sources of the practice world.
namespace Practice {

std::filesystem::path ContentFolder();
// The folder that BuildPack writes to.
std::filesystem::path PackFolder();

// A mistake in the content, as "FILE:LINE: what is wrong".
struct ContentError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Collects mistakes and remarks, so that one build reports all.
class Mistakes {
public:
    void Note(const std::string& mistake) { text += (text.empty() ? "" : "\n") + mistake; }
    // Calls `work` and adds the ContentError that it throws, if any.
    template <class Work>
    void Try(Work&& work) {
        try {
            work();
        } catch (const ContentError& error) {
            Note(error.what());
        }
    }
    // Adds something that may be intended. It doesn't fail the build.
    void Remark(const std::string& remark) { remarks += remark + '\n'; }
    const std::string& Remarks() const { return remarks; }
    void ThrowAny() const {
        if (!text.empty()) throw ContentError(text);
    }

private:
    std::string text;
    std::string remarks;  // each in a line
};

}  // namespace Practice
