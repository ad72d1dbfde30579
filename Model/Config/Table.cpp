#include "Model/Config/Table.h"

#include <algorithm>

namespace Model {
namespace {

template <class T>
void ReadHeader(ByteArray& bytes, std::vector<T>& list) {
    const std::size_t start = bytes.Position();
    if (bytes.Read<std::int32_t>() < 0)
        throw TableError(bytes.Name(), "a list of negative length in the header");
    bytes.MoveTo(start);
    bytes.Read(list);
}

// Behind the three empty lists of an empty table.
constexpr std::size_t SUB_TABLE_POSITION = 12;

}  // namespace

Table::Table(const std::string& name, std::string content) : bytes(name, std::move(content)) {
    ReadHeader(bytes, fieldTypes);
    ReadHeader(bytes, fieldNames);
    if (fieldTypes.size() != fieldNames.size()) throw TableError(name, "as many types as names are expected");
    bytes.Read(rows);
    if (rows.empty()) return;
    if (fieldTypes.empty()) throw TableError(name, "rows without columns");

    const auto readKeys = [&](auto& index, auto readKey) {
        index.reserve(rows.size());
        for (int row = 0; row < RowCount(); ++row) index[readKey(JumpTo(row))] = row;
    };
    if (fieldTypes.front() == ConfigFieldType<std::string>)
        readKeys(stringIndexes, [](ByteArray& at) { return at.ReadView(); });
    else
        readKeys(indexes, [](ByteArray& at) { return at.Read<std::int32_t>(); });
}

int Table::Find(int id) const {
    const auto found = indexes.find(id);
    return found == indexes.end() ? none : found->second;
}

int Table::Find(std::string_view id) const {
    const auto found = stringIndexes.find(id);
    return found == stringIndexes.end() ? none : found->second;
}

std::vector<int> Table::Rows() const {
    std::vector<int> found;
    for (const auto& [key, row] : indexes) found.push_back(row);
    for (const auto& [key, row] : stringIndexes) found.push_back(row);
    std::ranges::sort(found);
    return found;
}

ByteArray& Table::JumpTo(int row) {
    bytes.MoveTo(static_cast<std::uint32_t>(rows[row]));
    return bytes;
}

std::vector<SubTable> ReadCatalog(ByteArray bytes) {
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
    starts.push_back(static_cast<std::int32_t>(rows.Bytes().size()));
    return rows;
}

std::string TableWriter::Finish() const {
    const std::size_t firstRow = header.Bytes().size() + sizeof(std::int32_t) * (1 + starts.size());
    std::vector<std::int32_t> fromStart = starts;
    for (std::int32_t& start : fromStart) start += static_cast<std::int32_t>(firstRow);

    ByteArray file = header;
    file.Write(fromStart);
    return file.Bytes() + rows.Bytes();
}

}  // namespace Model
