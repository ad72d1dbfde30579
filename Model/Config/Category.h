#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/Columns.h"
#include "Model/Config/Table.h"

namespace Model {

// The content of the text asset with this name. Throws when there is none.
using ReadAsset = std::function<std::string(const std::string& name)>;

// For each column of a file, which of the row struct's it fills, or noMember. Throws TableError when the file
// has other columns than the pack announces, or one of another type than the struct's.
inline constexpr int noMember = -1;
std::vector<int> MatchColumns(const Table& file, const DataConfig& announced, const DataConfig& rowStruct);

// The rows of one file. A row is decoded at its first look-up, then kept and shared.
template <class Row>
class FileRows {
public:
    FileRows(std::string content, const DataConfig& announced)
        : table(std::move(content)), rows(table.RowCount()) {
        for (const int member : MatchColumns(table, announced, TableOf<Row>())) {
            if (member != noMember)
                readColumns.push_back(Row::columns::template readers<Row>[member]);
            else
                WithValueOf(table.FieldTypes()[readColumns.size()], [&](const auto& value) {
                    readColumns.push_back(&SkipValue<std::decay_t<decltype(value)>>);
                });
        }
    }

    const Row* TryGet(const auto& id) {
        const int number = table.Find(id);
        return number == Table::none ? nullptr : &At(number);
    }

    std::vector<const Row*> GetAll() {
        std::vector<const Row*> all;
        for (int number = 0; number < table.RowCount(); ++number) {
            const Row& row = At(number);
            if (table.Find(row.Id) == number) all.push_back(&row);  // else a later row has its key
        }
        return all;
    }

private:
    template <class T>
    static void SkipValue(Row&, ByteArray& bytes) {
        bytes.SkipValue<T>();
    }

    const Row& At(int number) {
        std::unique_ptr<const Row>& kept = rows[number];
        if (!kept) {
            auto row = std::make_unique<Row>();
            ByteArray& bytes = table.JumpTo(number);
            for (const auto readColumn : readColumns) readColumn(*row, bytes);
            kept = std::move(row);
        }
        return *kept;
    }

    Table table;
    std::vector<std::unique_ptr<const Row>> rows;
    std::vector<void (*)(Row&, ByteArray&)> readColumns;
};

// One table of the content, sliced or not. A sub-table is opened when a key in its range is looked up.
template <class Row>
class Category {
public:
    Category(const DataConfig& announced, const ReadAsset& read) : config(announced), read(read) {
        if (config.slicedTable != 1) {
            constexpr auto all = std::numeric_limits<std::int32_t>();
            files.push_back({{0, all.min(), all.max()}, Open(config.Id)});
            return;
        }
        for (const SubTable& subTable : ReadCatalog(ByteArray(read(config.Id)))) files.push_back({subTable, nullptr});
    }

    const Row* TryGet(int id) {
        for (File& file : files) {
            if (id < file.keys.smallest || id > file.keys.largest) continue;
            if (!file.rows) file.rows = Open(config.Id + "_" + std::to_string(file.keys.number));
            return file.rows->TryGet(id);
        }
        return nullptr;
    }
    const Row* TryGet(std::string_view id) {
        return config.slicedTable == 1 ? nullptr : files[0].rows->TryGet(id);
    }

    // All rows in the file's order; none of a sliced table.
    const std::vector<const Row*>& GetAll() {
        if (all.empty() && config.slicedTable != 1) all = files[0].rows->GetAll();
        return all;
    }

private:
    struct File {
        SubTable keys;
        std::unique_ptr<FileRows<Row>> rows;
    };

    std::unique_ptr<FileRows<Row>> Open(const std::string& name) {
        return std::make_unique<FileRows<Row>>(read(name), config);
    }

    const DataConfig config;
    const ReadAsset read;
    std::vector<File> files;
    std::vector<const Row*> all;
};

}  // namespace Model
