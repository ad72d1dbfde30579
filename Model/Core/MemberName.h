#pragma once

#include <string_view>

namespace Model {

// The name of a template's argument, from what the compiler calls the function that has it:
// "… [with auto Member = &Hotfix::shop_proto::c_name; …" or "… [Member = &Hotfix::shop_proto::c_name]".
std::string_view ArgumentName(std::string_view function);

// "c_name", so that tables and JSON know a struct's members without a second list of their names.
template <auto Member>
std::string_view MemberName() {
    return ArgumentName(__PRETTY_FUNCTION__);
}

}  // namespace Model
