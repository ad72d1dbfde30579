/*
 * Reads and writes the binary files of configuration tables. The Table constructor reads the
 * header, then visits each row's start only to index its key; the values stay unread until
 * somebody calls JumpTo. All reads of a table share one position, so a row must be read before the
 * next jump. TableWriter produces the same layout, and the catalog functions handle the list of
 * sub-tables behind an empty table.
 */
#include "Model/Config/Table.h"

#include <algorithm>

namespace Model {
namespace {

template <class T>
void ReadHeader(ByteArray& bytes, std::vector<T>& list) {
    // The length is read once for the check, then the position is restored because the list's own
    // read expects to start at the length.
    const std::size_t start = bytes.Position();
    if (bytes.Read<std::int32_t>() < 0)
        throw TableError(bytes.Name(), "the header has a list of negative length");
    bytes.MoveTo(start);
    bytes.Read(list);
}

// After the three empty lists of an empty table.
constexpr std::size_t SUB_TABLE_POSITION = 12;

}  // namespace

Table::Table(const std::string& name, std::string content) : bytes(name, std::move(content)) {
    ReadHeader(bytes, fieldTypes);
    ReadHeader(bytes, fieldNames);
    if (fieldTypes.size() != fieldNames.size())
        throw TableError(name, "the numbers of column types and names differ");
    const auto starts = bytes.Read<std::vector<std::int32_t>>();
    // A catalog ends here too: its three lists are empty, so it opens as a table without rows.
    if (starts.empty()) return;
    if (fieldTypes.empty()) throw TableError(name, "rows without columns");

    const auto readKeys = [&](auto& index, auto readKey) {
        index.reserve(starts.size());
        for (int number = 0; number < std::ssize(starts); ++number) {
            const std::int32_t start = starts[number];
            bytes.MoveTo(static_cast<std::uint32_t>(start));
            // A repeated key finds the existing entry and overwrites it: if rows 0 and 3 both have
            // key 7, the entry ends with number 3.
            Row& row = index[readKey()];
            row.number = number;
            row.start = start;
        }
    };
    // The first column is the key. String keys are views into the table's own bytes, not copies; a
    // key of another type is read as a 32-bit integer.
    if (fieldTypes.front() == ConfigFieldType<std::string>)
        readKeys(stringIndexes, [&] { return bytes.ReadView(); });
    else
        readKeys(indexes, [&] { return bytes.Read<std::int32_t>(); });
}

Table::Row* Table::Find(int id) {
    const auto found = indexes.find(id);
    return found == indexes.end() ? nullptr : &found->second;
}

Table::Row* Table::Find(std::string_view id) {
    const auto found = stringIndexes.find(id);
    return found == stringIndexes.end() ? nullptr : &found->second;
}

std::vector<Table::Row*> Table::Rows() {
    std::vector<Row*> rows;
    for (auto& [key, row] : indexes) rows.push_back(&row);
    for (auto& [key, row] : stringIndexes) rows.push_back(&row);
    // The constructor fills just one of the two maps, and hash maps have no useful order, so the
    // file's order is restored from the row numbers.
    std::ranges::sort(rows, {}, &Row::number);
    return rows;
}

ByteArray& Table::JumpTo(const Row& row) {
    bytes.MoveTo(static_cast<std::uint32_t>(row.start));
    return bytes;
}

std::vector<SubTable> ReadCatalog(ByteArray bytes) {
    // Three empty lists are three 4-byte counts of zero, hence 12 bytes. The count of sub-tables
    // follows; zero or less gives an empty result.
    bytes.MoveTo(SUB_TABLE_POSITION);
    std::vector<SubTable> subTables;
    for (auto left = bytes.Read<std::int32_t>(); left > 0; --left) {
        SubTable subTable;
        bytes.Read(subTable.number);
        bytes.Read(subTable.smallest);
        bytes.Read(subTable.largest);
        subTables.push_back(subTable);
    }
    return subTables;
}

std::string WriteCatalog(const std::vector<SubTable>& subTables) {
    ByteArray bytes("", std::string(SUB_TABLE_POSITION, '\0'));
    bytes.Write(static_cast<std::int32_t>(subTables.size()));
    for (const SubTable& subTable : subTables) {
        bytes.Write(subTable.number);
        bytes.Write(subTable.smallest);
        bytes.Write(subTable.largest);
    }
    return bytes.Bytes();
}

TableWriter::TableWriter(const DataConfig& table) {
    header.Write(table.fieldTypes);
    header.Write(table.fieldNames);
}

ByteArray& TableWriter::AddRow() {
    // The offset is relative to the first row, because the size of the list of starts isn't known
    // until Finish. Call this before writing the row's first value.
    starts.push_back(static_cast<std::int32_t>(rows.Bytes().size()));
    return rows;
}

std::string TableWriter::Finish() const {
    // The rows follow the header, the count of starts and the starts themselves. With a 40-byte
    // header and two rows at 0 and 15, the first row is at 40 + 4 * 3 = 52, and the starts become
    // 52 and 67.
    const std::size_t firstRow = header.Bytes().size() + sizeof(std::int32_t) * (1 + starts.size());
    std::vector<std::int32_t> fromStart = starts;
    for (std::int32_t& start : fromStart) start += static_cast<std::int32_t>(firstRow);

    ByteArray file = header;
    file.Write(fromStart);
    return file.Bytes() + rows.Bytes();
}

}  // namespace Model
