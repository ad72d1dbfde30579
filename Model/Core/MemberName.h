#pragma once

#include <string_view>

namespace Model {

// Returns the name of a function's template argument. `function` is its __PRETTY_FUNCTION__:
// "… [with auto Member = &Hotfix::shop_proto::c_name; …" or "… [Member = &Hotfix::shop_proto::c_name]".
std::string_view ArgumentName(std::string_view function);

// Returns "c_name" for &shop_proto::c_name. Tables and JSON get the names of their fields from here.
template <auto Member>
std::string_view MemberName() {
    return ArgumentName(__PRETTY_FUNCTION__);
}

}  // namespace Model
