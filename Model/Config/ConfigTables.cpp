/*
 * Opens tables for the templates in the header: Open gets the description from "data_config",
 * builds the Category and stores it under the row struct's index.
 */
#include "Model/Config/ConfigTables.h"

#include "Model/Core/Log.h"

namespace Model {

ConfigTables::OpenTable& ConfigTables::Open(std::size_t index, RowType type) {
    // Must come before `type` is moved from.
    DataConfig description = Describe(type.table.Id);
    auto rows = std::make_unique<Category>(std::move(type), std::move(description), read);
    // Resizing moves the entries, so references to an OpenTable don't outlast it. A Category stays
    // in place on the heap.
    if (index >= tables.size()) tables.resize(index + 1);
    tables[index].rows = std::move(rows);
    return tables[index];
}

DataConfig ConfigTables::Describe(const std::string& name) {
    if (!dataConfig) dataConfig = std::make_unique<Table>("data_config", read("data_config"));
    const Table::Row* row = dataConfig->Find(name);
    if (!row) throw TableError(name, "data_config has no row for it");

    // Its five columns have a fixed order, regardless of their names in the header.
    DataConfig config;
    ByteArray& bytes = dataConfig->JumpTo(*row);
    DataConfig::columns::ForEach(config, [&](auto& value) { bytes.Read(value); });
    return config;
}

void ConfigTables::ReportMissing(std::string_view table, std::string_view id) {
    const std::string row = std::string(table) + " " + std::string(id);
    // `second` is true only for the first insertion, which limits the log to one entry per row.
    if (reportedMissing.insert(row).second) Log::Error("The tables have no row " + row);
}

std::size_t ConfigTables::NextIndex() {
    static std::size_t next = 0;
    return next++;
}

}  // namespace Model
