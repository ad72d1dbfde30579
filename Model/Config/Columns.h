#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Model/Config/ByteArray.h"
#include "Model/Core/MemberName.h"

// A row struct lists the columns of its table:
//
//     struct shop_proto {
//         int Id;
//         std::string c_name;
//         using columns = Columns<&shop_proto::Id, &shop_proto::c_name>;
//     };
//
// Names and types come from the members themselves. The first column is the key: an int or a string.
namespace Model {

// The type codes of columns in table files.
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

// Calls `visit` with a default value of the type with this code. Does nothing for unknown codes.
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

// Returns the table's name, which is that of its row struct.
template <class Row>
std::string_view TableName() {
    return ArgumentName(__PRETTY_FUNCTION__);
}

// Converts to any type, to count members: a struct can be initialized with as many of these as it has.
struct Anything {
    template <class T>
    operator T() const;
};

template <class Row, class Owner, class T>
consteval bool IsOwn(T Owner::*) {
    return std::same_as<Row, Owner>;
}

template <class Row, std::size_t... Number>
consteval bool TakesValues(std::index_sequence<Number...>) {
    return requires { Row{(void(Number), Anything())...}; };
}

template <auto... Members>
struct Columns {
    // Returns false if the row struct has a member that isn't listed. Those of its base may be left out.
    template <class Row>
    static consteval bool AreComplete() {
        constexpr std::size_t own = (0 + ... + IsOwn<Row>(Members));
        constexpr std::size_t values = own < sizeof...(Members) ? own + 1 : own;  // the base is one, too
        return TakesValues<Row>(std::make_index_sequence<values>()) &&
               !TakesValues<Row>(std::make_index_sequence<values + 1>());
    }
    // Calls `visit` with each column's value, in the order of the columns.
    template <class Row, class Visit>
    static void ForEach(Row& row, Visit&& visit) {
        (visit(row.*Members), ...);
    }
    template <class Row, class Visit>
    static void ForEachNamed(Row& row, Visit&& visit) {
        (visit(MemberName<Members>(), row.*Members), ...);
    }
};

// Describes a table: for a row struct, or as a row of the table "data_config", which lists all tables.
struct DataConfig {
    std::string Id;   // the table's name
    int keyType;      // the type of the first column
    int slicedTable;  // 1: split into sub-tables, each in its own file
    std::vector<int> fieldTypes;
    std::vector<std::string> fieldNames;
    using columns = Columns<&DataConfig::Id, &DataConfig::keyType, &DataConfig::slicedTable,
                            &DataConfig::fieldTypes, &DataConfig::fieldNames>;
};

}  // namespace Model
