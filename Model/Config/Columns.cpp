/*
 * Builds a table's description from its column lists, copying them.
 */
#include "Model/Config/Columns.h"

namespace Model {

DataConfig Describe(std::string_view name, std::span<const std::string_view> fieldNames,
                    std::span<const int> fieldTypes, bool sliced) {
    // The key is the first column, so `fieldTypes` must not be empty.
    return {.Id = std::string(name),
            .keyType = fieldTypes.front(),
            .slicedTable = sliced,
            .fieldTypes = {fieldTypes.begin(), fieldTypes.end()},
            .fieldNames = {fieldNames.begin(), fieldNames.end()}};
}

}  // namespace Model
