#pragma once

#include <algorithm>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/ByteArray.h"

// How a row struct says what its table looks like:
//
//     struct shop_proto {
//         int Id;
//         std::string c_name;
//         using columns = Columns<&shop_proto::Id, &shop_proto::c_name>;
//     };
//
// Names and types come from the members themselves. The first column is the key: an int or a string.
namespace Model {

// The numbers by which tables name the types of their columns.
template <class T>
inline constexpr int ConfigFieldType = -1;
template <>
inline constexpr int ConfigFieldType<std::int32_t> = 0;
template <>
inline constexpr int ConfigFieldType<std::int64_t> = 1;
template <>
inline constexpr int ConfigFieldType<float> = 2;
template <>
inline constexpr int ConfigFieldType<double> = 3;
template <>
inline constexpr int ConfigFieldType<std::string> = 10;
template <>
inline constexpr int ConfigFieldType<std::vector<std::int32_t>> = 100;
template <>
inline constexpr int ConfigFieldType<std::vector<std::int64_t>> = 101;
template <>
inline constexpr int ConfigFieldType<std::vector<float>> = 102;
template <>
inline constexpr int ConfigFieldType<std::vector<double>> = 103;
template <>
inline constexpr int ConfigFieldType<std::vector<std::string>> = 104;
template <>
inline constexpr int ConfigFieldType<std::vector<std::vector<std::int32_t>>> = 200;
template <class T>
inline constexpr int ConfigFieldType<Lazy<T>> = ConfigFieldType<T>;

// Calls `visit` with an empty value of the type that a number stands for; for an unknown number, not at all.
template <class Visit>
void WithValueOf(int fieldType, Visit&& visit) {
    switch (fieldType) {
        case ConfigFieldType<std::int32_t>:
            return visit(std::int32_t{});
        case ConfigFieldType<std::int64_t>:
            return visit(std::int64_t{});
        case ConfigFieldType<float>:
            return visit(float{});
        case ConfigFieldType<double>:
            return visit(double{});
        case ConfigFieldType<std::string>:
            return visit(std::string{});
        case ConfigFieldType<std::vector<std::int32_t>>:
            return visit(std::vector<std::int32_t>{});
        case ConfigFieldType<std::vector<std::int64_t>>:
            return visit(std::vector<std::int64_t>{});
        case ConfigFieldType<std::vector<float>>:
            return visit(std::vector<float>{});
        case ConfigFieldType<std::vector<double>>:
            return visit(std::vector<double>{});
        case ConfigFieldType<std::vector<std::string>>:
            return visit(std::vector<std::string>{});
        case ConfigFieldType<std::vector<std::vector<std::int32_t>>>:
            return visit(std::vector<std::vector<std::int32_t>>{});
    }
}

// The last name in the text that the compiler has for a template's argument:
// "… [with auto Member = &Hotfix::shop_proto::c_name; …" or "… [Row = Hotfix::shop_proto]".
constexpr std::string_view LastName(std::string_view function) {
    function.remove_prefix(function.find(" = ") + 3);
    function = function.substr(0, function.find_first_of(";]"));
    return function.substr(function.find_last_of("&:") + 1);
}

template <auto Member>
constexpr std::string_view MemberName() {
    return LastName(__PRETTY_FUNCTION__);
}

template <class Row>
constexpr std::string_view TableName() {
    return LastName(__PRETTY_FUNCTION__);
}

template <class Row, class T>
T TypeOfMember(T Row::*);
template <auto Member>
using MemberType = decltype(TypeOfMember(Member));

template <auto Member, class Row>
void ReadMember(Row& row, ByteArray& bytes) {
    bytes.Read(row.*Member);
}

template <auto... Members>
struct Columns {
    // Calls `visit` with each column's value, in the order of the columns.
    template <class Row, class Visit>
    static void ForEach(Row& row, Visit&& visit) {
        (visit(row.*Members), ...);
    }

    // For each column, the function that reads its value from the bytes.
    template <class Row>
    static constexpr void (*readers[])(Row&, ByteArray&) = {&ReadMember<Members, Row>...};

    static constexpr std::string_view names[] = {MemberName<Members>()...};
    static constexpr int types[] = {ConfigFieldType<MemberType<Members>>...};
    static_assert(std::min({ConfigFieldType<MemberType<Members>>...}) >= 0,
                  "no column type holds this member");
};

// What a pack announces of one of its tables, and what a row struct expects of it: a row of the table
// "data_config".
struct DataConfig {
    std::string Id;   // the table's name
    int keyType;      // the type of the first column
    int slicedTable;  // 1: cut into sub-tables, each in a file of its own
    std::vector<int> fieldTypes;
    std::vector<std::string> fieldNames;
    using columns = Columns<&DataConfig::Id, &DataConfig::keyType, &DataConfig::slicedTable,
                            &DataConfig::fieldTypes, &DataConfig::fieldNames>;
};

DataConfig Describe(std::string_view name, std::span<const std::string_view> fieldNames,
                    std::span<const int> fieldTypes, bool sliced);

// The table that a row struct describes. One that is to be sliced says so: `static constexpr bool sliced =
// true;`
template <class Row>
DataConfig TableOf() {
    return Describe(
        TableName<Row>(), Row::columns::names, Row::columns::types, requires { Row::sliced; });
}

}  // namespace Model
