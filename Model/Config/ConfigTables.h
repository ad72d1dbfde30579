#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "Model/Config/Category.h"

namespace Model {

// All tables of the content, each opened at its first look-up. Rows live as long as this.
//
// A damaged file, or one that doesn't fit its row struct, throws TableError with the table's name and the
// reason: at this look-up and at every later one.
class ConfigTables {
public:
    explicit ConfigTables(ReadAsset read) : read(std::move(read)) {}

    // Null when there is no such row, or when the table's keys are of the other kind.
    template <class Row>
    const Row* Get(int id) {
        return Use<Row>([&](Category<Row>& table) { return table.TryGet(id); });
    }
    template <class Row>
    const Row* Get(std::string_view id) {
        return Use<Row>([&](Category<Row>& table) { return table.TryGet(id); });
    }

    // All rows in the file's order, the same list each time; none of a sliced table.
    template <class Row>
    const std::vector<const Row*>& GetAll() {
        return *Use<Row>([&](Category<Row>& table) { return &table.GetAll(); });
    }

private:
    template <class Row, class Work>
    auto Use(Work work) {
        try {
            const std::size_t place = placeOf<Row>;
            if (place >= categories.size()) categories.resize(place + 1);
            if (!categories[place])
                categories[place] = std::make_shared<Category<Row>>(Announced(TableName<Row>()), read);
            return work(*static_cast<Category<Row>*>(categories[place].get()));
        } catch (const TableError& error) {
            Fail(TableName<Row>(), error);
        }
    }

    // What the pack's meta table says of the table.
    DataConfig Announced(std::string_view name);
    [[noreturn]] static void Fail(std::string_view name, const TableError& error);

    // Each row struct's place in the list, so that a row already read costs one look-up: that of its key.
    static std::size_t NextPlace();
    template <class Row>
    inline static const std::size_t placeOf = NextPlace();

    const ReadAsset read;
    std::unique_ptr<Table> dataConfig;
    std::vector<std::shared_ptr<void>> categories;
};

}  // namespace Model
