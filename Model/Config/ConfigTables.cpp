#include "Model/Config/ConfigTables.h"

#include <algorithm>

namespace Model {

std::vector<int> MatchColumns(const Table& file, const DataConfig& announced, const DataConfig& rowStruct) {
    if (file.FieldTypes() != announced.fieldTypes) throw TableError("表结构调整!!!");

    std::vector<int> members;
    for (std::size_t column = 0; column < file.FieldNames().size(); ++column) {
        const auto& names = rowStruct.fieldNames;
        const auto member = std::find(names.begin(), names.end(), file.FieldNames()[column]) - names.begin();
        const bool found = member < std::ssize(names);
        if (found && rowStruct.fieldTypes[member] != file.FieldTypes()[column])
            throw TableError("表结构调整!!!");
        members.push_back(found ? static_cast<int>(member) : noMember);
    }
    return members;
}

DataConfig ConfigTables::Announced(std::string_view name) {
    if (!dataConfig) dataConfig = std::make_unique<Table>(read("data_config"));
    const int row = dataConfig->Find(name);
    if (row == Table::none) throw TableError("data_config has no row for it");

    // Its five values have a fixed order, whatever names its own header gives them.
    DataConfig config;
    ByteArray& bytes = dataConfig->JumpTo(row);
    DataConfig::columns::ForEach(config, [&](auto& value) { bytes.Read(value); });
    return config;
}

void ConfigTables::Fail(std::string_view name, const TableError& error) {
    throw TableError("读表失败: " + std::string(name) + ", 原因: " + error.what());
}

std::size_t ConfigTables::NextPlace() {
    static std::size_t next = 0;
    return next++;
}

}  // namespace Model
