#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/RowType.h"
#include "Model/Config/Table.h"

namespace Model {

// Returns the content of the text asset with this name. Throws an exception if there is none.
using ReadAsset = std::function<std::string(const std::string& name)>;

// A configuration table. If it is split into sub-tables, these are opened when a key in their range is looked
// up. Rows are decoded on first use, then cached. They live as long as the table.
class Category {
public:
    // Throws TableError if the file's columns differ from those in "data_config" or don't fit the struct.
    Category(RowType type, DataConfig config, ReadAsset read);

    // Returns null if there is no such row, or if the table's keys have the other type.
    const void* TryGet(int id);
    const void* TryGet(std::string_view id);

    // Returns all rows in the file's order. Empty for sliced tables.
    std::vector<const void*> GetAll();

private:
    struct File {
        SubTable keys;
        std::unique_ptr<Table> table;
        std::vector<RowType::Member> columns;  // where to store the value of each column
    };

    void Open(File& file, const std::string& name);
    const void* Decoded(File& file, Table::Row* row);

    const RowType type;
    const DataConfig config;
    const ReadAsset read;
    std::vector<File> files;
};

}  // namespace Model
