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
    void ThrowAny() const {
        if (!text.empty()) throw ContentError(text);
    }

private:
    std::string text;
};

}  // namespace Practice
