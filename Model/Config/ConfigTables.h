#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/Category.h"

namespace Model {

// All tables of the content, each opened at its first look-up. Rows live as long as this.
//
// A file that is damaged or doesn't fit its row struct throws TableError, at each look-up anew.
class ConfigTables {
public:
    explicit ConfigTables(ReadAsset read) : read(std::move(read)) {}

    // Null when there is no such row, or when the table's keys are of the other kind.
    template <class Row>
    const Row* Get(int id) {
        return static_cast<const Row*>(Use<Row>().rows->TryGet(id));
    }
    template <class Row>
    const Row* Get(std::string_view id) {
        return static_cast<const Row*>(Use<Row>().rows->TryGet(id));
    }

    // The row, or an empty one when there is none: for ids that a server or another table names. The log then
    // says which is missing, once.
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

    // All rows in the file's order, the same list each time; none of a sliced table.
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
        const std::size_t place = placeOf<Row>;
        return place < tables.size() && tables[place].rows ? tables[place] : Open(place, RowTypeOf<Row>());
    }
    OpenTable& Open(std::size_t place, RowType type);

    // What the pack's meta table says of the table.
    DataConfig Announced(const std::string& name);
    void ReportMissing(std::string_view table, std::string_view id);

    // Each row struct's place in the list, so that a row already read costs one look-up: that of its key.
    static std::size_t NextPlace();
    template <class Row>
    inline static const std::size_t placeOf = NextPlace();

    const ReadAsset read;
    std::unique_ptr<Table> dataConfig;
    std::vector<OpenTable> tables;
    std::set<std::string> reportedMissing;
};

}  // namespace Model
