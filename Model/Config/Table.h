#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Model/Config/ByteArray.h"
#include "Model/Config/Columns.h"

namespace Model {

// One open file of a configuration table:
//
//     column types   a list of numbers
//     column names   a list of strings
//     row starts     a list of numbers: the byte at which each row starts
//     the rows       the values of all columns, the key first
//
// Opening it reads the header and the keys, and throws TableError where the bytes are no such file. A damaged
// row is found when it is read.
class Table {
public:
    static constexpr int none = -1;

    Table(const std::string& name, std::string content);
    Table(const Table&) = delete;  // string keys and lazy columns point into it
    Table& operator=(const Table&) = delete;

    const std::vector<int>& FieldTypes() const { return fieldTypes; }
    const std::vector<std::string>& FieldNames() const { return fieldNames; }
    int RowCount() const { return static_cast<int>(rows.size()); }

    // The number of the row with this key, or none: the last one where several have it. A table's keys are
    // all of one kind, and it finds none of the other.
    int Find(int id) const;
    int Find(std::string_view id) const;

    // The rows that have a key to themselves, in the file's order.
    std::vector<int> Rows() const;

    // The table's bytes, moved to the row's first value.
    ByteArray& JumpTo(int row);

private:
    ByteArray bytes;
    std::vector<int> fieldTypes;
    std::vector<std::string> fieldNames;
    std::vector<std::int32_t> rows;  // where each starts
    std::unordered_map<std::int32_t, int> indexes;
    std::unordered_map<std::string_view, int> stringIndexes;
};

// A large table is cut into sub-tables: files of their own, named after the table and their number. The file
// with the table's own name is then a catalog of them: an empty table, and a list of these behind it.
struct SubTable {
    std::int32_t number;
    std::int32_t smallest, largest;  // the keys it may hold
};

std::vector<SubTable> ReadCatalog(ByteArray bytes);
std::string WriteCatalog(const std::vector<SubTable>& subTables);

// Writes the file of a table.
class TableWriter {
public:
    explicit TableWriter(const DataConfig& table);

    // Where the next row's values go, in the order of the columns.
    ByteArray& AddRow();
    std::string Finish() const;

private:
    ByteArray header;
    ByteArray rows;
    std::vector<std::int32_t> starts;
};

}  // namespace Model
