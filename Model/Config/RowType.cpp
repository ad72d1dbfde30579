/*
 * Appends columns to parallel lists, so Add must be called in column order; the first column
 * becomes the key.
 */
#include "Model/Config/RowType.h"

namespace Model {

void RowType::Add(std::string_view name, int fieldType, Member member) {
    if (members.empty()) table.keyType = fieldType;
    table.fieldTypes.push_back(fieldType);
    table.fieldNames.emplace_back(name);
    members.push_back(member);
}

}  // namespace Model
