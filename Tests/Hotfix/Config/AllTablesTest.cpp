/*
 * Fills one row for each table type with values from a running counter, writes it through
 * TableWriter, loads it through Category and compares the bytes of both rows. WithValueOf turns
 * each field type number into a C++ type, both when the row is made and when BytesOf walks the
 * loaded row by member offsets.
 */
#include "Hotfix/Config/AllTables.h"

#include <gtest/gtest.h>

#include "Model/Config/Category.h"

using namespace Model;

namespace {

// Gives each field a different value.
void Fill(Number auto& value, int& next) { value = static_cast<std::decay_t<decltype(value)>>(next++); }
void Fill(std::string& value, int& next) { value = "text " + std::to_string(next++); }
template <class T>
void Fill(std::vector<T>& list, int& next) {
    // The range is evaluated first, so the loop fills the new list: with next at 5, a list of
    // numbers becomes {5, 6} and next ends at 7.
    for (T& element : list = std::vector<T>(2)) Fill(element, next);
}

std::string BytesOf(const void* row, const RowType& type) {
    ByteArray bytes;
    for (std::size_t column = 0; column < type.members.size(); ++column) {
        const auto [offset, read] = type.members[column];
        const void* member = static_cast<const char*>(row) + offset;
        WithValueOf(type.table.fieldTypes[column], [&]<class T>(const T&) {
            // A member may be a plain T or a Lazy<T>, and only its read function tells which. The
            // cast must match, because the offset carries no type.
            const bool lazy = read == &ReadMember<Lazy<T>>;
            bytes.Write(lazy ? **static_cast<const Lazy<T>*>(member) : *static_cast<const T*>(member));
        });
    }
    return bytes.Bytes();
}

}  // namespace

TEST(AllTables, RowsSurviveWritingAndReading) {
    for (const RowType& type : Hotfix::AllTables()) {
        int next = 1;
        ByteArray row;
        for (const int fieldType : type.table.fieldTypes)
            WithValueOf(fieldType, [&](auto value) {
                Fill(value, next);
                row.Write(value);
            });
        TableWriter writer(type.table);
        writer.AddRow() = row;

        DataConfig whole = type.table;
        whole.slicedTable = 0;
        Category table(type, whole, [&](const std::string&) { return writer.Finish(); });
        ASSERT_EQ(table.GetAll().size(), 1u) << type.table.Id;
        EXPECT_EQ(BytesOf(table.GetAll()[0], type), row.Bytes()) << type.table.Id;
    }
}
