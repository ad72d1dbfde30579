/*
 * Turns tab-separated files into binary table assets, and records which keys exist and which cells
 * refer to something else. For each table type of the game, a TableSource reads the table's files
 * one after another and encodes their rows, one TableWriter per slice; Finish then adds the assets
 * to the shared Tables. Cells are parsed by the column's type and written in the table's order of
 * columns, not the file's. Mistakes in the files go to a shared list, so that one run can report
 * many, and BuildTables throws them at the end.
 */
#include "Practice/Pack/Tables.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <limits>

#include "Hotfix/Config/AllTables.h"
#include "Model/Config/Table.h"
#include "Practice/Pack/KeyNames.h"
#include "Practice/Pack/References.h"

namespace Practice {
namespace {

using Model::DataConfig;
using Model::TableWriter;

// The number of keys in each sub-table of a sliced table.
constexpr int sliceSize = 1000;

// Splits at each `divider` that isn't escaped by a backslash.
std::vector<std::string_view> Split(std::string_view text, char divider) {
    // The parts are views into the text and keep their backslashes, which Parse resolves later:
    // "a\,b,c" gives "a\,b" and "c". An empty text gives one empty part, so the result is never
    // empty.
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
    // from_chars stops at the first character that doesn't fit, so the second condition is what
    // refuses "12x". It accepts no leading space or plus sign either.
    if (error == std::errc{} && end == text.data() + text.size()) return;
    constexpr bool whole = std::integral<std::decay_t<decltype(value)>>;
    throw ContentError("\"" + std::string(text) + "\" " +
                       (error == std::errc::result_out_of_range ? "is out of range"
                        : whole                                 ? "isn't a whole number"
                                                                : "isn't a number"));
}

void Parse(std::string_view text, std::string& value) {
    for (std::size_t i = 0; i < text.size(); ++i) {
        // A backslash at the very end has nothing to escape and is kept. Before other characters
        // than n, t and s it just disappears, so "\," becomes a comma.
        const bool escaped = text[i] == '\\' && i + 1 < text.size();
        const char next = text[escaped ? ++i : i];
        value += !escaped ? next : next == 'n' ? '\n' : next == 't' ? '\t' : next == 's' ? ' ' : next;
    }
}

// The element is added before it is parsed, so a failure leaves a half-filled list, which
// WriteCell discards. A list of lists such as "1:500, 4:20" is split at the comma, then each part
// at its colon; the inner call trims " 4".
template <class T>
void Parse(std::string_view text, std::vector<T>& list, char divider = ',') {
    for (const std::string_view part : Split(text, divider)) {
        if constexpr (std::same_as<T, std::vector<int>>)
            Parse(part, list.emplace_back(), ':');
        else
            Parse(Trim(part), list.emplace_back());
    }
}

// Calls `visit` with each name in a cell: of a pair [item, count] only with the item.
void EachName(std::same_as<int> auto value, const auto& visit) {
    // 0 means that the cell refers to nothing.
    if (value != 0) visit(std::to_string(value));
}
void EachName(const std::string& value, const auto& visit) {
    if (!value.empty()) visit(value);
}
template <class T>
requires std::same_as<T, int> || std::same_as<T, std::string>
void EachName(const std::vector<T>& list, const auto& visit) {
    for (const T& value : list) EachName(value, visit);
}
void EachName(const std::vector<std::vector<int>>& pairs, const auto& visit) {
    for (const std::vector<int>& pair : pairs) EachName(pair.front(), visit);
}

// Reads the files of a table and writes its assets.
class TableSource {
public:
    TableSource(const DataConfig& table, Tables& all, Mistakes& mistakes)
        : table(table), names(KeyNames(table.Id)), all(all), mistakes(mistakes) {
        for (const std::string& column : table.fieldNames) targets.push_back(TargetOf(table.Id, column));
    }

    void Read(const std::filesystem::path& path);
    void Finish() const;

private:
    // Marks a column that the table doesn't have. Its cells are skipped, so that the rows are still read.
    static constexpr std::size_t Unknown = std::numeric_limits<std::size_t>::max();

    std::string Where() const { return file.string() + ":" + std::to_string(line); }
    void ReadHeader(std::string_view text);
    void ReadRow(std::string_view text);
    void WriteKey(std::string_view cell, Model::ByteArray& row);
    void WriteCell(std::size_t column, std::string_view cell, Model::ByteArray& row);

    const DataConfig& table;
    const std::map<std::string_view, int>& names;
    Tables& all;
    Mistakes& mistakes;
    std::vector<std::string_view> targets;  // what the columns refer to: see TargetOf
    std::filesystem::path file;             // being read
    int line = 0;
    // The cell as written, a view into the line that Read holds. It is valid only until the next
    // line is read, so references copy it.
    std::string_view rowKey;                   // of the current line
    std::vector<std::size_t> columns;          // in the order of the file
    // Kept across the files of a table, so a key that is repeated in another file is found too.
    std::map<std::string, std::string> known;  // where each key is, "FILE:LINE"
    std::map<int, TableWriter> slices;
};

void TableSource::Read(const std::filesystem::path& path) {
    std::ifstream stream(path);
    if (!stream) return mistakes.Note(path.string() + ": the file can't be read");
    file = path;
    line = 0;
    // An empty list means that the header is still to come. Each file has its own, so the order of
    // columns may differ between files of one table.
    columns.clear();
    for (std::string text; std::getline(stream, text);) {
        // Spreadsheets write a byte order mark, and may end lines with \\r\\n.
        if (++line == 1 && text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
        if (text.ends_with('\r')) text.pop_back();
        if (text.empty() || text.starts_with('#')) continue;
        const bool isHeader = columns.empty();
        try {
            isHeader ? ReadHeader(text) : ReadRow(text);
        } catch (const ContentError& error) {
            mistakes.Note(Where() + ": " + error.what());
            if (isHeader) return;  // no row can be read without it
        }
    }
}

void TableSource::ReadHeader(std::string_view text) {
    for (const std::string_view name : Split(text, '\t')) {
        const auto& names = table.fieldNames;
        const std::size_t column = std::find(names.begin(), names.end(), name) - names.begin();
        if (column == names.size()) {
            mistakes.Note(Where() + ": the table has no column \"" + std::string(name) + "\"");
            columns.push_back(Unknown);
            continue;
        }
        if (std::find(columns.begin(), columns.end(), column) != columns.end())
            throw ContentError("column \"" + std::string(name) + "\" appears twice");
        columns.push_back(column);
    }
    if (std::find(columns.begin(), columns.end(), 0) == columns.end())
        throw ContentError("the key column \"" + table.fieldNames[0] + "\" is missing");
}

void TableSource::ReadRow(std::string_view text) {
    const std::vector<std::string_view> inFile = Split(text, '\t');
    std::vector<std::string_view> cells(table.fieldNames.size());
    // Moves the cells from the file's order to the table's. Columns that are missing, or lie
    // beyond the end of a short row, stay empty.
    for (std::size_t i = 0; i < std::min(inFile.size(), columns.size()); ++i) {
        if (columns[i] != Unknown) cells[columns[i]] = inFile[i];
    }

    // The key is first encoded into a buffer of its own: the checks that can refuse the row come
    // before AddRow, so a refused row leaves nothing in the writer. Its key may be in all.keys by
    // then.
    Model::ByteArray key;
    if (cells[0].empty()) throw ContentError("the row has no key");
    WriteKey(cells[0], key);
    if (inFile.size() > columns.size())
        throw ContentError("the row has " + std::to_string(inFile.size()) +
                           " cells, but the first line has " + std::to_string(columns.size()));
    // Compares the encoded bytes, not the text, so a constant's name and its number count as the
    // same int key.
    const auto [other, isNew] =
        known.emplace(key.Bytes(), file.filename().string() + ":" + std::to_string(line));
    if (!isNew) throw ContentError("the key is used already, in " + other->second);

    int slice = 0;
    if (table.slicedTable) {
        const int id = key.Read<std::int32_t>();
        if (id < 1) throw ContentError("the keys of this table must be above 0");
        // Keys 1 to 1000 go to slice 1, and 1001 to slice 2: (1001 - 1) / 1000 + 1 = 2. Key 0
        // would also end up in slice 1, outside its range, hence the check above.
        slice = (id - 1) / sliceSize + 1;
    }
    // The writer of a slice is created with its first row, so there are no slices without rows.
    Model::ByteArray& row = slices.try_emplace(slice, table).first->second.AddRow();
    WriteKey(cells[0], row);
    rowKey = cells[0];
    for (std::size_t column = 1; column < cells.size(); ++column) WriteCell(column, cells[column], row);
}

// Replaces a constant's name by its number, both in the row and in all.keys. A table with
// constants still accepts plain numbers, but other text is refused as an unknown name.
void TableSource::WriteKey(std::string_view cell, Model::ByteArray& row) {
    const auto named = names.find(cell);
    if (named != names.end()) {
        all.keys[table.Id].emplace(std::to_string(named->second), Where());
        return row.Write(named->second);
    }
    if (!names.empty() && cell.find_first_not_of("-0123456789") != cell.npos)
        throw ContentError("there is no constant " + std::string(cell));
    WriteCell(0, cell, row);
}

// WithValueOf passes a value of the column's C++ type, so this body is compiled per type. An empty
// cell leaves that value as it came.
void TableSource::WriteCell(std::size_t column, std::string_view cell, Model::ByteArray& row) {
    Model::WithValueOf(table.fieldTypes[column], [&](auto value) {
        const std::string& name = table.fieldNames[column];
        try {
            if (!cell.empty()) Parse(cell, value);
            // Tried on a scratch array, because a throw in the middle of the real write could
            // leave part of the value in the row.
            Model::ByteArray().Write(value);  // throws if it is too long
        } catch (const std::exception& error) {
            const std::string mistake = name + ": " + error.what();
            // A row is useless without its key, so this goes up to Read, which notes it and
            // continues with the next line.
            if (column == 0) throw ContentError(mistake);
            // Go on with an empty value: later checks then find the row complete.
            mistakes.Note(Where() + ": " + mistake);
            value = {};
        }
        row.Write(value);
        if constexpr (std::same_as<decltype(value), int>) {
            if (column == 0) all.keys[table.Id].emplace(std::to_string(value), Where());
        } else if constexpr (std::same_as<decltype(value), std::string>) {
            if (column == 0) all.keys[table.Id].emplace(value, Where());
        }
        // False for types without an EachName overload, such as floating-point numbers: their
        // cells can't refer to anything.
        if constexpr (requires { EachName(value, [](const std::string&) {}); }) {
            if (targets[column].empty()) return;
            std::string_view target = targets[column];
            // With a trailing underscore, the name is made of the row's key and the cell: for
            // target "part_", row key 7 and value 2, the reference is to "7_2" in "part".
            const bool isPart = target.ends_with('_');
            if (isPart) target.remove_suffix(1);
            EachName(value, [&](const std::string& named) {
                all.references.push_back({Where() + ": " + name,
                                          table.Id + "." + name + " " + std::string(rowKey), target,
                                          (isPart ? std::string(rowKey) + "_" : "") + named});
            });
        }
    });
}

void TableSource::Finish() const {
    auto& assets = all.assets;
    if (!table.slicedTable) {
        assets[table.Id] = slices.empty() ? TableWriter(table).Finish() : slices.begin()->second.Finish();
        return;
    }
    std::vector<Model::SubTable> catalog;
    for (const auto& [number, slice] : slices) {
        const int smallest = (number - 1) * sliceSize + 1;
        // Slice 2 covers 1001 to 2000. In the slice with the largest int, the smallest key is
        // 2147483001 and only 646 more fit, so the range ends there instead of overflowing.
        const int more = std::min(sliceSize - 1, std::numeric_limits<int>::max() - smallest);
        catalog.push_back({number, smallest, smallest + more});
        assets[table.Id + "_" + std::to_string(number)] = slice.Finish();
    }
    assets[table.Id] = Model::WriteCatalog(catalog);
}

}  // namespace

Tables ReadTables(const std::filesystem::path& folder, Mistakes& mistakes) {
    // "item_proto.gear.tsv" belongs to item_proto, and is read after "item_proto.tsv".
    std::map<std::string, std::map<std::string, std::filesystem::path>> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string name = entry.path().stem();
        if (entry.path().extension() == ".tsv") files[name.substr(0, name.find('.'))][name] = entry.path();
    }

    Tables all;
    TableWriter dataConfig(Model::RowTypeOf<DataConfig>().table);
    for (const Model::RowType& type : Hotfix::AllTables()) {
        TableSource source(type.table, all, mistakes);
        // The [] operator adds an empty entry for a table without files, so Finish still writes
        // its asset. Erasing the entry below leaves only the files that no table has claimed.
        for (const auto& [name, path] : files[type.table.Id]) source.Read(path);
        source.Finish();
        files.erase(type.table.Id);

        Model::ByteArray& row = dataConfig.AddRow();
        DataConfig::columns::ForEach(type.table, [&](const auto& value) { row.Write(value); });
    }
    all.assets["data_config"] = dataConfig.Finish();
    for (const auto& [table, its] : files)
        mistakes.Note(its.begin()->second.string() + ": the game has no table of this name");
    return all;
}

std::map<std::string, std::string> BuildTables(const std::filesystem::path& folder) {
    Mistakes mistakes;
    Tables tables = ReadTables(folder, mistakes);
    // Has to come before the assets are handed out, since ReadTables returns normally despite
    // mistakes.
    mistakes.ThrowAny();
    return std::move(tables.assets);
}

}  // namespace Practice
