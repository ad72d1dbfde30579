/*
 * Cuts a member's bare name out of a function signature.
 */
#include "Model/Core/MemberName.h"

namespace Model {

std::string_view ArgumentName(std::string_view function) {
    // "… = &A::b; …" becomes "&A::b; …", then "&A::b", then "b".
    function.remove_prefix(function.find(" = ") + 3);
    function = function.substr(0, function.find_first_of(";]"));
    return function.substr(function.find_last_of("&:") + 1);
}

}  // namespace Model
