/*
 * Writes rows into table assets in memory and serves them by name in place of files. Each added
 * table also goes into the list of tables, "data_config". Tests add their tables, pass on Reader,
 * and can then see in `opened` what was read.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Model/Config/Category.h"

// Creates configuration tables from rows in memory.
class MemoryPack {
public:
    template <class Row>
    void Add(const std::vector<Row>& rows) {
        AddAs(Model::RowTypeOf<Row>().table, rows);
    }

    // The same with another table header.
    template <class Row>
    void AddAs(const Model::DataConfig& table, const std::vector<Row>& rows) {
        assets[table.Id] = Write(table, rows);
        announced.push_back(table);
        // Written anew each time, so after the second table it has two rows.
        assets["data_config"] = Write(Model::RowTypeOf<Model::DataConfig>().table, announced);
    }

    template <class Row>
    static std::string Write(const Model::DataConfig& table, const std::vector<Row>& rows) {
        Model::TableWriter writer(table);
        for (const Row& row : rows) {
            Model::ByteArray& bytes = writer.AddRow();
            Row::columns::ForEach(row, [&](const auto& value) { bytes.Write(value); });
        }
        return writer.Finish();
    }

    // The function points to this pack, which must outlive it. An unknown name is noted in
    // `opened` before `at` throws.
    Model::ReadAsset Reader() {
        return [this](const std::string& name) {
            opened.push_back(name);
            return assets.at(name);
        };
    }

    std::map<std::string, std::string> assets;
    std::vector<std::string> opened;  // in the order of opening

private:
    std::vector<Model::DataConfig> announced;
};
