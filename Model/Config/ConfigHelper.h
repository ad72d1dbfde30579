#pragma once

#include "Model/Core/JsonHelper.h"

namespace Model {

// The files of the configuration.
class ConfigHelper {
public:
    // A table from the bundle "config". Throws where there is none.
    static std::string GetBytes(const std::string& key);

    // The application's own records: a JSON object a line, in a text of its built-in resource "KV".
    template <class Record>
    static std::vector<Record> GetRecords(std::string_view text) {
        std::vector<Record> records;
        for (const std::string& line : GetLines(text)) records.push_back(JsonHelper::FromJson<Record>(line));
        return records;
    }

private:
    // Without empty ones.
    static std::vector<std::string> GetLines(std::string_view text);
};

}  // namespace Model
