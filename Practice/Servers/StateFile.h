#pragma once

#include <filesystem>
#include <functional>

#include "Model/Core/JsonHelper.h"

namespace Practice {

// The file in which a server saves its state. It is replaced atomically: if the process ends in between, the
// old file is left.
//
// Errors are logged, but never stop the server. An unreadable file is renamed. If writing fails, the
// state isn't saved.
class StateFile {
public:
    // An empty path saves nothing.
    explicit StateFile(std::filesystem::path file) : file(std::move(file)) {}

    // Calls `load` if the file exists. If `load` throws a std::exception, it must leave an empty state.
    void Read(const std::function<void(const Model::JsonValue&)>& load);
    bool IsEnabled() const { return !file.empty(); }
    void Save(std::string text);

private:
    const std::filesystem::path file;
    std::string saved;
    bool hasFailed = false;
};

}  // namespace Practice
