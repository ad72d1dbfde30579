#pragma once

#include "Model/Core/JsonHelper.h"

namespace Model {

// Reads configuration files.
class ConfigHelper {
public:
    // Returns a table from the bundle "config". Throws std::runtime_error if there is none.
    static std::string GetBytes(const std::string& key);

    // Reads a text of the built-in resource "KV" that has a JSON object in each line.
    template <class Record>
    static std::vector<Record> GetRecords(std::string_view text) {
        std::vector<Record> records;
        for (const std::string& line : GetLines(text)) records.push_back(JsonHelper::FromJson<Record>(line));
        return records;
    }

private:
    // Skips empty lines.
    static std::vector<std::string> GetLines(std::string_view text);
};

}  // namespace Model
