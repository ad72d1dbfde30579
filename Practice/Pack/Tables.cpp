#include "Practice/Pack/Tables.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <limits>

#include "Hotfix/Config/AllTables.h"
#include "Model/Config/Table.h"
#include "Practice/Pack/KeyNames.h"

namespace Practice {
namespace {

using Model::DataConfig;
using Model::TableWriter;

// How many keys a sub-table of a sliced table may hold.
constexpr int sliceSize = 1000;

// Divides at each `divider` that has no backslash before it.
std::vector<std::string_view> Split(std::string_view text, char divider) {
    std::vector<std::string_view> parts;
    std::size_t start = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\\') {
            ++i;
        } else if (text[i] == divider) {
            parts.push_back(text.substr(start, i - start));
            start = i + 1;
        }
    }
    parts.push_back(text.substr(start));
    return parts;
}

std::string_view Trim(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    return text;
}

void Parse(std::string_view text, Model::Number auto& value) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc{} && end == text.data() + text.size()) return;
    constexpr bool whole = std::integral<std::decay_t<decltype(value)>>;
    throw ContentError("\"" + std::string(text) + "\" is no " + (whole ? "whole number" : "number") +
                       (error == std::errc::result_out_of_range ? " that fits" : ""));
}

void Parse(std::string_view text, std::string& value) {
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool escaped = text[i] == '\\' && i + 1 < text.size();
        const char next = text[escaped ? ++i : i];
        value += !escaped ? next : next == 'n' ? '\n' : next == 't' ? '\t' : next == 's' ? ' ' : next;
    }
}

template <class T>
void Parse(std::string_view text, std::vector<T>& list, char divider = ',') {
    for (const std::string_view part : Split(text, divider)) {
        if constexpr (std::same_as<T, std::vector<int>>)
            Parse(part, list.emplace_back(), ':');
        else
            Parse(Trim(part), list.emplace_back());
    }
}

// All rows of a table, from the first line of its files to its assets.
class TableSource {
public:
    explicit TableSource(const DataConfig& table) : table(table), names(KeyNames(table.Id)) {}

    void Read(const std::filesystem::path& path);
    void AddTo(std::map<std::string, std::string>& assets) const;

private:
    void ReadHeader(std::string_view text);
    void ReadRow(std::string_view text);
    void WriteKey(std::string_view cell, Model::ByteArray& row) const;
    void WriteCell(std::size_t column, std::string_view cell, Model::ByteArray& row) const;

    const DataConfig& table;
    const std::map<std::string_view, int>& names;
    std::string file;  // that is read now
    int line = 0;
    std::vector<std::size_t> columns;          // the table's, as the file has them
    std::map<std::string, std::string> known;  // where each key stands
    std::map<int, TableWriter> slices;
};

void TableSource::Read(const std::filesystem::path& path) {
    std::ifstream stream(path);
    if (!stream) throw ContentError(path.string() + ": can't be read");
    file = path.filename();
    line = 0;
    columns.clear();
    try {
        for (std::string text; std::getline(stream, text);) {
            ++line;
            if (text.ends_with('\r')) text.pop_back();
            if (text.empty() || text.starts_with('#')) continue;
            columns.empty() ? ReadHeader(text) : ReadRow(text);
        }
    } catch (const ContentError& error) {
        throw ContentError(path.string() + ":" + std::to_string(line) + ": " + error.what());
    }
}

void TableSource::ReadHeader(std::string_view text) {
    for (const std::string_view name : Split(text, '\t')) {
        const auto& names = table.fieldNames;
        const std::size_t column = std::find(names.begin(), names.end(), name) - names.begin();
        if (column == names.size()) throw ContentError("there is no column \"" + std::string(name) + "\"");
        if (std::find(columns.begin(), columns.end(), column) != columns.end())
            throw ContentError("column \"" + std::string(name) + "\" stands here twice");
        columns.push_back(column);
    }
    if (std::find(columns.begin(), columns.end(), 0) == columns.end())
        throw ContentError("the key column \"" + table.fieldNames[0] + "\" is missing");
}

void TableSource::ReadRow(std::string_view text) {
    const std::vector<std::string_view> inFile = Split(text, '\t');
    if (inFile.size() > columns.size())
        throw ContentError(std::to_string(inFile.size()) + " cells, but only " +
                           std::to_string(columns.size()) + " columns");
    std::vector<std::string_view> cells(table.fieldNames.size());
    for (std::size_t i = 0; i < inFile.size(); ++i) cells[columns[i]] = inFile[i];

    Model::ByteArray key;
    if (cells[0].empty()) throw ContentError("a row needs a key");
    WriteKey(cells[0], key);
    const auto [other, isNew] = known.emplace(key.Bytes(), file + ":" + std::to_string(line));
    if (!isNew) throw ContentError(other->second + " has this key, too");

    int slice = 0;
    if (table.slicedTable) {
        const int id = key.Read<std::int32_t>();
        if (id < 1) throw ContentError("the keys of a sliced table start at 1");
        slice = (id - 1) / sliceSize + 1;
    }
    Model::ByteArray& row = slices.try_emplace(slice, table).first->second.AddRow();
    WriteKey(cells[0], row);
    for (std::size_t column = 1; column < cells.size(); ++column) WriteCell(column, cells[column], row);
}

void TableSource::WriteKey(std::string_view cell, Model::ByteArray& row) const {
    const auto named = names.find(cell);
    if (named != names.end()) return row.Write(named->second);
    if (!names.empty() && cell.find_first_not_of("-0123456789") != cell.npos)
        throw ContentError("there is no constant " + std::string(cell));
    WriteCell(0, cell, row);
}

void TableSource::WriteCell(std::size_t column, std::string_view cell, Model::ByteArray& row) const {
    Model::WithValueOf(table.fieldTypes[column], [&](auto value) {
        try {
            if (!cell.empty()) Parse(cell, value);
            row.Write(value);
        } catch (const std::exception& error) {
            throw ContentError(table.fieldNames[column] + ": " + error.what());
        }
    });
}

void TableSource::AddTo(std::map<std::string, std::string>& assets) const {
    if (!table.slicedTable) {
        assets[table.Id] = slices.empty() ? TableWriter(table).Finish() : slices.begin()->second.Finish();
        return;
    }
    std::vector<Model::SubTable> catalog;
    for (const auto& [number, slice] : slices) {
        const int smallest = (number - 1) * sliceSize + 1;
        const int more = std::min(sliceSize - 1, std::numeric_limits<int>::max() - smallest);
        catalog.push_back({number, smallest, smallest + more});
        assets[table.Id + "_" + std::to_string(number)] = slice.Finish();
    }
    assets[table.Id] = Model::WriteCatalog(catalog);
}

}  // namespace

std::map<std::string, std::string> BuildTables(const std::filesystem::path& folder) {
    // "item_proto.gear.tsv" belongs to item_proto, and comes after "item_proto.tsv".
    std::map<std::string, std::map<std::string, std::filesystem::path>> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string name = entry.path().stem();
        if (entry.path().extension() == ".tsv") files[name.substr(0, name.find('.'))][name] = entry.path();
    }

    std::map<std::string, std::string> assets;
    TableWriter dataConfig(Model::RowTypeOf<DataConfig>().table);
    for (const Model::RowType& type : Hotfix::AllTables()) {
        TableSource source(type.table);
        for (const auto& [name, path] : files[type.table.Id]) source.Read(path);
        source.AddTo(assets);
        files.erase(type.table.Id);

        Model::ByteArray& row = dataConfig.AddRow();
        DataConfig::columns::ForEach(type.table, [&](const auto& value) { row.Write(value); });
    }
    assets["data_config"] = dataConfig.Finish();
    for (const auto& [table, its] : files)
        throw ContentError(its.begin()->second.string() + ": no row struct in AllRows has this name");
    return assets;
}

}  // namespace Practice
