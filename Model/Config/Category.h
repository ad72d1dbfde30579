#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/RowType.h"
#include "Model/Config/Table.h"

namespace Model {

// The content of the text asset with this name. Throws when there is none.
using ReadAsset = std::function<std::string(const std::string& name)>;

// One table of the content, sliced or not. A sub-table is opened when a key in its range is looked up.
// A row is decoded at its first look-up, then kept and shared: it lives as long as its table.
class Category {
public:
    // Throws TableError when the file's columns aren't what the pack announces, or don't fit the row struct.
    Category(RowType type, DataConfig announced, ReadAsset read);

    // Null when there is no such row, or when the table's keys are of the other kind.
    const void* TryGet(int id);
    const void* TryGet(std::string_view id);

    // All rows in the file's order; none of a sliced table.
    std::vector<const void*> GetAll();

private:
    struct File {
        SubTable keys;
        std::unique_ptr<Table> table;
        std::vector<RowType::Member> columns;  // where each column's values go
    };

    void Open(File& file, const std::string& name);
    const void* Decoded(File& file, Table::Row* row);

    const RowType type;
    const DataConfig announced;
    const ReadAsset read;
    std::vector<File> files;
};

}  // namespace Model
