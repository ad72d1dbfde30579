#include "Model/Config/ConfigTables.h"

#include "Model/Core/Log.h"

namespace Model {

ConfigTables::OpenTable& ConfigTables::Open(std::size_t place, RowType type) {
    DataConfig announced = Announced(type.table.Id);
    auto rows = std::make_unique<Category>(std::move(type), std::move(announced), read);
    if (place >= tables.size()) tables.resize(place + 1);
    tables[place].rows = std::move(rows);
    return tables[place];
}

DataConfig ConfigTables::Announced(const std::string& name) {
    if (!dataConfig) dataConfig = std::make_unique<Table>("data_config", read("data_config"));
    const Table::Row* row = dataConfig->Find(name);
    if (!row) throw TableError(name, "data_config has no row for it");

    // Its five values have a fixed order, whatever names its own header gives them.
    DataConfig config;
    ByteArray& bytes = dataConfig->JumpTo(*row);
    DataConfig::columns::ForEach(config, [&](auto& value) { bytes.Read(value); });
    return config;
}

void ConfigTables::ReportMissing(std::string_view table, std::string_view id) {
    const std::string row = std::string(table) + " " + std::string(id);
    if (reportedMissing.insert(row).second) Log::Error("The tables have no row " + row);
}

std::size_t ConfigTables::NextPlace() {
    static std::size_t next = 0;
    return next++;
}

}  // namespace Model
