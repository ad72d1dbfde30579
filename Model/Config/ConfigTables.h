#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/Category.h"

namespace Model {

// All configuration tables. Each is opened on first use. Rows live as long as this object.
//
// If a file is damaged or doesn't fit its row struct, each lookup in that table throws TableError.
class ConfigTables {
public:
    explicit ConfigTables(ReadAsset read) : read(std::move(read)) {}

    // Returns null if there is no such row, or if the table's keys have the other type.
    template <class Row>
    const Row* Get(int id) {
        return static_cast<const Row*>(Use<Row>().rows->TryGet(id));
    }
    template <class Row>
    const Row* Get(std::string_view id) {
        return static_cast<const Row*>(Use<Row>().rows->TryGet(id));
    }

    // Returns an empty row if there is none, and logs that once. For ids that come from a server or from
    // another table.
    template <class Row, class Key>
    const Row& GetOrEmpty(const Key& id) {
        if (const Row* row = Get<Row>(id)) return *row;
        if constexpr (std::is_integral_v<Key>)
            ReportMissing(TableName<Row>(), std::to_string(id));
        else
            ReportMissing(TableName<Row>(), id);
        static const Row empty{};
        return empty;
    }

    // Returns all rows in the file's order, always in the same list. Empty for sliced tables.
    template <class Row>
    const std::vector<const Row*>& GetAll() {
        using List = std::vector<const Row*>;
        OpenTable& table = Use<Row>();
        if (!table.all) {
            auto all = std::make_shared<List>();
            for (const void* row : table.rows->GetAll()) all->push_back(static_cast<const Row*>(row));
            table.all = std::move(all);
        }
        return *static_cast<const List*>(table.all.get());
    }

private:
    struct OpenTable {
        std::unique_ptr<Category> rows;
        std::shared_ptr<void> all;
    };

    template <class Row>
    OpenTable& Use() {
        const std::size_t index = indexOf<Row>;
        return index < tables.size() && tables[index].rows ? tables[index] : Open(index, RowTypeOf<Row>());
    }
    OpenTable& Open(std::size_t index, RowType type);

    // Reads the table's description in "data_config".
    DataConfig Describe(const std::string& name);
    void ReportMissing(std::string_view table, std::string_view id);

    // The index of each row struct's table in `tables`. Only the key of a row must be looked up at runtime.
    static std::size_t NextIndex();
    template <class Row>
    inline static const std::size_t indexOf = NextIndex();

    const ReadAsset read;
    std::unique_ptr<Table> dataConfig;
    std::vector<OpenTable> tables;
    std::set<std::string> reportedMissing;
};

}  // namespace Model
