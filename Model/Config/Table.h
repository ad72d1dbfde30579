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
//     row starts     a list of numbers: the byte at which each row starts
//     the rows       the values of all columns, the key first
//
// Opening it reads the header and the keys, and throws TableError where the bytes are no such file. A damaged
// row is found when it is read.
class Table {
public:
    struct Row {
        int number = 0;          // in the file's order
        std::int32_t start = 0;  // the byte at which its values start
        RowType::Object object;  // none before it is decoded
    };

    Table(const std::string& name, std::string content);
    Table(const Table&) = delete;  // string keys and lazy columns point into it
    Table& operator=(const Table&) = delete;

    const std::vector<int>& FieldTypes() const { return fieldTypes; }
    const std::vector<std::string>& FieldNames() const { return fieldNames; }

    // The row with this key, the last one where several have it, or null. A table's keys are all of one kind,
    // and it finds none of the other.
    Row* Find(int id);
    Row* Find(std::string_view id);
    // All that have a key to themselves, in the file's order.
    std::vector<Row*> Rows();

    // The table's bytes, moved to the row's first value.
    ByteArray& JumpTo(const Row& row);

private:
    ByteArray bytes;
    std::vector<int> fieldTypes;
    std::vector<std::string> fieldNames;
    std::unordered_map<std::int32_t, Row> indexes;
    std::unordered_map<std::string_view, Row> stringIndexes;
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
