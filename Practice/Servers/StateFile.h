#pragma once

#include <filesystem>
#include <functional>

#include "Model/Core/JsonHelper.h"

namespace Practice {

// The file in which a server keeps what it knows. Each new text takes the old one's place in one step, so
// that whoever ends in the middle finds the old one again.
//
// It is never an obstacle: what can't be read is set aside, what can't be written is lost with the server,
// and the log says so.
class StateFile {
public:
    // Without a file nothing lasts.
    explicit StateFile(std::filesystem::path file) : file(std::move(file)) {}

    // Not called for a new one. `understand` throws std::exception when it can't, and leaves nothing behind.
    void Read(const std::function<void(const Model::JsonValue&)>& understand);
    bool IsKept() const { return !file.empty(); }
    void Keep(std::string text);

private:
    const std::filesystem::path file;
    std::string kept;
    bool fails = false;
};

}  // namespace Practice
