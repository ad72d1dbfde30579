/*
 * Turns the bytes of a table into row structs whose type is known only at runtime. The constructor
 * fills `files` with one entry per catalog range if the table is sliced, else with a single opened
 * one. Open matches the file's columns to the struct's members by name and builds a list of
 * readers and skippers. The lookups find a row and pass it to Decoded, which runs that list and
 * keeps the object in the row.
 */
#include "Model/Config/Category.h"

#include <algorithm>
#include <limits>

namespace Model {
namespace {

using Read = void (*)(void* member, ByteArray& bytes);

// Returns null if the type is unknown.
Read SkipperOf(int fieldType) {
    Read skip = nullptr;
    // Only the type of the visited value matters. The inner lambda captures nothing, so it
    // converts to a plain function pointer.
    WithValueOf(fieldType,
                [&skip]<class T>(const T&) { skip = [](void*, ByteArray& bytes) { bytes.SkipValue<T>(); }; });
    return skip;
}

}  // namespace

Category::Category(RowType rowType, DataConfig dataConfig, ReadAsset readAsset)
    : type(std::move(rowType)), config(std::move(dataConfig)), read(std::move(readAsset)) {
    if (config.slicedTable == 1) {
        for (const SubTable& keys : ReadCatalog({config.Id, read(config.Id)}))
            files.emplace_back().keys = keys;
    } else {
        constexpr auto key = std::numeric_limits<std::int32_t>();
        // The full int range lets TryGet(int) treat an unsliced table like a sub-table that
        // matches every id.
        files.emplace_back().keys = {0, key.min(), key.max()};
        Open(files.front(), config.Id);
    }
}

void Category::Open(File& file, const std::string& name) {
    auto table = std::make_unique<Table>(name, read(name));
    // For sliced tables, "data_config" may list the columns of the catalog, which has none.
    if (config.slicedTable != 1 && table->FieldTypes() != config.fieldTypes)
        throw TableError(name, "表结构调整!!!");

    // A newer pack may have other columns. Skip those that the struct lacks.
    std::vector<RowType::Member> columns;
    std::string unknown;  // a column whose size isn't known: the values behind it can't be found
    for (std::size_t column = 0; column < table->FieldTypes().size(); ++column) {
        const int fieldType = table->FieldTypes()[column];
        const std::string& fieldName = table->FieldNames()[column];
        const auto& names = type.table.fieldNames;
        const std::size_t member = std::ranges::find(names, fieldName) - names.begin();
        if (member != names.size()) {
            if (type.table.fieldTypes[member] != fieldType) throw TableError(name, "表结构调整!!!");
            // An unknown column does no harm at the end of a row, but a known one behind it can't
            // be located.
            if (!unknown.empty()) throw TableError(name, fieldName + " follows " + unknown);
            columns.push_back(type.members[member]);
        } else if (unknown.empty()) {
            if (const auto skip = SkipperOf(fieldType))
                columns.push_back({0, skip});
            else
                unknown = fieldName + ", which has the unknown type " + std::to_string(fieldType);
        }
    }
    // Set only after all checks, so a sub-table that failed to open keeps a null table and is
    // tried again at the next lookup.
    file.columns = std::move(columns);
    file.table = std::move(table);
}

const void* Category::TryGet(int id) {
    for (File& file : files) {
        if (id < file.keys.smallest || id > file.keys.largest) continue;
        if (!file.table) Open(file, config.Id + "_" + std::to_string(file.keys.number));
        return Decoded(file, file.table->Find(id));
    }
    return nullptr;
}

const void* Category::TryGet(std::string_view id) {
    if (config.slicedTable == 1) return nullptr;
    return Decoded(files.front(), files.front().table->Find(id));
}

std::vector<const void*> Category::GetAll() {
    std::vector<const void*> all;
    if (config.slicedTable == 1) return all;
    for (Table::Row* row : files.front().table->Rows()) all.push_back(Decoded(files.front(), row));
    return all;
}

const void* Category::Decoded(File& file, Table::Row* row) {
    if (!row) return nullptr;
    if (!row->object) {
        RowType::Object object = type.create();
        ByteArray& bytes = file.table->JumpTo(*row);
        // The readers share one position in the bytes, so they must run in the file's column
        // order, skippers included.
        for (const auto [offset, readMember] : file.columns)
            readMember(static_cast<char*>(object.get()) + offset, bytes);
        // Stored last: if a reader throws, the row stays undecoded instead of keeping a
        // half-filled object.
        row->object = std::move(object);
    }
    return row->object.get();
}

}  // namespace Model
