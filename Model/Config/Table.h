#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Model/Config/ByteArray.h"
#include "Model/Config/RowType.h"

namespace Model {

// One open file of a configuration table:
//
//     column types   a list of numbers
//     column names   a list of strings
//    row starts     a list of numbers: the offset of each row in the file
//     the rows       the values of all columns, the key first
//
// The constructor reads the header and the keys, and throws TableError if they are damaged. Damaged rows
// throw it when they are read.
class Table {
public:
    struct Row {
        int number = 0;          // in the file's order
        std::int32_t start = 0;  // the offset of its first value
        RowType::Object object;  // null until it is decoded
    };

    Table(const std::string& name, std::string content);
    Table(const Table&) = delete;  // string keys and lazy columns point into it
    Table& operator=(const Table&) = delete;

    const std::vector<int>& FieldTypes() const { return fieldTypes; }
    const std::vector<std::string>& FieldNames() const { return fieldNames; }

    // Returns null if there is no such row, or if the table's keys have the other type. If several rows have
    // this key, returns the last one.
    Row* Find(int id);
    Row* Find(std::string_view id);
    // Returns the rows in the file's order, but only the last one for each key.
    std::vector<Row*> Rows();

    // Returns the table's bytes, positioned at the row's first value.
    ByteArray& JumpTo(const Row& row);

private:
    ByteArray bytes;
    std::vector<int> fieldTypes;
    std::vector<std::string> fieldNames;
    std::unordered_map<std::int32_t, Row> indexes;
    std::unordered_map<std::string_view, Row> stringIndexes;
};

// Large tables are split into sub-tables: files that are named after the table and their number. The file
// with the table's own name is then a catalog: an empty table, followed by a list of these records.
struct SubTable {
    std::int32_t number;
    std::int32_t smallest, largest;  // the range of its keys
};

std::vector<SubTable> ReadCatalog(ByteArray bytes);
std::string WriteCatalog(const std::vector<SubTable>& subTables);

// Writes the file of a table.
class TableWriter {
public:
    explicit TableWriter(const DataConfig& table);

    // Returns the bytes to which the next row's values must be written, in the order of the columns.
    ByteArray& AddRow();
    std::string Finish() const;

private:
    ByteArray header;
    ByteArray rows;
    std::vector<std::int32_t> starts;
};

}  // namespace Model
