/*
 * Reads constants from const_params and throws with the key in the message, instead of returning a
 * default, if a row or value is missing.
 */
#include "Hotfix/Config/ConstHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Constants.h"

namespace Hotfix {

const std::vector<int>& ConstHelper::GetConstList(int key) {
    const const_params* row = ConfigComponent::Get<const_params>(key);
    if (!row) throw std::out_of_range("const_params has no row " + std::to_string(key));
    return row->values;
}

int ConstHelper::GetConst(int key, std::size_t position) {
    const std::vector<int>& values = GetConstList(key);
    // Positions count from 0: of two values, position 1 is the last and 2 throws. An empty list
    // throws even for 0.
    if (position >= values.size()) {
        throw std::out_of_range("const_params " + std::to_string(key) + " has only " +
                                std::to_string(values.size()) + " values");
    }
    return values[position];
}

}  // namespace Hotfix
