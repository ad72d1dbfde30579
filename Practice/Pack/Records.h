#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "Model/Core/JsonHelper.h"
#include "Practice/Pack/Content.h"

namespace Practice {

// Reads a file that has a JSON record in each line, and calls `check(record, "FILE:LINE: ")` for each. Notes
// invalid records, and the std::runtime_error that `check` throws.
template <class Record>
void ForEachRecord(const std::filesystem::path& file, Mistakes& mistakes, const auto& check) {
    std::ifstream stream(file);
    int line = 0;
    for (std::string text; std::getline(stream, text);) {
        const std::string where = file.string() + ":" + std::to_string(++line) + ": ";
        if (text.find_first_not_of(" \r") == text.npos) continue;
        try {
            check(Model::JsonHelper::FromJson<Record>(text), where);
        } catch (const std::runtime_error& error) {
            mistakes.Note(where + error.what());
        }
    }
}

}  // namespace Practice
