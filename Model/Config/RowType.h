#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "Model/Config/Columns.h"

namespace Model {

// A type-erased description of a row struct, so that the code for tables isn't a template.
struct RowType {
    struct Delete {
        void (*destroy)(void* row) = nullptr;
        void operator()(void* row) const { destroy(row); }
    };
    using Object = std::unique_ptr<void, Delete>;
    struct Member {
        std::ptrdiff_t offset;
        void (*read)(void* member, ByteArray& bytes);
    };

    void Add(std::string_view name, int fieldType, Member member);

    Object (*create)() = nullptr;  // an empty row
    DataConfig table{};
    std::vector<Member> members;  // in the order of the columns
};

template <class T>
void ReadMember(void* member, ByteArray& bytes) {
    bytes.Read(*static_cast<T*>(member));
}

// The struct of a sliced table has a member `static constexpr bool sliced = true;`.
template <class Row>
RowType RowTypeOf() {
    static_assert(Row::columns::template AreComplete<Row>(),
                  "a member of this row struct isn't in its columns");
    RowType type;
    type.create = [] {
        return RowType::Object(new Row(), {[](void* row) { delete static_cast<Row*>(row); }});
    };
    type.table.Id = TableName<Row>();
    type.table.slicedTable = requires { Row::sliced; };

    const RowType::Object object = type.create();
    const Row& row = *static_cast<const Row*>(object.get());
    Row::columns::ForEachNamed(row, [&]<class T>(std::string_view name, const T& member) {
        static_assert(ConfigFieldType<T> >= 0, "columns can't have the type of this member");
        const auto offset = reinterpret_cast<const char*>(&member) - reinterpret_cast<const char*>(&row);
        type.Add(name, ConfigFieldType<T>, {offset, &ReadMember<T>});
    });
    return type;
}

}  // namespace Model
