#include "Model/Config/Category.h"

#include <algorithm>
#include <limits>

namespace Model {
namespace {

template <class T>
void SkipMember(void*, ByteArray& bytes) {
    bytes.SkipValue<T>();
}

}  // namespace

Category::Category(RowType rowType, DataConfig announcedTable, ReadAsset readAsset)
    : type(std::move(rowType)), announced(std::move(announcedTable)), read(std::move(readAsset)) {
    if (announced.slicedTable == 1) {
        for (const SubTable& keys : ReadCatalog({announced.Id, read(announced.Id)}))
            files.emplace_back().keys = keys;
    } else {
        constexpr auto key = std::numeric_limits<std::int32_t>();
        files.emplace_back().keys = {0, key.min(), key.max()};
        Open(files.front(), announced.Id);
    }
}

void Category::Open(File& file, const std::string& name) {
    auto table = std::make_unique<Table>(name, read(name));
    // Of a sliced table, the pack may announce the columns of its catalog: none.
    if (announced.slicedTable != 1 && table->FieldTypes() != announced.fieldTypes)
        throw TableError(name, "表结构调整!!!");

    // A newer pack may have columns that the struct lacks. What the struct has besides stays empty.
    std::vector<RowType::Member> columns;
    for (std::size_t column = 0; column < table->FieldTypes().size(); ++column) {
        const int fieldType = table->FieldTypes()[column];
        const auto& names = type.table.fieldNames;
        const std::size_t member = std::ranges::find(names, table->FieldNames()[column]) - names.begin();
        if (member == names.size())
            WithValueOf(fieldType, [&]<class T>(const T&) { columns.push_back({0, &SkipMember<T>}); });
        else if (type.table.fieldTypes[member] == fieldType)
            columns.push_back(type.members[member]);
        else
            throw TableError(name, "表结构调整!!!");
    }
    file.columns = std::move(columns);
    file.table = std::move(table);
}

const void* Category::TryGet(int id) {
    for (File& file : files) {
        if (id < file.keys.smallest || id > file.keys.largest) continue;
        if (!file.table) Open(file, announced.Id + "_" + std::to_string(file.keys.number));
        return Decoded(file, file.table->Find(id));
    }
    return nullptr;
}

const void* Category::TryGet(std::string_view id) {
    if (announced.slicedTable == 1) return nullptr;
    return Decoded(files.front(), files.front().table->Find(id));
}

std::vector<const void*> Category::GetAll() {
    std::vector<const void*> all;
    if (announced.slicedTable == 1) return all;
    for (Table::Row* row : files.front().table->Rows()) all.push_back(Decoded(files.front(), row));
    return all;
}

const void* Category::Decoded(File& file, Table::Row* row) {
    if (!row) return nullptr;
    if (!row->object) {
        RowType::Object object = type.create();
        ByteArray& bytes = file.table->JumpTo(*row);
        for (const auto [offset, readMember] : file.columns)
            readMember(static_cast<char*>(object.get()) + offset, bytes);
        row->object = std::move(object);
    }
    return row->object.get();
}

}  // namespace Model
